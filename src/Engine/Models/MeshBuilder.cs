using System.Runtime.InteropServices;

namespace Tervik.Engine.Models;

/// <summary>Puts coloured shapes together into one mesh.</summary>
sealed class MeshBuilder
{
    readonly List<Vector3> positions = [];
    readonly List<Vector3> normals = [];
    readonly List<Color> colors = [];
    readonly List<float> sways = [];
    readonly List<int> triangles = [];

    /// <summary>Adds a shape at its place, coloured from its lowest to its highest point.</summary>
    /// <param name="floor">Where the ground is. What sways does so the more the higher it is.</param>
    public void Add(Surface shape, Matrix4x4 place, Color low, Color high, float sway, float floor)
    {
        var first = positions.Count;
        Matrix4x4.Invert(place, out var inverse);
        var turnNormals = Matrix4x4.Transpose(inverse);
        var (bottom, top) = shape.Heights;
        var height = MathF.Max(top - bottom, 1e-6f);
        foreach (var position in CollectionsMarshal.AsSpan(shape.Positions))
        {
            var at = Vector3.Transform(position, place);
            positions.Add(at);
            sways.Add(MathF.Max(0, at.Y - floor) * sway);
            colors.Add(Color.Lerp(low, high, (position.Y - bottom) / height));
        }
        foreach (var normal in CollectionsMarshal.AsSpan(shape.Normals))
            normals.Add(Vector3.Normalize(Vector3.TransformNormal(normal, turnNormals)));

        var places = CollectionsMarshal.AsSpan(positions)[first..];
        var outside = CollectionsMarshal.AsSpan(normals)[first..];
        var corners = CollectionsMarshal.AsSpan(shape.Triangles);
        for (var i = 0; i < corners.Length; i += 3)
        {
            var (a, b, c) = (corners[i], corners[i + 1], corners[i + 2]);
            if (Vector3.Dot(Vector3.Cross(places[b] - places[a], places[c] - places[a]), outside[a] + outside[b] + outside[c]) < 0)
                (b, c) = (c, b);
            triangles.Add(first + a);
            triangles.Add(first + b);
            triangles.Add(first + c);
        }
    }

    public MeshData Build() => new([.. positions], [.. normals], [.. colors], [.. triangles], sways.Exists(sway => sway > 0) ? [.. sways] : null);
}
