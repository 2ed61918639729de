namespace Tervik.Engine.Models;

/// <summary>Puts coloured shapes together into one mesh.</summary>
sealed class MeshBuilder
{
    readonly List<Vector3> positions = [];
    readonly List<Vector3> normals = [];
    readonly List<Color> colors = [];
    readonly List<int> triangles = [];

    /// <summary>Adds a shape at its place, coloured from its lowest to its highest point.</summary>
    public void Add(Surface shape, Matrix4x4 place, Color low, Color high)
    {
        var first = positions.Count;
        Matrix4x4.Invert(place, out var inverse);
        var turnNormals = Matrix4x4.Transpose(inverse);
        var (bottom, top) = shape.Heights;
        var height = MathF.Max(top - bottom, 1e-6f);
        for (var i = 0; i < shape.Positions.Count; i++)
        {
            var position = shape.Positions[i];
            positions.Add(Vector3.Transform(position, place));
            normals.Add(Vector3.Normalize(Vector3.TransformNormal(shape.Normals[i], turnNormals)));
            colors.Add(Color.Lerp(low, high, (position.Y - bottom) / height));
        }
        for (var i = 0; i < shape.Triangles.Count; i += 3)
            AddTriangle(first + shape.Triangles[i], first + shape.Triangles[i + 1], first + shape.Triangles[i + 2]);
    }

    public MeshData Build(Vector3 pivot) =>
        new([.. positions.Select(position => position - pivot)], [.. normals], [.. colors], [.. triangles]);

    void AddTriangle(int a, int b, int c)
    {
        var outside = Vector3.Cross(positions[b] - positions[a], positions[c] - positions[a]);
        var turned = Vector3.Dot(outside, normals[a] + normals[b] + normals[c]) < 0;
        triangles.AddRange(turned ? [a, c, b] : [a, b, c]);
    }
}
