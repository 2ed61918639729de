namespace Tervik.Engine.Models;

/// <summary>
/// Makes a mesh of far fewer triangles that looks the same from afar. Each of its shapes keeps its extent, so that nothing thin gets lost;
/// what lies between is brought together on a few places.
/// </summary>
static class MeshSimplifier
{
    /// <summary>Into how many parts the sides of a shape are cut: of small ones, and of those that make up the outline.</summary>
    const int Few = 2, More = 3;

    /// <summary>The share of the mesh's size from which a shape makes up its outline.</summary>
    const float Large = 0.55f;

    public static MeshData Simplify(MeshData mesh)
    {
        var shapes = FindShapes(mesh);
        var bounds = Measure(mesh, shapes);
        var size = mesh.Bounds.Size.Length();
        var (positions, normals, colors, sway) = (new List<Vector3>(), new List<Vector3>(), new List<Color>(), new List<float>());
        var known = new Dictionary<(int Shape, int Place, int Side), int>();
        var moved = new int[mesh.Positions.Length];
        for (var i = 0; i < moved.Length; i++)
        {
            var (low, high) = bounds[shapes[i]];
            var place = Place(mesh.Positions[i], low, high, Vector3.Distance(low, high) > Large * size ? More : Few);
            if (!known.TryGetValue((shapes[i], place, Side(mesh.Normals[i])), out moved[i]))
            {
                known.Add((shapes[i], place, Side(mesh.Normals[i])), moved[i] = positions.Count);
                positions.Add(mesh.Positions[i]);
                normals.Add(mesh.Normals[i]);
                colors.Add(mesh.Colors[i]);
                sway.Add(mesh.Sway?[i] ?? 0);
            }
        }
        return new([.. positions], [.. normals], [.. colors], [.. Triangles(mesh, moved, positions)], mesh.Sway == null ? null : [.. sway]);
    }

    static IEnumerable<int> Triangles(MeshData mesh, int[] moved, List<Vector3> positions)
    {
        for (var i = 0; i < mesh.Triangles.Length; i += 3)
        {
            var (a, b, c) = (moved[mesh.Triangles[i]], moved[mesh.Triangles[i + 1]], moved[mesh.Triangles[i + 2]]);
            if (Vector3.Cross(positions[b] - positions[a], positions[c] - positions[a]).LengthSquared() < 1e-12f)
                continue;
            yield return a;
            yield return b;
            yield return c;
        }
    }

    /// <summary>The number of the shape to which each vertex belongs: triangles that share vertices are one.</summary>
    static int[] FindShapes(MeshData mesh)
    {
        var shapes = new int[mesh.Positions.Length];
        for (var i = 0; i < shapes.Length; i++)
            shapes[i] = i;
        for (var i = 0; i < mesh.Triangles.Length; i += 3)
        {
            var first = Root(mesh.Triangles[i]);
            shapes[Root(mesh.Triangles[i + 1])] = first;
            shapes[Root(mesh.Triangles[i + 2])] = first;
        }
        for (var i = 0; i < shapes.Length; i++)
            shapes[i] = Root(i);
        return shapes;

        int Root(int vertex)
        {
            while (shapes[vertex] != vertex)
                vertex = shapes[vertex] = shapes[shapes[vertex]];
            return vertex;
        }
    }

    static (Vector3 Low, Vector3 High)[] Measure(MeshData mesh, int[] shapes)
    {
        var bounds = new (Vector3 Low, Vector3 High)[shapes.Length];
        Array.Fill(bounds, (new(float.MaxValue), new(float.MinValue)));
        for (var i = 0; i < shapes.Length; i++)
            bounds[shapes[i]] = (Vector3.Min(bounds[shapes[i]].Low, mesh.Positions[i]), Vector3.Max(bounds[shapes[i]].High, mesh.Positions[i]));
        return bounds;
    }

    static int Place(Vector3 position, Vector3 low, Vector3 high, int cuts)
    {
        var share = (position - low) / Vector3.Max(high - low, new(1e-6f)) * cuts;
        return ((int)MathF.Round(share.X) * 8 + (int)MathF.Round(share.Y)) * 8 + (int)MathF.Round(share.Z);
    }

    /// <summary>Where a surface looks, roughly, so that edges stay edges.</summary>
    static int Side(Vector3 normal) => ((int)MathF.Round(normal.X) * 3 + (int)MathF.Round(normal.Y)) * 3 + (int)MathF.Round(normal.Z);
}
