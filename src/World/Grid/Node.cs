namespace Tervik.SDK.World;

/// <summary>A cell of the map. It knows what stands on it, and what tall things in front hide it.</summary>
public sealed class Node(Point position) : TiledAreaBase.ITile
{
    public enum Tag { Normal, Blocked, Road, Path, Sidewalk }

    /// <summary>One thing on the cell.</summary>
    /// <param name="Priority">0 on the ground, more for the higher parts of what stands in front.</param>
    /// <param name="CollisionChecker">Whether a point of the ground, where it is seen, belongs to the thing.</param>
    public readonly record struct NodeElement(IMapObject Object, int Priority, Func<Vector3, bool>? CollisionChecker)
    {
        public bool IsGroundLevel => Priority == 0;
    }

    /// <summary>What a tap finds first stands first.</summary>
    public List<NodeElement> Objects { get; } = [];

    public Point Position => position;
    public Tag Tags { get; internal set; }

    public int Count => Objects.Count;
    public int NodeInGridIndex => Map.Instance.Map2Index(Position);
    public Vector3 WorldPosition => Map.Instance.Map2World(Position);
    public bool Walkable => Tags != Tag.Blocked;

    public void Add(IMapObject _object, int _priority, Func<Vector3, bool>? _collisionChecker)
    {
        var place = 0;
        while (place < Objects.Count && Objects[place].Priority >= _priority)
            place++;
        Objects.Insert(place, new(_object, _priority, _collisionChecker));
    }

    public bool Remove(IMapObject _object)
    {
        for (var place = Objects.Count - 1; place >= 0; place--)
            if (Objects[place].Object == _object)
            {
                Objects.RemoveAt(place);
                return true;
            }
        return false;
    }

    /// <summary>What stands on the cell itself.</summary>
    public IMapObject? GetObject() => Objects.Find(element => element.IsGroundLevel).Object;

    /// <summary>What a tap on a point finds when it passes over the first things on the cell.</summary>
    public IMapObject? GetObject(Vector3 _point, int _depth)
    {
        Objects.RemoveAll(element => !element.Object.IsAlive());
        for (var i = _depth; i < Objects.Count; i++)
            if (IsHit(Objects[i], _point))
                return Objects[i].Object;
        return null;
    }

    /// <summary>Everything that taps on a point find one after the other.</summary>
    public List<IMapObject> GetObjects(Vector3 _point, int _depth, bool _checkCollisions) =>
        [.. Objects.Skip(_depth).Where(element => _checkCollisions ? IsHit(element, _point) : element.Object.IsClickable).Select(element => element.Object)];

    public bool Contains(IMapObject _object, bool _groundLevelOnly) =>
        Objects.Exists(element => element.Object == _object && (element.IsGroundLevel || !_groundLevelOnly));

    /// <summary>Whether nothing but perhaps the object itself stands here.</summary>
    public bool IsFree(IMapObject _object)
    {
        foreach (var element in Objects)
            if (element.IsGroundLevel && element.Object != _object)
                return false;
        return true;
    }

    /// <summary>What becomes of a cell when another tag is painted over its own.</summary>
    public static Tag TagsMerge(Tag _sourceTag, Tag _appliedTag) => (_sourceTag, _appliedTag) switch
    {
        (Tag.Blocked, _) or (_, Tag.Blocked) => Tag.Blocked,
        (Tag.Road, Tag.Path) or (Tag.Path, Tag.Road) => Tag.Sidewalk,
        (Tag.Road or Tag.Path, _) => _sourceTag,
        _ => _appliedTag,
    };

    static bool IsHit(NodeElement element, Vector3 point) =>
        element.Object.IsClickable && (element.CollisionChecker?.Invoke(point) ?? true);
}
