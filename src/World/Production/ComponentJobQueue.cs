namespace Tervik.SDK.Entities;

/// <summary>Keeps the queues of jobs running, and knows what is made where.</summary>
[ComponentUpdate(UpdateEvent.PerSecond)]
public sealed class ComponentJobQueue : ComponentController<ComponentJobQueueSettings, ComponentJobQueueData>
{
    const int NotCounted = -2;
    const int NoProducer = -1;

    readonly Dictionary<int, List<EntityData>> producers = [];
    readonly Dictionary<int, List<ItemData>> produced = [];

    /// <summary>By item id: how many entities in the own town can make it.</summary>
    int[] itemProducers = [];

    public static ComponentJobQueue Instance => EntityDatabase.Instance.Components.GetComponent<ComponentJobQueue>()!;

    public override string NameShort => "JOB";
    public override string NameFull => "Job Queue";

    /// <summary>The picture that asks the player to collect.</summary>
    [Designer] public Sprite? DefaultCollector { get; set; }

    /// <summary>An item's description shows where it is made.</summary>
    public override void OnCreate() => ItemDescription.GetParentEntry += GetProducer;

    /// <summary>The first definition whose entities make an item.</summary>
    public EntityData? GetProducer(int itemId) => GetProducers(itemId)?[0];

    /// <summary>The definitions whose entities make an item; null for none.</summary>
    public List<EntityData>? GetProducers(int itemId)
    {
        if (!producers.TryGetValue(itemId, out var found))
            producers.Add(itemId, found = [.. EntityDatabase.Instance.Where(data => GetProduced(data.ID)!.Exists(item => item.ID == itemId))]);
        return found.Count > 0 ? found : null;
    }

    /// <summary>What the entities of a definition make; null when there is no such definition.</summary>
    public List<ItemData>? GetProduced(int entityId)
    {
        if (produced.TryGetValue(entityId, out var found))
            return found;
        if (EntityDatabase.Instance[entityId] is not { } data)
            return null;
        var recipes = data.GetData<ComponentJobQueueData>()?.RecipeList ?? [];
        found = [.. recipes.Where(recipe => recipe.Time >= 0).Select(recipe => recipe.Item.Data).OfType<ItemData>().Distinct()];
        produced.Add(entityId, found);
        return found;
    }

    /// <summary>The definitions with a recipe for an item, also one that doesn't count as making it.</summary>
    public List<EntityData> GetUsers(int itemID) =>
        [.. EntityDatabase.Instance.Where(data => data.GetData<ComponentJobQueueData>()?.GotRecipe(itemID) ?? false)];

    public ProduceableResult IsProduceable(ItemData? item)
    {
        if (item == null)
            return ProduceableResult.Unknown;
        if (itemProducers.Length == 0)
            BeginCounting();
        if (itemProducers[item.ID] == NotCounted)
            itemProducers[item.ID] = Count(item.ID);
        return itemProducers[item.ID] switch
        {
            NoProducer => ProduceableResult.Unknown,
            > 0 => ProduceableResult.Available,
            _ => ProduceableResult.Unavailable,
        };
    }

    void BeginCounting()
    {
        itemProducers = new int[ItemDatabase.Instance.MaxID + 1];
        Array.Fill(itemProducers, NotCounted);
        EntityBase.OnEntityCreate -= EntityCreated;
        EntityBase.OnEntityCreate += EntityCreated;
        EntityBase.OnEntityDestroy -= EntityDestroyed;
        EntityBase.OnEntityDestroy += EntityDestroyed;
    }

    int Count(int itemId)
    {
        if (GetProducers(itemId) is not { } makers)
            return NoProducer;
        var count = 0;
        foreach (var entity in makers.SelectMany(data => PlayerEntities.Current.GetEntities(data)))
            if (IsUsable(entity))
                count++;
            else
                AwaitRepair(entity);
        return count;
    }

    void EntityCreated(EntityBase entity)
    {
        if (!entity.Player.IsCurrent())
            return;
        AwaitRepair(entity);
        if (IsUsable(entity))
            ChangeCounts(entity, 1);
    }

    void EntityDestroyed(EntityBase entity, bool isClearing)
    {
        if (!entity.Player.IsCurrent())
            return;
        if (entity is IUnlockable broken)
            broken.OnRepaired -= RecheckRepairable;
        if (isClearing)
            itemProducers = [];
        else if (IsUsable(entity))
            ChangeCounts(entity, -1);
    }

    void RecheckRepairable(IUnlockable item)
    {
        item.OnRepaired -= RecheckRepairable;
        ChangeCounts((EntityBase)item, 1);
    }

    void AwaitRepair(EntityBase entity)
    {
        if (entity is not IUnlockable { IsRepaired: false } broken)
            return;
        broken.OnRepaired -= RecheckRepairable;
        broken.OnRepaired += RecheckRepairable;
    }

    /// <summary>What nobody has asked about is counted when somebody does.</summary>
    void ChangeCounts(EntityBase entity, int change)
    {
        foreach (var item in GetProduced(entity.EntityData.ID) ?? [])
            if (itemProducers.Get(item.ID, NotCounted) >= 0)
                itemProducers[item.ID] += change;
    }

    static bool IsUsable(EntityBase entity) => entity is not IUnlockable { IsRepaired: false };
}
