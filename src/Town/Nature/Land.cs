/*
 * Builds the ground as one mesh when the map announces its grid: a flat square for each node, then
 * two upright walls of soil. Add gathers corners, normals, colours and indices in four lists,
 * which Lay turns into the mesh at the end.
 */
namespace Tervik.Town.Nature;

/// <summary>The ground of the map: grass in two close greens, cell by cell, crossed by its roads and with a beach all around.</summary>
public sealed class Land : Component
{
    const float Depth = 0.6f;

    [Designer] Color[] grass = [Color.Parse("#9CCB5A"), Color.Parse("#95C553")];
    [Designer] Color[] road = [Color.Parse("#E2C79A"), Color.Parse("#DDC193")];
    [Designer] Color soil = Color.Parse("#8C5A38");

    readonly List<Vector3> positions = [];
    readonly List<Vector3> normals = [];
    readonly List<Color> colors = [];
    readonly List<int> triangles = [];

    protected override void OnWake() => Map.OnGridInitialized += Lay;

    protected override void OnDestroy() => Map.OnGridInitialized -= Lay;

    void Lay(Vector3 center, int width, int depth)
    {
        var map = Map.Instance;
        var half = new Vector3(0.5f, 0, 0.5f);
        for (var i = 0; map[i] is { } node; i++)
        {
            var (x, z) = (node.Position.X, node.Position.Y);
            var isSand = node.Tags != Node.Tag.Normal || x == 0 || z == 0 || x == width - 1 || z == depth - 1;
            // A chessboard, since + binds before &: cell (2, 3) gives 5 & 1 = 1, the second shade.
            Add(node.WorldPosition - half, Vector3.UnitZ, Vector3.UnitX, (isSand ? road : grass)[x + z & 1]);
        }
        // The outer corner of the last cell, from which both walls hang; they face towards growing
        // x and z.
        var (near, down) = (map[width - 1, depth - 1]!.WorldPosition + half, -Depth * Vector3.UnitY);
        Add(near - depth * Vector3.UnitZ, depth * Vector3.UnitZ, down, soil);
        Add(near, -width * Vector3.UnitX, down, soil);
        var mesh = new MeshData([.. positions], [.. normals], [.. colors], [.. triangles]);
        SceneObject.Add<ModelRenderer>().Model = new("land", [new("", null, Vector3.Zero, mesh)]);
    }

    /// <summary>Adds a rectangle that is seen from the side to which its edges turn clockwise.</summary>
    void Add(Vector3 corner, Vector3 along, Vector3 across, Color color)
    {
        var first = positions.Count;
        // Corners aren't shared between rectangles, which keeps colours from running from one cell
        // into the next.
        positions.AddRange([corner, corner + along, corner + along + across, corner + across]);
        // Z × X gives Y, so the cells face up; swapping along and across would turn a face over.
        normals.AddRange(Enumerable.Repeat(Vector3.Normalize(Vector3.Cross(along, across)), 4));
        colors.AddRange(Enumerable.Repeat(color, 4));
        triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
    }
}
