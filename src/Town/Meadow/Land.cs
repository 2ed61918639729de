namespace Tervik.Town.Meadow;

/// <summary>The ground: grass in two close greens, cell by cell, crossed by roads and with a beach all around.</summary>
public sealed class Land : Component
{
    const float Depth = 0.6f;

    /// <summary>Cells from the middle to the edge.</summary>
    [Designer] int reach = 18;

    /// <summary>Cells by their lower corner and size, in x and z.</summary>
    [Designer] List<Rect> roads = [];

    [Designer] Color[] grass = [Color.Parse("#9CCB5A"), Color.Parse("#95C553")];
    [Designer] Color[] road = [Color.Parse("#E2C79A"), Color.Parse("#DDC193")];
    [Designer] Color soil = Color.Parse("#8C5A38");

    readonly List<Vector3> positions = [];
    readonly List<Vector3> normals = [];
    readonly List<Color> colors = [];
    readonly List<int> triangles = [];

    protected override void OnWake()
    {
        for (var x = -reach; x < reach; x++)
            for (var z = -reach; z < reach; z++)
            {
                Add(new(x, 0, z), Vector3.UnitZ, Vector3.UnitX, (IsSand(x, z) ? road : grass)[x + z & 1]);
            }
        var (end, down) = (2 * reach * Vector3.One, -Depth * Vector3.UnitY);
        Add(new(reach, 0, -reach), end * Vector3.UnitZ, down, soil);
        Add(new(reach, 0, reach), -end * Vector3.UnitX, down, soil);
        var mesh = new MeshData([.. positions], [.. normals], [.. colors], [.. triangles]);
        SceneObject.Add<ModelRenderer>().Model = new("land", [new("", null, Vector3.Zero, mesh)]);
    }

    bool IsSand(int x, int z) =>
        x == -reach || x == reach - 1 || z == -reach || z == reach - 1 || roads.Exists(road => road.Contains(new Vector2(x + 0.5f, z + 0.5f)));

    /// <summary>Adds a rectangle that is seen from the side to which its edges turn clockwise.</summary>
    void Add(Vector3 corner, Vector3 along, Vector3 across, Color color)
    {
        var first = positions.Count;
        positions.AddRange([corner, corner + along, corner + along + across, corner + across]);
        normals.AddRange(Enumerable.Repeat(Vector3.Normalize(Vector3.Cross(along, across)), 4));
        colors.AddRange(Enumerable.Repeat(color, 4));
        triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
    }
}
