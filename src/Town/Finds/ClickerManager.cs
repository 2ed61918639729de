/*
 * Decides how many members of each group are on the map and counts those the player takes.
 * Activate runs when the areas are applied and after a level-up; once CheckConditions agrees,
 * entities are created here, while objects are left to the ClickerAreas. A tap arrives through
 * DoClick, which asks the OnClicked handlers, lowers the group's Usages and adds a click to
 * ClickerSavedata. Both numbers feed AvailableCount, which limits what may still spawn. Groups
 * that lack only their quest wait in a list until TryLaunch finds it begun.
 */
namespace Tervik.Town.Finds;

/// <summary>Lets small things appear on the map that the player can take with a tap: how many of each, when, and what a tap on them counts.</summary>
public sealed partial class ClickerManager : Component
{
    /// <summary>
    /// The element is the EntityClicker itself for an entity, but the ClickerObjectInfo for an
    /// object. Returning false refuses the tap.
    /// </summary>
    public delegate bool ClickHandler(ClickerGroup group, object? element, SceneObject? sceneObject);

    /// <summary>The shortest and the longest time until another one appears in the place of one that was taken, in seconds.</summary>
    static readonly FloatPair respawnTime = new(5, 10);

    static ClickerManager? instance;

    /// <summary>Those that wait for a quest.</summary>
    readonly List<ClickerGroup> subscribed = [];

    [Designer] List<EntityGroup> groups = [];
    [Designer] List<PrefabGroup> temps = [];

    static ClickerManager() => Statics.OnReset(() => (instance, OnClicked) = (null, null));

    /// <summary>Asked before every click; all have to agree.</summary>
    public static event ClickHandler? OnClicked;

    public static ClickerManager? Instance { get => instance = instance.OrNull() ?? Scenes.Find<ClickerManager>(); set => instance = value; }

    /// <summary>For kinds without a template of their own.</summary>
    [Designer] public ClickerObject? DefaultObject { get; private set; }

    /// <summary>Begins to fill the map with whatever may be there.</summary>
    public void Activate()
    {
        foreach (var group in groups)
            Activate(group);
        foreach (var group in temps)
            Activate(group);
    }

    /// <summary>
    /// Overloads are chosen at compile time, so a group known only by its base type has to be
    /// sorted by its real type here.
    /// </summary>
    public void ActivateAuto(ClickerGroup? group)
    {
        if (group is EntityGroup entities)
            Activate(entities);
        else if (group is PrefabGroup objects)
            Activate(objects);
    }

    public void Activate(EntityClicker clicker) => Activate(clicker.EntityData);

    public void Activate(EntityData data)
    {
        if (FindGroup(data) is { } group)
            Activate(group);
        else
            WarnOfStray(data);
    }

    public void Activate(EntityGroup group)
    {
        if (!CheckConditions(group) || AreaManager.Instance.OrNull() is not { AreasUnlocked.Count: > 0 } || group.Clickers.Count == 0)
            return;
        // Taken once before the loop, since each pass raises Usages and so lowers AvailableCount.
        // With 10 available and 6 already there, 4 are created.
        for (var missing = group.AvailableCount - GetGroupEntities(group).Count; missing > 0; missing--)
        {
            EntityBase.Create(Chance.Pick(group.Clickers), AreaManager.GetVisiblePoint(), controller: PlayerEntities.Current);
            group.Usages++;
        }
    }

    public void Activate(PrefabGroup group)
    {
        if (!CheckConditions(group))
            return;
        foreach (var area in GetSpawner(group.Index).Shuffle())
            area.Activate(group.Index, onlyOne: false);
    }

    /// <summary>Lets one more appear.</summary>
    public void ActivateOne(PrefabGroup group)
    {
        if (CheckConditions(group) && GetSpawner(group.Index) is { Count: > 0 } areas)
            Chance.Pick(areas).Activate(group.Index, onlyOne: true);
    }

    /// <summary>Whether a group may appear, which none does in a friend's town. One that lacks only its quest appears as soon as that begins.</summary>
    public bool CheckConditions(ClickerGroup group)
    {
        if (!Player.IsCurrent(Player.Active) || Player.Current.level < group.UnlockLevel)
            return false;
        if (group.QuestRequired == null || QuestManager.Current.IsPlayingOrComplete(group.QuestRequired))
            return true;
        // Hooked up only for the first waiting group, and unhooked by TryLaunch after the last, so
        // that one begun quest does not run it twice.
        if (subscribed.Count == 0)
            QuestManager.OnQuestBegin += TryLaunch;
        subscribed.AddOnce(group);
        return false;
    }

    public bool DoClick(EntityClicker clicker)
    {
        if (FindGroup(clicker.EntityData) is not { } group)
        {
            WarnOfStray(clicker.EntityData);
            return false;
        }
        if (!IsAllowed(group, clicker, clicker.ViewGameObject))
            return false;
        Count(group);
        return true;
    }

    public bool DoClick(ClickerObject clicker)
    {
        // An object without a group is refused, and Collect does not send those here. The land is
        // checked before the handlers, as some of them would count a tap that is then refused.
        if (clicker.Group is not { } group || group.NeedUnlockArea && !IsOnOpenLand(clicker) || !IsAllowed(group, clicker.Info, clicker.SceneObject))
            return false;
        clicker.Area?.Deactivate(clicker);
        Count(group);
        this.CallTimeout(() => ActivateOne(group), respawnTime.GetRandom());
        return true;
    }

    /// <summary>
    /// Kept from falling below 0, as DoClear may have reset it before a tap comes in; at -1,
    /// AvailableCount could reach 11 with a MaxCount of 10.
    /// </summary>
    public void Deactivate(ClickerGroup? group) => group?.Usages = Math.Max(0, group.Usages - 1);

    /// <summary>Tells how long it takes until the next one of a group grows back, for as long as the message stands.</summary>
    public IEnumerator ShowAppearTimer(PrefabGroup? group)
    {
        if (group == null || SoaringText.instance is not { } message)
            yield break;
        var next = ClickerSavedata.Current.GetNextTimeAppear(group);
        // GetNextTimeAppear gives -1 when none is missing, which ends here too.
        if (next < Time.Now)
            yield break;
        message.Init(TimeLeft(), 2.5f);
        while (message.IsAlive() && message.IsActive())
        {
            yield return null;
            message.UpdateText(TimeLeft(), 2.5f);
        }

        string TimeLeft() => Language.Get("clickers_not_found", Language.SecToTime(MathF.Max(0, next - (float)Time.Now)));
    }

    protected override void OnWake()
    {
        instance = this;
        Areas = SceneObject.GetAllInChildren<ClickerArea>(withInactive: true);
        foreach (var group in groups.Concat<ClickerGroup>(temps))
        {
            group.CollectCount.Refresh(group.UnlockLevel);
            group.RestoreSpeed.Refresh(group.UnlockLevel);
        }
        Player.OnBeforeLoad += DoClear;
        Player.OnLevelUp += OnLevelUp;
        AreaManager.OnAreasApplied += Activate;
    }

    protected override void OnDestroy()
    {
        // These events are static and would go on calling a destroyed manager. Removing TryLaunch
        // does nothing when it was not added.
        Player.OnBeforeLoad -= DoClear;
        Player.OnLevelUp -= OnLevelUp;
        AreaManager.OnAreasApplied -= Activate;
        QuestManager.OnQuestBegin -= TryLaunch;
    }

    /// <summary>Every handler is asked, since some only count.</summary>
    static bool IsAllowed(ClickerGroup group, object? element, SceneObject? thing)
    {
        var isAllowed = true;
        foreach (var handler in Delegate.EnumerateInvocationList(OnClicked))
            isAllowed &= handler(group, element, thing);
        return isAllowed;
    }

    static bool IsOnOpenLand(ClickerObject clicker)
    {
        var size = clicker.GetInChildren<BoxCollider>(withInactive: true)?.Size ?? Vector3.One;
        var box = new Bounds(Map.SnapToNavGrid(clicker.Transform.Position, size, false), size);
        // Only the first node decides, and a box without nodes counts as open land.
        return Map.Instance.GetNodesInArea(box).FirstOrDefault() is not { } node || AreaManager.GetUnlocked(AreaManager.AreaGet(node));
    }

    static void WarnOfStray(EntityData data) => Log.Warning($"Clicker {data.Name} is not in any groups!");

    void Count(ClickerGroup group)
    {
        if (group.CollectSound != "")
            AudioController.Play(group.CollectSound, 1);
        // With a MaxCount of 10 and a CollectCount of 17, the first tap on a full map leaves 10 -
        // 9 = 1 to spawn. The eighth, again with 10 out, leaves min(10, 17 - 8) - 9 = 0, so
        // nothing follows until clicks grow back.
        Deactivate(group);
        ClickerSavedata.Current.AddClick(group);
    }

    void TryLaunch(QuestActionsOrder order, bool isNew)
    {
        // CheckConditions adds to this same list, but only what is missing, so it does not change
        // while FindAll reads it. The result is a new list, which allows the removal below.
        foreach (var group in subscribed.FindAll(CheckConditions))
        {
            subscribed.Remove(group);
            ActivateAuto(group);
        }
        if (subscribed.Count == 0)
            QuestManager.OnQuestBegin -= TryLaunch;
    }

    void DoClear(Player player, bool isFirstLoad)
    {
        foreach (var group in groups.Concat<ClickerGroup>(temps))
            group.Usages = 0;
        foreach (var area in Areas)
            area.Clear();
    }

    void OnLevelUp(Player player)
    {
        if (!player.IsCurrent())
            return;
        // Activate relies on AvailableCount, which subtracts the clicks, so they have to go first.
        ClickerSavedata.Current.Clear();
        Activate();
    }
}
