namespace Tervik.Town.Fair;

/// <summary>One kind of goods in the market: a press sells one of them.</summary>
public sealed class MarketRow : PooledScrollPanelItem
{
    static MarketRow() => Statics.OnReset(() => Sold = null);

    /// <summary>Tells the item and how many of it went.</summary>
    public static event Action<int, double>? Sold;

    [Designer] Image icon = null!;
    [Designer] Text title = null!;
    [Designer] Text count = null!;
    [Designer] Text info = null!;
    [Designer] Text price = null!;

    /// <summary>Shown while the player has some of the goods, or none.</summary>
    [Designer] SceneObject sell = null!;
    [Designer] SceneObject nothing = null!;

    ItemData Goods => (ItemData)Data!;

    public override void OnShow()
    {
        icon.Sprite = Goods.Icon;
        title.Value = Language.Get(Goods.Name);
        info.Value = Goods.GetDecription(ItemDescription.Type.info);
        price.Value = Goods.BasicPrice.ToStringShortened();
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        ShowCount();
    }

    public override void OnHide() => PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;

    public void Sell()
    {
        if (!PlayerItems.Current.RemoveItem(Goods, 1, SceneObject, DisplayType.Normal))
            return;
        PlayerItems.Current.AddItem(Item.CoinID, Goods.BasicPrice, sell, ProcessMethod.NoCheck, DisplayType.Normal);
        Sold?.Invoke(Goods.ID, 1);
    }

    void OnItemsUpdate(int id, double change, SceneObject? source) => ShowCount();

    void ShowCount()
    {
        var owned = PlayerItems.Current.ItemCount(Goods.ID);
        count.Value = owned.ToStringShortened();
        (sell.IsOn, nothing.IsOn) = (owned > 0, owned == 0);
    }
}
