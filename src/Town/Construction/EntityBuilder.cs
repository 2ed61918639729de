using System.Globalization;

namespace Tervik.Town.Construction;

/// <summary>
/// A construction site: stands for a bought building from the moment it is dragged out of the shop until the player opens its tent.
/// It goes by the definition of that building.
/// </summary>
public sealed partial class EntityBuilder : EntityBase, TentViewController.ITent, IWorker, PushNotifications.ISender
{
    static EntityData? databaseEntry;

    ComponentJobQueueData jobs = null!;
    ComponentMapObjectData place = null!;
    bool isComplete;
    bool isSet;

    /// <summary>The tent opens, and no tap counts any more.</summary>
    bool isUnpacking;

    static EntityBuilder() => Statics.OnReset(() => (databaseEntry, OnGlobalPlaced, OnGlobalConfirm, OnGlobalBuilt, OnGlobalUnpack) = (null, null, null, null, null));

    /// <summary>The player begins to place a building.</summary>
    public static event Action<EntityBuilder>? OnGlobalPlaced;

    /// <summary>A building was placed and paid for, or given up.</summary>
    public static event Action<EntityBuilder, bool>? OnGlobalConfirm;

    /// <summary>A building stands; or, with the site, one that takes no time was given up.</summary>
    public static event Action<EntityBase, bool>? OnGlobalBuilt;

    /// <summary>The player opens a tent.</summary>
    public static event Action<EntityBase>? OnGlobalUnpack;

    /// <inheritdoc cref="OnGlobalPlaced"/>
    public event Action? OnPlaced;

    /// <inheritdoc cref="OnGlobalConfirm"/>
    public event Action<bool>? OnConfirm;

    /// <inheritdoc cref="OnGlobalBuilt"/>
    public event Action<bool>? OnBuilt;

    /// <inheritdoc cref="OnGlobalUnpack"/>
    public event Action? OnFinalClick;

    /// <summary>The definition from which every site is made.</summary>
    public static EntityData? DatabaseEntry
    {
        get
        {
            databaseEntry ??= EntityDatabase.Instance.GetByBehaviour<EntityBuilder>().FirstOrDefault();
            if (databaseEntry == null)
                Log.Error("Can't find object with EntityBuilder behaviour in the database!");
            return databaseEntry;
        }
    }

    /// <summary>The definition of the building that comes here.</summary>
    public int EntityID { get; private set; } = -1;

    /// <inheritdoc cref="EntityID"/>
    public EntityData? Entity { get => EntityDatabase.Instance[EntityID]; private set => EntityID = value?.ID ?? -1; }

    /// <summary>The price, the time and the reward by which it is built.</summary>
    public EntityBuildData? Pack { get; set; }

    /// <summary>What is known of a building that was packed up; the same one comes out again.</summary>
    public JsonObject? PackedEntity { get; set; }

    /// <summary>For what can only be packed up, and isn't sold.</summary>
    static EntityBuildData UnsoldPack => new() { time = 1, Item = new(Item.Coin, 1) };

    public MapObject? MapObject => place.mapObject;

    /// <summary>Whether it only waits for the player to open it.</summary>
    public bool IsComplete
    {
        get => isComplete;
        private set
        {
            isComplete = value;
            if (!ViewObject.IsAlive())
                return;
            ShowBubbles();
            tentView.OrNull()?.IsComplete = value;
        }
    }

    public VIP.BoosterType TimeBooster => VIP.BoosterType.ReduceConstructionTime;

    /// <summary>Whether it was placed and paid for.</summary>
    public bool IsSet
    {
        get => isSet;
        private set => (isSet, IsTemporary) = (value, !value);
    }

    /// <summary>Finishes the work now.</summary>
    public void BuildTimerComplete() => jobs.DoCurrentJob();

    /// <summary>Puts the building in the place of the site.</summary>
    /// <param name="leaveObject">Whether the view of the site stays for a while.</param>
    /// <param name="addExp">Whether the player gets the reward.</param>
    public void BuiltEntity(bool leaveObject, bool addExp)
    {
        BuildTimerComplete();
        if (Entity is not { } target)
        {
            Log.Error($"Entity with ID {EntityID} does not exists. Can't build it");
            Destroy(isClearing: false, removeViewObject: true);
            return;
        }
        var (position, isFlipped) = (ViewObjectPosition, place.IsFlipped);
        var built = Create(target, position, controller: Controller)!;
        Unpack(built);
        built.ViewObjectPosition = position;
        built.OnBuild();
        var ground = built.GetData<ComponentMapObjectData>();
        ground?.IsFlipped = isFlipped;
        Destroy(isClearing: false, removeViewObject: !leaveObject);
        built.ViewObjectCreate();
        FindLostPack(target);
        if (!addExp || Pack is not { time: > 0 })
            DropIntoPlace(ground?.mapObject);
        if (addExp && Pack != null)
            PlayerItems.Current.AddItems(Pack.Rewards, built.ViewGameObject, ProcessMethod.NoCheck, DisplayType.Normal);
        OnBuilt?.Invoke(true);
        OnGlobalBuilt?.Invoke(built, true);
    }

    public void Build() => BuiltEntity(leaveObject: true, addExp: true);

    /// <summary>Lets the player know when the building is ready.</summary>
    public PushNotifications.Message[]? PushMessage() =>
        jobs.GetCurrentJob() is { } job && job.endingTime > Clocks.time
            ? [new("build", job.endingTime - Clocks.time, "NOTIF_BUILD", EntityData.Name.CapitalLocalize())]
            : null;

    protected override void Init()
    {
        base.Init();
        jobs = GetData<ComponentJobQueueData>()!;
        place = GetData<ComponentMapObjectData>()!;
    }

    /// <summary>The end of the work is the end of its job.</summary>
    protected override EntityState OnStateChanged(EntityState newState)
    {
        if (CurrentEntityState != EntityState.PRODUCE || newState == EntityState.PRODUCE)
            return newState;
        IsComplete = true;
        return EntityState.IDLE;
    }

    /// <summary>Takes over the definition of the building, its size and where it may stand.</summary>
    void ApplyEntity(EntityData target)
    {
        // The site itself counts as one more from then on.
        Pack = FindPack(target);
        (EntityData, Entity) = (target, target);
        place.CustomMapSize = target.GetData<ComponentMapObjectData>()?.WorldSize;
        ApplyLogic(target);
    }

    void ApplyLogic(EntityData target)
    {
        if (target.GetSettings<ComponentMapObjectSettings>() is { } settings)
            place.Settings = settings;
    }

    EntityBuildData? FindPack(EntityData target) => target.GetData<ComponentShopData>()?.GetPack(Player);

    /// <summary>The one by which it was bought, whatever else has been built since.</summary>
    static EntityBuildData? FindPack(EntityData target, int level) =>
        Array.Find(target.GetData<ComponentShopData>()?.ShopPacks ?? [], pack => pack.level == level);

    void FindLostPack(EntityData target)
    {
        if (Pack != null)
            return;
        Pack = FindPack(target);
        Log.Error(string.Create(CultureInfo.InvariantCulture, $"ShopPack for {target.Name} is Null. {(Pack == null ? "No other pack found" : "Fixed.")}"));
    }

    void Unpack(EntityBase built)
    {
        if (PackedEntity == null)
            return;
        built.Deserialize(PackedEntity);
        built.AfterDeserialize(PackedEntity);
    }

    static void DropIntoPlace(MapObject? building)
    {
        building?.OnDragStart();
        building?.SelectSkipToEnd();
        building?.OnDragEnd();
    }
}
