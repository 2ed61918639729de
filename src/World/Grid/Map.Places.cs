namespace Tervik.SDK.World;

// Where things may stand. Nothing here changes what stands where.
partial class Map
{
    public delegate bool IsNodeAvailableDelegate(IMapObject _mapObject, Node _node);

    /// <summary>How far a thing reaches into the ground.</summary>
    public const float ColliderSinkHeight = 0.2f;

    static readonly List<IsNodeAvailableDelegate> isNodeAvailableDelegateList = [];

    /// <summary>Whether a cell may take an object at all. The first that refuses decides.</summary>
    public static event IsNodeAvailableDelegate IsNodeAvailable
    {
        add => isNodeAvailableDelegateList.Add(value);
        remove => isNodeAvailableDelegateList.Remove(value);
    }

    public static bool NodeIsAvailable(IMapObject _mapObject, Node _node)
    {
        foreach (var isAvailable in isNodeAvailableDelegateList)
            if (!isAvailable(_mapObject, _node))
                return false;
        if ((_mapObject as IMapObjectDraggable)?.GetNodeCheckers() is { } checkers)
            for (var i = 0; i < checkers.Count; i++)
                if (!checkers[i].IsAvailable(_mapObject, _node))
                    return false;
        return true;
    }

    /// <summary>Whether all of the cells may take an object. There has to be one.</summary>
    public static bool CheckFreeSpace(IMapObject _object, IEnumerable<Node> _nodeList)
    {
        var hasAny = false;
        foreach (var node in _nodeList)
        {
            if (!NodeIsAvailable(_object, node))
                return false;
            hasAny = true;
        }
        return hasAny;
    }

    /// <summary>Whether an object could stand at a place.</summary>
    public static bool CheckFreeSpace(IMapObject? _object, Vector3 _position) =>
        _object != null && CheckFreeSpace(_object, Instance.GetNodesInArea(GetBoundingBox(_object, _position)));

    /// <summary>What a thing of some size takes up at a place.</summary>
    public static Bounds GetBoundingBox(Vector3 _position, Vector3 _size, bool _isFlipped)
    {
        var size = _size.FlipXZ(_isFlipped);
        return new(_position + Vector3.UnitY * ((size.Y - ColliderSinkHeight) / 2), size + Vector3.UnitY * ColliderSinkHeight);
    }

    public static Bounds GetBoundingBox(IMapObject? _object) => _object == null ? default : GetBoundingBox(_object, _object.Transform.Position);

    public static Bounds GetBoundingBox(IMapObject? _object, Vector3 _position) =>
        _object == null ? default : GetBoundingBox(_position, _object.GetSize(false), _object.IsFlipped);

    /// <summary>The nearest place at which a thing covers whole cells and stays on the map.</summary>
    public static Vector3 SnapToNavGrid(Vector3 _position, Vector3 _size, bool _isFlipped)
    {
        var size = _size.FlipXZ(_isFlipped);
        var reach = Vector3.Max((Instance.sceneBounds.Size - size) / 2, Vector3.Zero);
        var middle = Instance.sceneBounds.Center - halfGrid;
        return Vector3.Clamp(_position, middle - reach, middle + reach).SetY(_position.Y).Snap(size, true, false, true);
    }

    /// <summary>Moves an object to the nearest such place.</summary>
    public static Vector3 SnapToNavGrid(IMapObject? _mapObject) =>
        _mapObject == null
            ? Vector3.Zero
            : _mapObject.Transform.Position = SnapToNavGrid(_mapObject.Transform.Position, _mapObject.GetSize(false), _mapObject.IsFlipped);

    public static bool IsWithinMapBorders(Vector3 _position, Vector3 _size, bool _isFlipped)
    {
        var room = (new Vector3(Instance.size.X, 0, Instance.size.Y) - _size.FlipXZ(_isFlipped)) / 2;
        var away = Vector3.Abs(Instance.Transform.Position - _position);
        return away.X <= room.X && away.Z <= room.Z;
    }

    public static bool IsWithinMapBorders(IMapObject? _object) =>
        _object != null && IsWithinMapBorders(_object.Transform.Position, _object.GetSize(false), _object.IsFlipped);

    /// <summary>Looks for a place around another, ring by ring.</summary>
    /// <param name="result">Without success the wished place itself, on whole cells.</param>
    /// <param name="radius">How many rings; below 1 as many as suit the object's size.</param>
    public static bool FindFreeSpace(IMapObject _object, Vector3 _position, out Vector3 result, int radius)
    {
        var start = result = SnapToNavGrid(_position, _object.GetSize(false), _object.IsFlipped);
        if (CheckFreeSpace(_object, start))
            return true;
        if (radius < 1)
        {
            var size = _object.GetSize(true);
            radius = Math.Clamp((int)MathF.Max(size.X, size.Z) - 1, 1, 4);
        }
        foreach (var (x, z) in Rings(radius))
        {
            var place = new Vector3(start.X + x, 0, start.Z + z);
            if (!CheckFreeSpace(_object, place))
                continue;
            result = place;
            return true;
        }
        return false;
    }

    /// <summary>The left side of each ring, then the right, the lower and the upper one, each from its middle outwards, first towards higher numbers.</summary>
    static IEnumerable<(int X, int Z)> Rings(int radius)
    {
        for (var ring = 1; ring <= radius; ring++)
        {
            foreach (var side in new[] { -ring, ring })
                foreach (var along in FromMiddle(ring))
                    yield return (side, along);
            foreach (var side in new[] { -ring, ring })
                foreach (var along in FromMiddle(ring))
                    yield return (along, side);
        }
    }

    static IEnumerable<int> FromMiddle(int reach) => Enumerable.Range(0, reach + 1).Concat(Enumerable.Range(1, reach).Select(step => -step));
}
