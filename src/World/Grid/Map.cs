namespace Tervik.SDK.World;

/// <summary>The ground of the town: a grid of square cells, a unit wide, that knows what stands where.</summary>
public sealed partial class Map : Component, ISceneChecked
{
    const float FarAway = 1e6f;

    /// <summary>From the map's place to the middle of what it covers.</summary>
    static readonly Vector3 halfGrid = new(0.5f, 0, 0.5f);

    /// <summary>The way over the ground that leads away from the camera.</summary>
    static Vector3 awayVector;

    /// <summary>How many cells along x and z.</summary>
    [Designer] Point size = new(50, 50);

    [Designer] List<Region> regions = [];

    Node[] mapGrid = [];
    Bounds sceneBounds;
    float cameraXKoef;

    /// <summary>How high a thing must be to hide one cell behind it from the camera.</summary>
    float heightPerCell;

    static Map() => Statics.OnReset(() =>
    {
        (Instance, IsInitialized, awayVector) = (null!, false, default);
        (OnGridInitialized, CanAddObject, OnObjectAdd, OnObjectRemove, OnNodeAdd, OnNodeRemove) = (null, null, null, null, null, null);
        isNodeAvailableDelegateList.Clear();
        ResetTaps();
        ResetDrag();
    });

    /// <summary>The town's map; null outside of it.</summary>
    public static Map Instance { get; private set; } = null!;

    public static bool IsInitialized { get; private set; }

    /// <summary>The grid is ready: its middle, and how many cells it has along x and z.</summary>
    public static event Action<Vector3, int, int>? OnGridInitialized;

    public Point Size => size;
    public Vector3 Center => Transform.Position + halfGrid;
    public IReadOnlyList<Region> Regions => regions;

    public Node? this[int _index] => ExList.Get(mapGrid, _index);
    public Node? this[Point _position] => IsInBounds(_position, size) ? mapGrid[Map2Index(_position)] : null;
    public Node? this[int _x, int _y] => this[new Point(_x, _y)];

    IEnumerable<string> ISceneChecked.FindMistakes(SceneObject scene)
    {
        if (Math.Min(size.X, size.Y) < 1)
            yield return "a map needs a \"size\" of at least 1 by 1";
        if (scene.GetAllInChildren<Map>(withInactive: true).Count > 1)
            yield return "a scene can have only one map";
    }

    /// <summary>The cell under a place in the world.</summary>
    public Node? this[Vector3 _worldPosition] => this[World2Map(_worldPosition)];

    public static bool IsInBounds(Point _position, Point _size) =>
        _position.X >= 0 && _position.X < _size.X && _position.Y >= 0 && _position.Y < _size.Y;

    public Point World2Map(Vector3 _position)
    {
        // Far away all cells are as good as one, and a saved place may be anything.
        var place = Vector3.Clamp(_position - sceneBounds.Min, new(-FarAway), new(FarAway));
        return new((int)MathF.Round(place.X), (int)MathF.Round(place.Z));
    }

    /// <summary>The middle of a cell.</summary>
    public Vector3 Map2World(Point _position) => Map2World(new Vector2(_position.X, _position.Y));

    public Vector3 Map2World(Vector2 _position) => sceneBounds.Min.SetY(0) + new Vector3(_position.X, 0, _position.Y);

    public Point Index2Map(int _index) => new(_index % size.X, _index / size.X);

    public int Map2Index(Point _position) => _position.X + _position.Y * size.X;

    /// <summary>The cells that a box touches. One that ends on a border doesn't reach into the next cell.</summary>
    public IEnumerable<Node> GetNodesInArea(Bounds _box)
    {
        var nodes = new List<Node>();
        GetNodesInArea(_box, nodes);
        return nodes;
    }

    /// <param name="_rect">In cells; y stands for z.</param>
    public IEnumerable<Node> GetNodesInArea(Rect _rect)
    {
        var nodes = new List<Node>();
        AddNodes(new((int)_rect.X, (int)_rect.Y), new((int)_rect.Max.X - 1, (int)_rect.Max.Y - 1), nodes);
        return nodes;
    }

    /// <summary>The cells in a ring around a box. Each corner comes twice.</summary>
    public IEnumerable<Node> GetNodesAroundArea(Bounds _box)
    {
        var (min, max) = (size, new Point(0, 0));
        foreach (var node in GetNodesInArea(_box))
        {
            min = new(Math.Min(min.X, node.Position.X), Math.Min(min.Y, node.Position.Y));
            max = new(Math.Max(max.X, node.Position.X), Math.Max(max.Y, node.Position.Y));
        }
        if (min.X > max.X)
            yield break;
        var (at, across) = (min - new Point(1, 1), max - min + new Point(2, 2));
        foreach (var (step, length) in new[] { (new Point(1, 0), across.X), (new(0, 1), across.Y), (new(-1, 0), across.X), (new(0, -1), across.Y) })
            for (var i = 0; i <= length; i++)
            {
                if (this[at] is { } node)
                    yield return node;
                if (i < length)
                    at += step;
            }
    }

    protected override void OnWake()
    {
        Instance = this;
        Player.OnBeforeLoad += Reset;
        ListenToCamera();
        dragUnlockCondition?.Init();
    }

    protected override void OnStart() => GridInit();

    protected override void OnDestroy()
    {
        Player.OnBeforeLoad -= Reset;
        IgnoreCamera();
        dragUnlockCondition?.Unsubscribe();
        if (Instance == this)
            Instance = null!;
    }

    void GridInit()
    {
        CalculateSceneBounds();
        GridClear();
        var view = (GameCamera.Instance.OrNull()?.Transform ?? Camera.Main?.Transform)?.Rotation ?? Quaternion.Identity;
        cameraXKoef = MathF.Tan(Angles.Of(view).X * MathF.PI / 180);
        heightPerCell = MathF.Abs(cameraXKoef * 1.4142135f);
        awayVector = Vector3.Normalize(Vector3.Transform(Vector3.UnitZ, view).SetY(0));
        RegionsBake();
        IsInitialized = true;
        OnGridInitialized?.Invoke(sceneBounds.Center, size.X, size.Y);
    }

    void CalculateSceneBounds() => sceneBounds = new(Center, new(size.X, 2, size.Y));

    void GridClear()
    {
        mapGrid = new Node[size.X * size.Y];
        for (var i = 0; i < mapGrid.Length; i++)
            mapGrid[i] = new(Index2Map(i));
    }

    /// <summary>The first region of the list is painted over all others.</summary>
    void RegionsBake()
    {
        for (var i = regions.Count - 1; i >= 0; i--)
            foreach (var node in GetNodesInArea(regions[i].Rect))
                node.Tags = Node.TagsMerge(node.Tags, regions[i].Tags);
    }

    /// <summary>What was begun in one town is no business of the next.</summary>
    void Reset(Player _player, bool _isFirstLoad)
    {
        if (_player.IsCurrent() && _isFirstLoad)
            return;
        DragCancel(true);
        DeselectCurrentMapObject(false);
    }

    /// <summary>Fills a list with the same cells as <see cref="GetNodesInArea(Bounds)"/>, which leaves no garbage.</summary>
    void GetNodesInArea(Bounds box, List<Node> nodes)
    {
        nodes.Clear();
        var reach = box.Size * (0.5f * 0.995f);
        AddNodes(World2Map(box.Center - reach), World2Map(box.Center + reach), nodes);
    }

    void AddNodes(Point low, Point high, List<Node> nodes)
    {
        (low, high) = (new(Math.Max(low.X, 0), Math.Max(low.Y, 0)), new(Math.Min(high.X, size.X - 1), Math.Min(high.Y, size.Y - 1)));
        for (var x = high.X; x >= low.X; x--)
            for (var y = high.Y; y >= low.Y; y--)
                nodes.Add(mapGrid[x + y * size.X]);
    }
}
