namespace Tervik.Town.Ruins;

// What was ever found for collections, and what came of them.
partial class EntityLaboratory
{
    /// <summary>By id, in the order in which they were found.</summary>
    readonly List<int> collectedItems = [];

    /// <summary>How many decorations of a definition the player may still place.</summary>
    readonly OrderedDictionary<int, int> collectedDecor = [];

    /// <summary>The ids of all that belongs to collections.</summary>
    HashSet<int> Pieces => field ??= [.. EntityDatabase.Instance.GetByBehaviour<EntityCollectionDecor>().SelectMany(decor => ((EntityCollectionDecor)decor.SerializedBahaviour).Elements).Select(piece => piece.ID)];

    public int CollectedItemsCount => collectedItems.Count;

    public bool IsCollectionsItem(int _id) => Pieces.Contains(_id);

    public bool IsCollected(ItemData _itemData) => collectedItems.Contains(_itemData.ID);

    public bool IsCollected(EntityData _decorData) => collectedDecor.GetValueOrDefault(_decorData.ID) > 0;

    public void AddCollectionsDecor(int _decorId) => collectedDecor[_decorId] = collectedDecor.GetValueOrDefault(_decorId) + 1;

    public void RemoveCollectionsDecor(int _decorId)
    {
        if (collectedDecor.GetValueOrDefault(_decorId) > 0)
            collectedDecor[_decorId]--;
    }

    public IEnumerable<EntityData> SourcesOf(EntityCollectionDecor decor) =>
        EntityDatabase.Instance.GetByBehaviour<EntityRuins>().FindAll(ruins => ((EntityRuins)ruins.SerializedBahaviour).BonusSettings.RewardsPack.Exists(pack => Array.Exists(decor.Elements, pack.Contains)));

    void WatchCollections()
    {
        PlayerItems.ItemUpdatedEventEndGlobal += RefreshCollection;
        Player.OnAfterLoaded += RememberOwned;
        ComponentShopData.OnCanBuy += CanBuy;
        EntityBuilder.OnGlobalConfirm += Spend;
        ShopItem.Hides = data => data.SerializedBahaviour is EntityCollectionDecor && !EntityCollectionDecor.IsOpened(data);
    }

    void ForgetCollections()
    {
        PlayerItems.ItemUpdatedEventEndGlobal -= RefreshCollection;
        Player.OnAfterLoaded -= RememberOwned;
        ComponentShopData.OnCanBuy -= CanBuy;
        EntityBuilder.OnGlobalConfirm -= Spend;
    }

    /// <summary>What honours a collection is sold only to those who have put that together.</summary>
    void CanBuy(EntityData _entity, ref bool _canbuy, ref string _message)
    {
        if (_entity.SerializedBahaviour is EntityCollectionDecor { Elements.Length: > 0 } && !IsCollected(_entity))
            (_canbuy, _message) = (false, "FailCollectionUncompleted");
    }

    void Spend(EntityBuilder site, bool isBought)
    {
        if (isBought)
            RemoveCollectionsDecor(site.EntityData.ID);
    }

    void RefreshCollection(Player player, int id, double count, SceneObject? source, DisplayType display, bool isFirst)
    {
        if (player == Player && count > 0)
            Remember(id);
    }

    /// <summary>Also what the player hadn't seen arrive when the game was closed.</summary>
    void RememberOwned(Player player, bool firstLoad)
    {
        if (player != Player)
            return;
        foreach (var item in player.Items()!.GetItems(item => item.Count > 0))
            Remember(item.id);
    }

    void Remember(int id)
    {
        if (IsCollectionsItem(id))
            collectedItems.AddOnce(id);
    }
}
