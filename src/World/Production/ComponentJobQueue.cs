namespace Tervik.SDK.Entities;

/// <summary>Keeps the queues of jobs running, and knows what is made where.</summary>
[ComponentUpdate(UpdateEvent.PerSecond)]
public sealed class ComponentJobQueue : ComponentController<ComponentJobQueueSettings, ComponentJobQueueData>
{
    readonly Dictionary<int, List<EntityData>> producers = [];
    readonly Dictionary<int, List<ItemData>> produced = [];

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

    /// <summary>A building site goes by the definition of its building, but makes nothing yet.</summary>
    public ProduceableResult IsProduceable(ItemData? item)
    {
        if (item == null || GetProducers(item.ID) is not { } makers)
            return ProduceableResult.Unknown;
        var isMade = PlayerEntities.Current.GetEntities().Exists(entity => makers.Contains(entity.EntityDataActual) && entity is not IUnlockable { IsRepaired: false });
        return isMade ? ProduceableResult.Available : ProduceableResult.Unavailable;
    }
}
