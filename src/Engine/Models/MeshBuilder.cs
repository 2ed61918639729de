using System.Runtime.InteropServices;

namespace Tervik.Engine.Models;

/// <summary>Puts coloured shapes together into one mesh. It only notes them until it knows how many there are, so that the mesh is written once.</summary>
sealed class MeshBuilder
{
    readonly List<Piece> pieces = [];

    /// <summary>Adds a shape at its place, coloured from its lowest to its highest point.</summary>
    /// <param name="floor">Where the ground is. What sways does so the more the higher it is.</param>
    public void Add(Surface shape, Matrix4x4 place, Color low, Color high, float sway, float floor) => pieces.Add(new(shape, place, low, high, sway, floor));

    public MeshData Build()
    {
        var vertices = pieces.Sum(piece => piece.Shape.Positions.Count);
        var (positions, normals, colors) = (new Vector3[vertices], new Vector3[vertices], new Color[vertices]);
        var triangles = new int[pieces.Sum(piece => piece.Shape.Triangles.Count)];
        var sways = new float[pieces.Exists(piece => piece.Sway > 0) ? vertices : 0];
        var (vertex, corner) = (0, 0);
        foreach (var piece in pieces)
        {
            var here = vertex..(vertex += piece.Shape.Positions.Count);
            piece.WriteVertices(positions.AsSpan(here), normals.AsSpan(here), colors.AsSpan(here));
            if (sways.Length > 0)
                piece.WriteSways(positions.AsSpan(here), sways.AsSpan(here));
            var corners = triangles.AsSpan(corner, piece.Shape.Triangles.Count);
            piece.WriteTriangles(positions.AsSpan(here), normals.AsSpan(here), corners, here.Start.Value);
            corner += corners.Length;
        }
        return new(positions, normals, colors, triangles, Array.Exists(sways, sway => sway > 0) ? sways : null);
    }

    sealed record Piece(Surface Shape, Matrix4x4 Place, Color Low, Color High, float Sway, float Floor)
    {
        public void WriteVertices(Span<Vector3> positions, Span<Vector3> normals, Span<Color> colors)
        {
            Matrix4x4.Invert(Place, out var inverse);
            var turnNormals = Matrix4x4.Transpose(inverse);
            var (bottom, top) = Shape.Heights;
            var height = MathF.Max(top - bottom, 1e-6f);
            for (var i = 0; i < positions.Length; i++)
            {
                var position = Shape.Positions[i];
                positions[i] = Vector3.Transform(position, Place);
                normals[i] = Vector3.Normalize(Vector3.TransformNormal(Shape.Normals[i], turnNormals));
                colors[i] = Color.Lerp(Low, High, (position.Y - bottom) / height);
            }
        }

        public void WriteSways(ReadOnlySpan<Vector3> positions, Span<float> sways)
        {
            for (var i = 0; i < sways.Length; i++)
                sways[i] = MathF.Max(0, positions[i].Y - Floor) * Sway;
        }

        /// <summary>Turns each triangle so that it looks out of the surface.</summary>
        public void WriteTriangles(ReadOnlySpan<Vector3> positions, ReadOnlySpan<Vector3> normals, Span<int> triangles, int first)
        {
            var corners = CollectionsMarshal.AsSpan(Shape.Triangles);
            for (var i = 0; i < corners.Length; i += 3)
            {
                var (a, b, c) = (corners[i], corners[i + 1], corners[i + 2]);
                if (Vector3.Dot(Vector3.Cross(positions[b] - positions[a], positions[c] - positions[a]), normals[a] + normals[b] + normals[c]) < 0)
                    (b, c) = (c, b);
                (triangles[i], triangles[i + 1], triangles[i + 2]) = (first + a, first + b, first + c);
            }
        }
    }
}
