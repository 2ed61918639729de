namespace Tervik.SDK.World.Areas;

/// <summary>The land of the town: knows its areas, which are the objects below it, and whose every cell is.</summary>
public sealed partial class AreaManager : AreaInfoController, IChecked
{
    static AreaInfoController? controller;
    static Action? onAreasApplied;

    /// <summary>By their numbers.</summary>
    Area?[] areasOrdered = [];

    static AreaManager() => Statics.OnReset(() =>
    {
        (Instance, controller) = (null!, null);
        (OnAreaSelected, onAreasApplied, OnAreaIndexChanged) = (null, null, null);
        areaIndexes = [];
    });

    /// <summary>Null outside of a town.</summary>
    public static AreaManager Instance { get; private set; } = null!;

    /// <summary>The player wants to buy an area.</summary>
    public static event Action<Area>? OnAreaSelected;

    /// <summary>The areas of a town are as they were saved.</summary>
    public static event Action OnAreasApplied
    {
        add
        {
            onAreasApplied += value;
            Player.OnAfterLoaded -= CallAreasApplied;
            Player.OnAfterLoaded += CallAreasApplied;
        }
        remove
        {
            onAreasApplied -= value;
            if (onAreasApplied == null)
                Player.OnAfterLoaded -= CallAreasApplied;
        }
    }

    /// <summary>What land costs. Without a rule of its own it costs nothing.</summary>
    [Designer] public AreaInfoController? CustomController { get; set; }

    /// <summary>Whether things on land that isn't open stay where they are.</summary>
    [Designer] bool disableDragFromLockedAreas;

    /// <summary>The rule in force.</summary>
    public static AreaInfoController Controller => controller ??= Instance.CustomController ?? Instance;

    public Area? this[int index] => ExList.Get(areasOrdered, index);

    public IReadOnlyList<Area> AllAreas { get; private set; } = [];

    /// <summary>All that can be open.</summary>
    public IReadOnlyList<Area> Areas { get; private set; } = [];

    public IReadOnlyList<Area> Blockers { get; private set; } = [];

    public int AreaCount => AllAreas.Count;
    public int MaxID => areasOrdered.Length - 1;

    /// <summary>The open land on which the player can build, in the order in which it was opened.</summary>
    public List<Area> AreasUnlocked { get; } = [];

    /// <summary>What is being cleared or waits to be opened.</summary>
    public List<Area> AreasInProgress => [.. AllAreas.Where(area => area.UnlockFinishTime > 0)];

    public int UnlockedByDefaultCount { get; private set; }

    /// <summary>How much land was bought beside an area.</summary>
    public int CountBought(Area area) => AreasUnlocked.Concat(AreasInProgress).Count(other => other != area) - UnlockedByDefaultCount;

    public static Area? GetArea(int id) => Instance?[id];

    /// <summary>Whether the player can build there.</summary>
    public static bool GetAvailable(int index) => GetArea(index) is { Unlocked: true, Mode: Area.AreaMode.Normal };

    /// <summary>Land that doesn't exist counts as open.</summary>
    public static bool GetUnlocked(int index) => GetArea(index)?.Unlocked ?? true;

    /// <summary>The land of a friend is only to be looked at.</summary>
    public static void SelectArea(Area area)
    {
        if (Player.IsCurrent(Player.Active))
            OnAreaSelected?.Invoke(area);
    }

    /// <summary>Marks an area on the ground; null marks none.</summary>
    public static void ShowHighlight(Area? area) => AreaSelection.Instance?.ShowHighlight(area);

    internal void ApplyUnlockStatus(Area area)
    {
        if (area is { Unlocked: true, Mode: Area.AreaMode.Normal })
            AreasUnlocked.AddOnce(area);
        else
            AreasUnlocked.Remove(area);
    }

    protected override void OnWake()
    {
        Instance = this;
        controller = null;
        FindAreas();
        VisibilityInit();
        Map.OnClick += OnEmptyClick;
        Map.OnGridInitialized += InitMap;
        if (disableDragFromLockedAreas)
            Map.IsDragAllowed += IsDragAllowed;
        Player.OnLoaded += ApplyAll;
    }

    protected override void OnDestroy()
    {
        VisibilityEnd();
        Map.OnClick -= OnEmptyClick;
        Map.OnGridInitialized -= InitMap;
        Map.IsDragAllowed -= IsDragAllowed;
        Player.OnLoaded -= ApplyAll;
        Player.OnAfterLoaded -= GiveLateRewards;
        if (Instance == this)
            (Instance, controller) = (null!, null);
    }

    void FindAreas()
    {
        AllAreas = SceneObject.GetAllInChildren<Area>(withInactive: true);
        Areas = [.. AllAreas.Where(area => area.Mode != Area.AreaMode.Blocker)];
        Blockers = [.. AllAreas.Where(area => area.Mode == Area.AreaMode.Blocker)];
        areasOrdered = new Area?[AllAreas.Select(area => area.Index).DefaultIfEmpty(-1).Max() + 1];
        foreach (var area in AllAreas)
        {
            areasOrdered[area.Index] = area;
            area.Neighbours = [.. AllAreas.Where(other =>
                other != area && (area.Touches(other) || area.CustomNeighbours.Contains(other) || other.CustomNeighbours.Contains(area)))];
        }
        UnlockedByDefaultCount = Areas.Count(area => area is { UnlockedByDefault: true, Mode: Area.AreaMode.Normal });
    }

    static void CallAreasApplied(Player player, bool firstLoad) => onAreasApplied?.Invoke();

    /// <summary>Once more when the entities are there.</summary>
    void ApplyAll(Player player, bool firstLoad)
    {
        foreach (var area in Areas)
            area.ApplyUnlockStatus();
        // Last of all, when the quests that count land are running again, but before anything can be saved.
        Player.OnAfterLoaded -= GiveLateRewards;
        Player.OnAfterLoaded += GiveLateRewards;
    }

    /// <summary>Friends get theirs at home.</summary>
    void GiveLateRewards(Player player, bool firstLoad)
    {
        if (!player.IsCurrent())
            return;
        foreach (var area in Areas)
            area.GiveLateReward();
    }

    IEnumerable<string> IChecked.FindMistakes()
    {
        var areas = SceneObject.GetAllInChildren<Area>(withInactive: true);
        if (CustomController is null or AreaManager && areas.Any(area => area is { UnlockedByDefault: false, Mode: Area.AreaMode.Normal }))
            yield return "land needs a \"customController\" that knows its prices";
        foreach (var area in areas)
            if (area.Index < 0)
                yield return $"\"{area.SceneObject.Name}\" needs an \"index\"";
        foreach (var twins in areas.GroupBy(area => area.Index).Where(group => group.Key >= 0 && group.Count() > 1))
            yield return $"several areas have the index {twins.Key}";
        for (var i = 0; i < areas.Count; i++)
            for (var j = 0; j < i; j++)
                if (areas[i].IsInside(areas[j].ZoneBorder))
                    yield return $"\"{areas[j].SceneObject.Name}\" and \"{areas[i].SceneObject.Name}\" overlap";
    }
}
