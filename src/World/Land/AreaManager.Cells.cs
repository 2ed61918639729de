namespace Tervik.SDK.World.Areas;

// Whose the cells of the map are, and which of them are free.
public partial class AreaManager
{
    /// <summary>The number of the area of every cell; -1 for none.</summary>
    static int[] areaIndexes = [];

    /// <summary>The free cells of every area on which can be built.</summary>
    List<Node>[] visibleNodes = [];

    /// <summary>A cell belongs to another area now. The numbers of both come along.</summary>
    public static event Action<Node, int, int>? OnAreaIndexChanged;

    public static void InitMap(Vector3 center, int width, int depth)
    {
        areaIndexes = new int[width * depth];
        Array.Fill(areaIndexes, -1);
        foreach (var area in Instance.AllAreas)
            area.Init();
    }

    public static void AreaSet(IEnumerable<Node> nodes, int id)
    {
        foreach (var node in nodes)
        {
            ref var index = ref areaIndexes[node.NodeInGridIndex];
            var previous = index;
            if (previous == id)
                continue;
            index = id;
            OnAreaIndexChanged?.Invoke(node, previous, id);
        }
    }

    public static int AreaGet(Node? node) => node == null ? -1 : ExList.Get(areaIndexes, node.NodeInGridIndex, -1);

    public static int AreaGet(Vector3 position) => AreaGet(Map.Instance?[position]);

    /// <summary>The area to which the ground at a place belongs.</summary>
    public static Area? FindArea(Vector3 position) => GetArea(AreaGet(position));

    /// <summary>A free place on open land.</summary>
    public static Vector3 GetVisiblePoint() =>
        GetVisiblePoint(Instance.AreasUnlocked is { Count: > 0 } open ? Chance.Pick(open) : null);

    /// <summary>A free place on an area, or any when all of it is taken.</summary>
    public static Vector3 GetVisiblePoint(Area? area)
    {
        if (area == null)
            return Vector3.Zero;
        return ExList.Get(Instance.visibleNodes, area.Index) is { Count: > 0 } free
            ? Chance.Pick(free).WorldPosition
            : area.ZoneBorder.GetRandomPoint(yAsZero: true);
    }

    /// <summary>Whether an area's free cells are of interest.</summary>
    public bool IsVisibilityAllowed(int _areaIndex) => this[_areaIndex] is { Mode: Area.AreaMode.Normal };

    /// <summary>A tap on the bare ground of land that isn't open.</summary>
    static void OnEmptyClick(Transform? _object, bool _clicksEnabled)
    {
        if (_object.IsAlive() || !Player.IsCurrent(Player.Active) || !_clicksEnabled)
            return;
        if (FindArea(GameCamera.PointMouse()) is { Unlocked: false, Mode: Area.AreaMode.Normal } area)
            SelectArea(area);
        else
            ShowHighlight(null);
    }

    static void IsDragAllowed(IMapObject mapObject, ref bool isAllowed) =>
        isAllowed &= FindArea(mapObject.Transform.Position) is { Unlocked: true };

    void VisibilityInit()
    {
        visibleNodes = [.. areasOrdered.Select(_ => new List<Node>())];
        Map.OnNodeAdd += TakeNode;
        Map.OnNodeRemove += FreeNode;
        OnAreaIndexChanged += MoveNode;
    }

    void VisibilityEnd()
    {
        Map.OnNodeAdd -= TakeNode;
        Map.OnNodeRemove -= FreeNode;
        OnAreaIndexChanged -= MoveNode;
    }

    void TakeNode(Node node, IMapObject thing) => FreeNodesOf(AreaGet(node))?.Remove(node);

    void FreeNode(Node node, IMapObject thing)
    {
        if (node.Count == 0)
            FreeNodesOf(AreaGet(node))?.Add(node);
    }

    void MoveNode(Node node, int previous, int next)
    {
        FreeNodesOf(previous)?.Remove(node);
        FreeNodesOf(next)?.AddOnce(node);
    }

    List<Node>? FreeNodesOf(int areaIndex) => IsVisibilityAllowed(areaIndex) ? visibleNodes[areaIndex] : null;
}
