namespace Tervik.Town.Animals;

/// <summary>An animal: eats, walks about while it digests, and then has something for the player. It lives in a yard.</summary>
public sealed class EntityAnimal : EntityBase, IWorker
{
    EntityYard? yard;

    /// <summary>It was just bought.</summary>
    bool isNewEntity;
    bool isStarted;

    /// <summary>A product was collected.</summary>
    public event Action? OnCollected;

    /// <summary>What the number of the extra drop stands for.</summary>
    [Designer] public EntityProducer.ExtraDropMode Mode { get; private set; } = EntityProducer.ExtraDropMode.Task;

    /// <summary>The item, or the order whose goods and rewards, every product brings along; -1 for none.</summary>
    [Designer] public int ExtraDropData { get; private set; } = -1;

    /// <summary>Whether a tap on it is a tap on its yard.</summary>
    [Designer] public bool PassAllClicksToYard { get; private set; } = true;

    public ComponentJobQueueData jobs { get; private set; } = null!;
    public ComponentMapObjectData MapObjectData { get; private set; } = null!;

    public EntityYard? Yard
    {
        get => yard;
        set
        {
            yard = value;
            // Whoever shows it learns where it may walk.
            StateChange(CurrentEntityState);
        }
    }

    public VIP.BoosterType TimeBooster => VIP.BoosterType.ReduceAnimalTime;

    /// <summary>Whether it came back out of a saved game in which no yard knows it.</summary>
    public bool IsLost => yard == null && !isStarted && !isNewEntity;

    public EntityYard? FindYard() => FindYard(EntityData, ViewObjectWorldPosition);

    /// <summary>The nearest yard of the player that has room for an animal.</summary>
    public static EntityYard? FindYard(EntityData animal, Vector3 position) => GetYards(animal)
        .Where(yard => yard.HasRoom)
        .MinBy(yard => Vector3.DistanceSquared(yard.ViewObjectWorldPosition, position));

    public static List<EntityYard> GetYards(EntityData animal) => PlayerEntities.Current.GetEntities<EntityYard>(yard => yard.UnitType == animal);

    public override void OnBuild()
    {
        base.OnBuild();
        isNewEntity = true;
    }

    /// <summary>An animal without a yard goes to the nearest; without room anywhere the player keeps it in storage.</summary>
    public override void Start()
    {
        base.Start();
        isStarted = true;
        if (yard != null || !Player.IsCurrent())
            return;
        if (FindYard() is { } found)
            found.UnitAdd(this, isNewEntity);
        else
            Controller.AddEntityInStorage(this, forced: true);
        isNewEntity = false;
    }

    public override void Destroy(bool isClearing, bool removeViewObject)
    {
        yard?.UnitRemove(this);
        base.Destroy(isClearing, removeViewObject);
    }

    protected override void Init()
    {
        base.Init();
        jobs = GetData<ComponentJobQueueData>()!;
        jobs.OnProduceBegin += (_, _) => StateChange(EntityState.PRODUCE);
        jobs.OnProduceFinish += (_, _) => StateChange(EntityState.IDLE);
        jobs.OnDropClaimed += OnDropClaimed;
        MapObjectData = GetData<ComponentMapObjectData>()!;
        MapObjectData.IsDynamic = true;
    }

    protected override SceneObject? ViewObjectInstantiate(EntityData definition)
    {
        var made = base.ViewObjectInstantiate(definition);
        made?.GetOrAdd<Unit>();
        return made;
    }

    protected override void OnViewEnable()
    {
        base.OnViewEnable();
        if (yard != null)
            ViewObjectWorldPosition = yard.GetYardPosition(this);
        GameCamera.ClickTransfer += PassToYard;
    }

    protected override void OnViewDisable()
    {
        GameCamera.ClickTransfer -= PassToYard;
        base.OnViewDisable();
    }

    void PassToYard(ref Transform? target, bool isLongPress)
    {
        if ((isLongPress || PassAllClicksToYard) && target == ViewObjectTransform && yard?.ViewObjectTransform is { } pen)
            target = pen;
    }

    void OnDropClaimed(ComponentJobQueueData queue, EntityDrop drop)
    {
        EntityProducer.GiveExtraDrop(this, Mode, ExtraDropData);
        OnCollected?.Invoke();
    }
}
