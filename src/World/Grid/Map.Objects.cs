namespace Tervik.SDK.World;

// What stands on which cells.
partial class Map
{
    readonly Dictionary<IMapObject, Footprint> footprints = [];

    /// <summary>Whether an object may take cells at all. All have to agree.</summary>
    public static event Func<IMapObject, bool>? CanAddObject;

    public static event Action<IMapObject>? OnObjectAdd;
    public static event Action<IMapObject>? OnObjectRemove;
    public static event Action<Node, IMapObject>? OnNodeAdd;
    public static event Action<Node, IMapObject>? OnNodeRemove;

    /// <summary>Gives an object the cells on which it stands now, and a share in those that it hides from the camera.</summary>
    public void ObjectPut(IMapObject? _object, int _baseDepth)
    {
        if (_object == null)
            return;
        Free(_object);
        OnObjectRemove?.Invoke(_object);
        if (_object.IsDynamic || !MayAdd(_object))
        {
            footprints.Remove(_object);
            return;
        }
        var size = _object.GetSize(true);
        var (place, half) = (_object.Transform.Position, new Vector3(size.X, 0, size.Z) * 0.495f);
        var (low, high) = (World2Map(place - half), World2Map(place + half));
        var footprint = FootprintOf(_object);
        for (var x = high.X; x >= low.X; x--)
            for (var y = high.Y; y >= low.Y; y--)
                SetNode(x, y, _object, footprint, _baseDepth, footprint.IsTapped);
        var rows = CountHiddenRows(size);
        if (rows < 1)
            return;
        if (!_object.UnclickableByNode)
        {
            footprint.Draw(place, half, awayVector, MathF.Abs(size.Y / cameraXKoef));
            PutHeight(_object, footprint, _baseDepth, rows, low, high);
        }
        OnObjectAdd?.Invoke(_object);
    }

    /// <summary>Gives an object one more cell.</summary>
    public void ObjectAdd(IMapObject? _object, Node? _node, int _depth, Func<Vector3, bool>? _collisionCheck)
    {
        if (_object == null || _node == null || !MayAdd(_object))
            return;
        SetNode(_node.Position.X, _node.Position.Y, _object, FootprintOf(_object), _depth, _collisionCheck);
        OnObjectAdd?.Invoke(_object);
    }

    public bool ObjectRemove(IMapObject? _object)
    {
        if (_object == null)
            return false;
        Free(_object);
        footprints.Remove(_object);
        OnObjectRemove?.Invoke(_object);
        return true;
    }

    /// <summary>What a tap at a place in the world finds when it passes over the first things there.</summary>
    public IMapObject? GetObject(Vector3 _position, int _depth) => this[_position]?.GetObject(_position, _depth);

    public List<IMapObject> GetObjects(Vector3 _position, int _depth) => this[_position]?.GetObjects(_position, _depth, true) ?? [];

    Footprint FootprintOf(IMapObject thing)
    {
        if (!footprints.TryGetValue(thing, out var footprint))
            footprints.Add(thing, footprint = new(thing));
        return footprint;
    }

    void Free(IMapObject thing)
    {
        if (!footprints.TryGetValue(thing, out var footprint))
            return;
        foreach (var node in footprint.Nodes)
            if (node.Remove(thing))
                OnNodeRemove?.Invoke(node, thing);
        footprint.Nodes.Clear();
    }

    void SetNode(int x, int y, IMapObject thing, Footprint footprint, int priority, Func<Vector3, bool>? collisionCheck)
    {
        if (this[x, y] is not { } node)
            return;
        node.Add(thing, priority, collisionCheck);
        OnNodeAdd?.Invoke(node, thing);
        footprint.Nodes.Add(node);
    }

    static bool MayAdd(IMapObject thing) => CanAddObject.Execute(thing, ExGenericDelegates.FuncMode.All, true);

    int CountHiddenRows(Vector3 size)
    {
        var spare = new Vector2((1 - size.X) % 1, (1 - size.Z) % 1).Length();
        var rows = MathF.Ceiling((size.Y - 0.5f * spare * cameraXKoef) / heightPerCell);
        return (int)MathF.Min(rows, this.size.X + this.size.Y);
    }

    /// <summary>Enters an object on the cells behind it, row by row away from the camera.</summary>
    void PutHeight(IMapObject thing, Footprint footprint, int baseDepth, int rows, Point low, Point high)
    {
        var (stepX, stepZ) = (awayVector.X >= 0 ? 1 : -1, awayVector.Z >= 0 ? 1 : -1);
        var (edgeX, edgeZ) = (stepX > 0 ? high.X : low.X, stepZ > 0 ? high.Y : low.Y);
        for (var row = 1; row <= rows; row++)
        {
            // On its way from one cell to the next, the outline also touches those between.
            for (var x = low.X; x <= high.X + 1; x++)
                SetNode(x + row * stepX - (stepX > 0 ? 1 : 0), edgeZ + row * stepZ, thing, footprint, baseDepth + row, footprint.IsSeen);
            for (var y = low.Y; y <= high.Y + 1; y++)
                SetNode(edgeX + row * stepX, y + row * stepZ - (stepZ > 0 ? 1 : 0), thing, footprint, baseDepth + row, footprint.IsSeen);
        }
    }
}
