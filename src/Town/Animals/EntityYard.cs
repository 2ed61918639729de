namespace Tervik.Town.Animals;

/// <summary>A pen for animals of one kind. It makes nothing itself; its animals do.</summary>
public sealed class EntityYard : EntityBase
{
    const string UnitsKey = "un";
    const int MostTries = 5;

    /// <summary>Squared; how near animals stand to each other.</summary>
    const float Nearness = 0.8f;

    /// <summary>The part of a pen without waypoints, from its middle, on which animals stand.</summary>
    const float StandingPart = 0.4f;

    static EntityYard() => Statics.OnReset(() => (OnReady, OnCollect, OnIdle, OnStart) = (null, null, null, null));

    /// <summary>Every animal has something to collect.</summary>
    public static event Action<EntityYard>? OnReady;
    public static event Action<EntityYard>? OnCollect;

    /// <summary>The last product was collected, and no animal has anything to do.</summary>
    public static event Action<EntityYard>? OnIdle;

    /// <summary>An animal was fed.</summary>
    public static event Action<EntityYard>? OnStart;

    [Designer] EntityData? unitType;

    /// <summary>How many animals come with the yard.</summary>
    [Designer(Min = 0)] public int MinUnits { get; private set; }

    /// <summary>For how many there is room.</summary>
    [Designer(Min = 1)] public int MaxUnits { get; private set; } = 1;

    public EntityData? UnitType => unitType;

    /// <summary>In the order in which they came.</summary>
    public List<EntityAnimal> Units { get; } = [];

    /// <summary>Along x and z.</summary>
    public Vector2 YardSize { get; private set; }

    public ComponentMapObjectData Map { get; private set; } = null!;

    public override IEnumerable<string> FindMistakes(EntityData definition) => unitType == null ? ["a yard needs a \"unitType\""] : [];

    public List<ComponentJobQueueData> Jobs => Units.ConvertAll(animal => animal.jobs);

    public bool HasRoom => Units.Count < MaxUnits;

    public bool IsReady() => Units.TrueForAll(animal => animal.jobs.GotDrop());

    public bool IsWorking() => Units.Exists(animal => animal.jobs.GotJob() || animal.jobs.GotDrop());

    public bool IsIdle() => !IsWorking() && !IsReady();

    public bool UnitExist(EntityAnimal animal) => Units.Contains(animal);

    /// <summary>The net of waypoints on which the animals wander.</summary>
    public UnitPath? GetPath() => GetViewComponentInChildren<UnitPathMono>()?.Path;

    /// <summary>Takes an animal in, also out of another yard, as long as there is room.</summary>
    /// <param name="asNewUnit">Whether the player should see it arrive.</param>
    public void UnitAdd(EntityAnimal? animal, bool asNewUnit)
    {
        if (animal == null || UnitExist(animal) || !HasRoom)
            return;
        animal.Yard?.UnitRemove(animal);
        Units.Add(animal);
        animal.Parent = this;
        animal.Yard = this;
        animal.ViewObjectWorldPosition = GetYardPosition(animal);
        animal.jobs.OnProduceEnqueue += OnProduceStart;
        animal.jobs.OnProduceFinish += OnProduceFinished;
        animal.OnCollected += OnJobCollect;
        if (asNewUnit && Player.Loaded && (GameCamera.currentRestrictions & ~GameCamera.Restrictions.Move) == 0)
            ShowArrival(animal);
    }

    public void UnitRemove(EntityAnimal animal)
    {
        if (!Units.Remove(animal))
            return;
        animal.jobs.OnProduceEnqueue -= OnProduceStart;
        animal.jobs.OnProduceFinish -= OnProduceFinished;
        animal.OnCollected -= OnJobCollect;
    }

    /// <summary>A place in the pen where no other animal stands, if one is found soon.</summary>
    public Vector3 GetYardPosition(EntityAnimal? except)
    {
        if (GetPath() is not { Nodes.Count: > 0 } path)
            return ViewObjectWorldPosition + YardSize.RandomXZ(-StandingPart, StandingPart);
        var place = Vector3.Zero;
        for (var tries = 0; tries < MostTries; tries++)
        {
            place = path.GetRandom()!.GetRandomPoint(false, null);
            if (!Units.Exists(animal => animal != except && Vector3.DistanceSquared(animal.ViewObjectWorldPosition, place) < Nearness))
                break;
        }
        return place;
    }

    /// <summary>Those for which there was no room elsewhere come too.</summary>
    public override void Start()
    {
        base.Start();
        foreach (var animal in Controller.GetEntities<EntityAnimal>(animal => animal.EntityData == unitType && animal.IsLost))
            UnitAdd(animal, false);
        while (unitType != null && HasRoom && (Units.Count < MinUnits || Controller.GetEntitiesInStorage().Remove(unitType))
            && Create(unitType, ViewObjectPosition, controller: Controller) is EntityAnimal animal)
            UnitAdd(animal, true);
    }

    public override JsonObject? Serialize()
    {
        var data = base.Serialize();
        data?[UnitsKey] = _ISerializeableHelpers.ToJsonArray(Units.ConvertAll(animal => animal.ID));
        return data;
    }

    public override void AfterDeserialize(JsonObject data)
    {
        base.AfterDeserialize(data);
        foreach (var id in data.Get<JsonArray>(UnitsKey) ?? [])
            UnitAdd(Controller.GetEntityByID(ExSystemObject.Cast<ushort>(id, 0)) as EntityAnimal, false);
    }

    /// <summary>The animals stay out of sight until they have a yard again, which may come out of a tent.</summary>
    public override void Destroy(bool isClearing, bool removeViewObject)
    {
        foreach (var animal in isClearing ? [] : Units.ToList())
        {
            UnitRemove(animal);
            animal.ViewObjectDestroy();
            (animal.Yard, animal.Parent) = (null, null);
        }
        base.Destroy(isClearing, removeViewObject);
    }

    protected override void Init()
    {
        base.Init();
        if (unitType == null)
            Log.Error("EntityYard don't specify a Unit Type");
        Map = GetData<ComponentMapObjectData>()!;
        var size = Map.MapSize;
        YardSize = new(size.X, size.Z);
    }

    protected override void OnViewEnable()
    {
        base.OnViewEnable();
        foreach (var animal in Units)
            animal.ViewObjectCreate();
        ViewObject!.ChildNode.SceneObject.GetOrAdd<SortingGroupSorter>();
    }

    void ShowArrival(EntityAnimal animal)
    {
        GameCamera.Instance.Show(ViewObjectWorldPosition, 0, false);
        GameCamera.OnCameraReach += () =>
        {
            if (animal.IsAlive())
                Effects.Play(animal.ViewObjectWorldPosition, "Puff");
        };
    }

    void OnProduceStart(ComponentJobQueueData queue, EntityJob job) => OnStart?.Invoke(this);

    void OnProduceFinished(ComponentJobQueueData queue, EntityJob job)
    {
        if (IsReady())
            OnReady?.Invoke(this);
    }

    void OnJobCollect()
    {
        OnCollect?.Invoke(this);
        if (!IsWorking())
            OnIdle?.Invoke(this);
    }
}
