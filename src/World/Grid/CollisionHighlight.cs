namespace Tervik.SDK.World;

/// <summary>Shows under a dragged object which of its cells may take it.</summary>
public sealed class CollisionHighlight : Component
{
    /// <summary>Tiles on each side of the mesh, and corners of all of them.</summary>
    const int MaxSize = 10;
    const int Corners = 4 * MaxSize * MaxSize;

    /// <summary>The tile on the cell of the highest x and z. The footprint goes on from there to higher rows and columns.</summary>
    const int First = 2;

    /// <summary>Colours that nobody could tell apart.</summary>
    const float SameColor = 0.004f;

    // The texture has a tile for corners above on the left, a plain one on its right, and one for a single cell below.
    static readonly Vector2[] uvPattern00 = [new(0, 1), new(0.5f, 1), new(0, 0.5f), new(0.5f, 0.5f)];
    static readonly Vector2[] uvPattern13 = [new(0, 0.5f), new(0, 1), new(0.5f, 0.5f), new(0.5f, 1)];
    static readonly Vector2[] uvPattern14 = [new(0.5f, 1), new(0.5f, 0.5f), new(0, 1), new(0, 0.5f)];
    static readonly Vector2[] uvPattern15 = [new(0.5f, 0.5f), new(0, 0.5f), new(0.5f, 1), new(0, 1)];
    static readonly Vector2[] uvPattern01 = [new(0, 0.5f), new(0.5f, 0.5f), new(0, 0), new(0.5f, 0)];
    static readonly Vector2[] uvPattern05 = [new(0.5f, 1), new(1, 1), new(0.5f, 0.5f), new(1, 0.5f)];

    [Designer] Color normalColor = Color.Parse("#8BE04EB0");
    [Designer] Color collisionColor = Color.Parse("#F0604DC0");
    [Designer] float lerpColorSpeed = 2;

    readonly Color[] targetColors = new Color[Corners];
    MeshRenderer rnd = null!;

    protected override void OnWake()
    {
        rnd = GetOrAdd<MeshRenderer>();
        (rnd.IsEnabled, rnd.Mesh, rnd.Textures) = (false, new(), [GroundMarks.Tiles]);
        Map.OnGridInitialized += RebuildHighlightMesh;
        Map.OnDragCellProgress += ShowCollisions;
        Map.OnDragFinalize += HideCollisions;
    }

    protected override void OnFrame()
    {
        IsEnabled = MoveColors(rnd.Mesh!.Colors, MathF.Min(1, Time.Delta * lerpColorSpeed));
        rnd.IsEnabled = IsEnabled || Array.Exists(targetColors, color => color.A > 0);
    }

    protected override void OnDestroy()
    {
        Map.OnGridInitialized -= RebuildHighlightMesh;
        Map.OnDragCellProgress -= ShowCollisions;
        Map.OnDragFinalize -= HideCollisions;
    }

    void RebuildHighlightMesh(Vector3 center, int width, int depth)
    {
        var tiles = Enumerable.Range(0, MaxSize * MaxSize);
        rnd.Mesh = new()
        {
            Positions = [.. tiles.SelectMany(tile => CornersAt(tile % MaxSize, tile / MaxSize))],
            UVs = new Vector2[Corners],
            Colors = new Color[Corners],
            Layers = [[.. tiles.SelectMany(tile => new[] { 0, 2, 1, 2, 3, 1 }, (tile, corner) => 4 * tile + corner)]],
        };
        // Rows and columns lead from the object's highest x and z downwards.
        (Transform.LocalAngles, Transform.LocalScale) = (new(0, 90, 0), new(1, 1, -1));

        static Vector3[] CornersAt(int column, int row) =>
            [new(column - 0.5f, 0, row - 0.5f), new(column + 0.5f, 0, row - 0.5f), new(column - 0.5f, 0, row + 0.5f), new(column + 0.5f, 0, row + 0.5f)];
    }

    void ShowCollisions(IMapObject mapObject, IReadOnlyList<Node> nodes, bool isAllowed)
    {
        var box = Map.GetBoundingBox(mapObject);
        Transform.Position = (box.Max + new Vector3(First - 0.5f)).SetY(Transform.Position.Y);
        var size = mapObject.GetSize(true);
        var (width, depth) = ((int)size.X, (int)size.Z);
        if (nodes.Count != width * depth)
        {
            HideCollisions(null);
            return;
        }
        for (var tile = 0; tile < MaxSize * MaxSize; tile++)
        {
            var (x, z) = (tile / MaxSize - First, tile % MaxSize - First);
            var isCovered = x >= 0 && x < width && z >= 0 && z < depth;
            var color = !isCovered ? normalColor.WithAlpha(0)
                : Map.NodeIsAvailable(mapObject, nodes[x * depth + z]) ? normalColor
                : collisionColor;
            targetColors.AsSpan(4 * tile, 4).Fill(color);
            (isCovered ? PatternAt(x, z, width, depth) : uvPattern05).CopyTo(rnd.Mesh!.UVs, 4 * tile);
        }
        StartLerp();
    }

    void HideCollisions(IMapObject? mapObject)
    {
        Array.Clear(targetColors);
        StartLerp();
    }

    static Vector2[] PatternAt(int x, int z, int width, int depth) => (x == 0, x == width - 1, z == 0, z == depth - 1) switch
    {
        (true, true, true, true) => uvPattern01,
        (_, true, _, true) => uvPattern15,
        (true, _, true, _) => uvPattern00,
        (_, true, true, _) => uvPattern14,
        (true, _, _, true) => uvPattern13,
        _ => uvPattern05,
    };

    /// <summary>Colours that are on their way already simply change their aim.</summary>
    void StartLerp() => IsEnabled = rnd.IsEnabled = true;

    bool MoveColors(Color[] colors, float part)
    {
        var hasMoved = false;
        for (var i = 0; i < colors.Length; i++)
        {
            if (colors[i] == targetColors[i])
                continue;
            colors[i] = AreSame(colors[i], targetColors[i]) ? targetColors[i] : Color.Lerp(colors[i], targetColors[i], part);
            hasMoved = true;
        }
        rnd.Mesh!.MarkChanged();
        return hasMoved;
    }

    static bool AreSame(Color a, Color b) =>
        MathF.Abs(a.R - b.R) + MathF.Abs(a.G - b.G) + MathF.Abs(a.B - b.B) + MathF.Abs(a.A - b.A) < SameColor;
}
