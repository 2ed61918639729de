/*
 * Collects the cells of the areas to cover and hands them to the tiled base class. A change of any
 * area's lock restarts a short wait, so a burst of changes ends in one Recalculate.
 */
namespace Tervik.World.Land;

/// <summary>Covers the ground of open land, or of all other.</summary>
public sealed class AreaOverlay : TiledAreaBase
{
    bool _isInit;

    /// <summary>Covers what isn't open.</summary>
    [Designer] public bool InvertSelection { get; set; }

    /// <summary>How many cells it reaches beyond the areas.</summary>
    [Designer(Min = 0)] public int ExpandSelection { get; set; }

    /// <summary>Many changes at once are followed together.</summary>
    public void Recalculate(Area _area, bool _b)
    {
        StopRoutines();
        this.StartCoroutineSafe(RecalculateLater());
    }

    public void Recalculate()
    {
        // Blockers aren't in Areas. With InvertSelection off, open areas pass; with it on, closed
        // ones do.
        var covered = AreaManager.Instance.Areas.Where(area => (area.UnlockedByDefault || area.Unlocked) != InvertSelection);
        // Widened areas overlap, so shared cells are dropped here.
        List<Node> nodes = [.. ExpandSelection == 0 ? covered.SelectMany(area => area.Nodes) : covered.SelectMany(AroundOf).Distinct()];
        // Only the first result goes through Apply; later ones take ApplySoft.
        if (_isInit)
            ApplySoft(nodes);
        else
            Apply(nodes);
        _isInit = true;
    }

    protected override void OnWake()
    {
        base.OnWake();
        Area.OnGlobalUnlocked += Recalculate;
        Map.OnGridInitialized += UpdateGrid;
    }

    protected override void OnDestroy()
    {
        Area.OnGlobalUnlocked -= Recalculate;
        Map.OnGridInitialized -= UpdateGrid;
    }

    IEnumerable<Node> AroundOf(Area area)
    {
        // Doubled because it grows on both sides: a width of 8 with 1 becomes 10.
        var size = area.Size + 2 * ExpandSelection * new Vector3(1, 0, 1);
        return Map.Instance.GetNodesInArea(Map.GetBoundingBox(area.Center, size, false));
    }

    IEnumerator RecalculateLater()
    {
        yield return null;
        yield return null;
        Recalculate();
    }
}
