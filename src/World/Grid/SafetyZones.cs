/*
 * Records which cells around a placed object belong to its ring, in two tables that must stay in
 * step: object to cells, and cell to objects. Map's add and remove events fill and empty them, and
 * a newly built grid clears both. Init must subscribe before that first grid, because the per-cell
 * table has no slots until then.
 */
namespace Tervik.SDK.World;

/// <summary>Keeps a ring of cells free around things that want it.</summary>
public static class SafetyZones
{
    static readonly Dictionary<IMapObject, HashSet<Node>> safetyZoneNodes = [];

    /// <summary>For each cell, whose rings cover it.</summary>
    static HashSet<IMapObject>?[] objectsOnGrid = [];

    static SafetyZones() => Statics.OnReset(() => Clear(0));

    /// <summary>To be called before the first scene.</summary>
    public static void Init()
    {
        Map.OnGridInitialized += (_, width, depth) => Clear(width * depth);
        Map.OnObjectAdd += SafetyAdd;
        Map.OnObjectRemove += SafetyRemove;
    }

    public static void SafetyAdd(IMapObject mapObject)
    {
        if (mapObject is not IMapObjectSafety { UseSafety: true })
            return;
        var ring = safetyZoneNodes.GetOrNew(mapObject);
        // Corners come twice and the sets swallow the repeat: around 2 by 2 cells inside the map,
        // 16 visits leave 12 cells.
        foreach (var node in Map.Instance.GetNodesAroundArea(Map.GetBoundingBox(mapObject)))
        {
            ring.Add(node);
            (objectsOnGrid[node.NodeInGridIndex] ??= []).Add(mapObject);
        }
    }

    public static void SafetyRemove(IMapObject mapObject)
    {
        if (!safetyZoneNodes.Remove(mapObject, out var ring))
            return;
        // The stored ring is walked, not a recomputed one, so this works even if the object's
        // bounds have changed since.
        foreach (var node in ring)
        {
            ref var owners = ref objectsOnGrid[node.NodeInGridIndex];
            if (owners!.Remove(mapObject) && owners.Count == 0)
                owners = null;
        }
    }

    public static IReadOnlySet<Node>? GetSafetyNodes(IMapObject? @object) => safetyZoneNodes.GetOrDefault(@object);

    /// <summary>
    /// Null when no ring covers the cell, since the last owner's removal drops the set.
    /// </summary>
    public static IReadOnlySet<IMapObject>? GetSafetyObjects(Node? node) => node == null ? null : objectsOnGrid[node.NodeInGridIndex];

    static void Clear(int cells)
    {
        safetyZoneNodes.Clear();
        objectsOnGrid = new HashSet<IMapObject>?[cells];
    }
}
