namespace Tervik.SDK.Entities;

/// <summary>
/// Everything that stands in a player's town. It numbers the entities, finds them, keeps them up to date and holds what
/// the player has put into storage.
/// </summary>
public sealed partial class PlayerEntities : PlayerStored<PlayerEntities>
{
    public const string NameShort = "en";
    public const string NameFull = "Entities";

    /// <summary>The first number of the player's own entities, and of those that designers placed.</summary>
    public const ushort START_ID = 10;

    const ushort HighestNumber = EntityID.Max >> 1;

    readonly List<EntityBase> entities = [];
    readonly Dictionary<ushort, EntityBase> id2entity = [];

    /// <summary>By the definition's id.</summary>
    List<EntityBase>?[] existingCached = [];

    /// <summary>Numbers that were used before, the next one first.</summary>
    readonly List<ushort> freeIDs = [];

    /// <summary>The ids of the designers' entities that are gone from this town.</summary>
    readonly List<ushort> removed = [];

    IReadOnlyList<ComponentController> components = [];
    ushort maxId = START_ID;
    ushort maxIdDef = START_ID;

    public override string GetNameShort() => NameShort;
    public override string GetNameFull() => NameFull;

    public void AddEntity(EntityBase entity)
    {
        if (entity.ID == 0)
            entity.ID = GetNextID(entity.IsDefault);
        entities.Add(entity);
        id2entity[entity.ID] = entity;
        AddToCache(entity, entity.EntityData);
    }

    /// <param name="isClearing">Whether the caller empties the whole town.</param>
    public void RemoveEntity(EntityBase entity, bool isClearing)
    {
        if (isClearing)
            return;
        id2entity.Remove(entity.ID);
        if (entity.IsDefault)
            removed.Add(entity.ID);
        else
            freeIDs.AddOnce(entity.IDLocal);
        entities.Remove(entity);
        RemoveFromCache(entity, entity.EntityData);
    }

    /// <summary>A number that no entity has, packed into an id.</summary>
    public ushort GetNextID(bool isDefault)
    {
        while (true)
        {
            var number = TakeNumber(isDefault);
            if (number is > 0 and <= HighestNumber && EntityID.GetValue(number, isDefault) is var id && !id2entity.ContainsKey(id))
                return id;
        }
    }

    ushort TakeNumber(bool isDefault)
    {
        if (isDefault)
            return maxIdDef++;
        if (freeIDs.Count == 0)
        {
            // Whatever a saved game says, some are left from the first one on.
            if (maxId > HighestNumber)
                maxId = START_ID;
            return maxId++;
        }
        var number = freeIDs[0];
        freeIDs.RemoveAt(0);
        return number;
    }

    public void AddToCache(EntityBase entity, EntityData data) => (existingCached[data.ID] ??= []).Add(entity);

    public void RemoveFromCache(EntityBase entity, EntityData data) => existingCached[data.ID]?.Remove(entity);

    public void ModifyCache(EntityBase entity, EntityData from, EntityData to)
    {
        if (entity.Controller != this)
            return;
        RemoveFromCache(entity, from);
        AddToCache(entity, to);
    }

    /// <summary>Updates every component of every entity now.</summary>
    public void ForceUpdate()
    {
        foreach (var component in components)
            component.ForceUpdate();
    }

    public override void OnDeactivated()
    {
        foreach (var entity in entities)
            entity.ViewObjectDestroy();
    }

    protected override void OnWake()
    {
        if (EntityDatabase.Instance is not { } database)
            return;
        components = database.Components.GetComponents();
        foreach (var component in components)
            component.Init();
        existingCached = new List<EntityBase>?[database.MaxID + 1];
    }

    protected override void OnEnable()
    {
        EntityBase.OnEntityDestroy += UpdateHiddens;
        EntityBase.OnEntityDataChanged += ModifyCache;
        towns.Add(this);
        RunQueues();
    }

    protected override void OnFrame()
    {
        for (var i = 0; i < components.Count; i++)
            components[i].Update();
    }

    protected override void OnDisable()
    {
        EntityBase.OnEntityDestroy -= UpdateHiddens;
        EntityBase.OnEntityDataChanged -= ModifyCache;
        towns.Remove(this);
        RunQueues();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        BeforeDeserialize(null);
    }

    /// <summary>A direction or distance in the world, as the town sees it.</summary>
    internal Vector3 ToLocalDirection(Vector3 direction) =>
        Matrix4x4.Invert(Transform.World, out var inverse) ? Vector3.TransformNormal(direction, inverse) : Vector3.Zero;
}
