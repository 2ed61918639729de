namespace Tervik.Town.Landscape;

/// <summary>Collects coloured faces and shows them as ground, in pieces of which only those in sight are drawn.</summary>
sealed class Patchwork(string name)
{
    /// <summary>How wide a piece is.</summary>
    const int Width = 12;

    readonly Dictionary<(int, int), Piece> pieces = [];

    /// <summary>Adds a flat face without dents. From outside its corners run clockwise.</summary>
    public void Add(ReadOnlySpan<Vector3> corners, Func<Vector3, Color> paint)
    {
        Span<Color> colors = stackalloc Color[corners.Length];
        for (var i = 0; i < corners.Length; i++)
            colors[i] = paint(corners[i]);
        Add(corners, colors);
    }

    /// <param name="softness">1 lets the sun see no edges.</param>
    public void Add(ReadOnlySpan<Vector3> corners, ReadOnlySpan<Color> colors, float softness = 0)
    {
        if (corners.Length < 3)
            return;
        var key = ((int)MathF.Floor(corners[0].X / Width), (int)MathF.Floor(corners[0].Z / Width));
        if (!pieces.TryGetValue(key, out var piece))
            pieces.Add(key, piece = new());
        piece.Add(corners, colors, softness);
    }

    /// <summary>Shows everything under an object.</summary>
    public void Show(Transform parent, bool isWater = false)
    {
        foreach (var piece in pieces.Values)
            new SceneObject(name, parent).Add<ModelRenderer>().Model = new(name, [new("", null, Vector3.Zero, piece.Build(isWater))]);
    }

    /// <summary>Also where some corners lie on one line or on each other.</summary>
    public static Vector3 FindNormal(ReadOnlySpan<Vector3> corners)
    {
        var sum = Vector3.Zero;
        for (var i = 2; i < corners.Length; i++)
            sum += Vector3.Cross(corners[i - 1] - corners[0], corners[i] - corners[0]);
        return sum.LengthSquared() > 0 ? Vector3.Normalize(sum) : Vector3.UnitY;
    }

    sealed class Piece
    {
        readonly List<Vector3> positions = [];
        readonly List<Vector3> normals = [];
        readonly List<Color> colors = [];
        readonly List<int> triangles = [];

        public void Add(ReadOnlySpan<Vector3> corners, ReadOnlySpan<Color> paints, float softness)
        {
            var first = positions.Count;
            var normal = Vector3.Normalize(Vector3.Lerp(FindNormal(corners), Vector3.UnitY, softness));
            foreach (var corner in corners)
            {
                positions.Add(corner);
                normals.Add(normal);
            }
            colors.AddRange(paints);
            for (var i = 2; i < corners.Length; i++)
                triangles.AddRange([first, first + i - 1, first + i]);
        }

        public MeshData Build(bool isWater) => new([.. positions], [.. normals], [.. colors], [.. triangles]) { IsWater = isWater };
    }
}
