/*
 * Holds areas and map nodes for each listed kind of entity, and answers where one may be. OnWake
 * turns the designers' boxes into bounds, and OnStart looks up the nodes within them. Kinds that
 * are not listed fall back to the unlocked areas of the town, which are gathered anew whenever
 * areas are applied.
 */
namespace Tervik.Town.Finds;

/// <summary>Knows on which parts of the map bought wanderers belong.</summary>
public sealed class BuyableClickersManager : Component
{
    /// <summary>Where one kind belongs.</summary>
    public sealed class BuyableClickerSettings
    {
        [Designer] public EntityData Clicker { get; private set; } = null!;
        [Designer] public List<BoxCollider> Areas { get; private set; } = [];
        public List<Bounds> Bounds { get; } = [];
        public List<Node> Nodes { get; } = [];
    }

    readonly List<Bounds> unlockedAreas = [];

    [Designer] List<BuyableClickerSettings> clickerSettings = [];

    static BuyableClickersManager() => Statics.OnReset(() => Instance = null);

    public static BuyableClickersManager? Instance { get; private set; }

    public void RecreateColliderCache()
    {
        // The list is refilled, not replaced, so a caller that kept it from GetClickerAreas sees
        // the change.
        unlockedAreas.Clear();
        unlockedAreas.AddRange(AreaManager.Instance.AreasUnlocked.Select(area => area.ZoneBorder));
    }

    /// <summary>
    /// Null means the kind is not listed; there is no fallback as there is for areas. Before
    /// OnStart the list of a listed kind is still empty.
    /// </summary>
    public List<Node>? GetClickerNodes(EntityData? data) => Find(data)?.Nodes;

    public List<Bounds> GetClickerAreas(EntityData? data) => Find(data)?.Bounds ?? unlockedAreas;

    /// <summary>One of them; an empty one when there is none.</summary>
    public Bounds GetClickerArea(EntityData? data) => GetClickerAreas(data) is { Count: > 0 } areas ? Chance.Pick(areas) : default;

    /// <summary>The first in which an entity stands, or else the nearest.</summary>
    public Bounds GetNearestArea(EntityBase entity)
    {
        var (areas, place) = (GetClickerAreas(entity.EntityData), entity.ViewObjectWorldPosition);
        // An index is sought because -1 says clearly that there is none, which a default Bounds
        // would not.
        var around = areas.FindIndex(area => area.Contains(place));
        // Nearness is measured to the centers, not the edges: with centers at x 0 and 10, an
        // entity at x 7 gets the second, as 9 is less than 49. The empty case is caught first,
        // because there is no minimum of nothing.
        return around >= 0 ? areas[around] : areas.Count == 0 ? default : areas.MinBy(area => Vector3.DistanceSquared(area.Center, place));
    }

    protected override void OnWake()
    {
        Instance = this;
        // The event is static and would keep calling a destroyed manager, so OnDestroy must
        // unsubscribe.
        AreaManager.OnAreasApplied += RecreateColliderCache;
        foreach (var settings in clickerSettings)
            foreach (var box in settings.Areas)
            {
                // The box only describes an area and must not catch touches or collisions. A box
                // at (10, 0, 5) with center (1, 0, 0) gives bounds around (11, 0, 5).
                box.IsEnabled = false;
                settings.Bounds.Add(new(box.Transform.Position + box.Center, box.Size));
            }
    }

    /// <summary>The map has its cells by now.</summary>
    protected override void OnStart()
    {
        foreach (var settings in clickerSettings)
            settings.Nodes.AddRange(settings.Bounds.SelectMany(Map.Instance.GetNodesInArea));
    }

    protected override void OnDestroy() => AreaManager.OnAreasApplied -= RecreateColliderCache;

    BuyableClickerSettings? Find(EntityData? data) => data == null ? null : clickerSettings.Find(settings => settings.Clicker == data);
}
