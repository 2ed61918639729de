namespace Tervik.Engine.Models;

/// <summary>How much of a mesh is drawn: all of it, all but its softened edges, or what can be told from afar.</summary>
enum Detail { Full, Plain, Rough }

/// <summary>
/// Makes a mesh of far fewer triangles that looks the same from afar. Each of its shapes keeps its extent, so that nothing thin gets lost;
/// what lies between is brought together on a few places.
/// </summary>
static class MeshSimplifier
{
    /// <summary>Into how many parts the sides of a shape are cut at most: of small ones, of those that make up the outline, and where only soft edges go.</summary>
    const int Few = 2, More = 3, Most = 7;

    /// <summary>The share of the mesh's size from which a shape makes up its outline.</summary>
    const float Large = 0.55f;

    /// <summary>No part gets smaller than that: in cells, and as a share of a rough mesh.</summary>
    const float Smallest = 0.12f, SmallestShare = 1 / 16f;

    public static MeshData Simplify(MeshData mesh, Detail detail)
    {
        var shapes = FindShapes(mesh);
        var (places, spots) = BringTogether(mesh, shapes, detail);
        var (positions, normals, colors, sway) = (new List<Vector3>(), new List<Vector3>(), new List<Color>(), new List<float>());
        var known = new Dictionary<(int Place, int Side), int>();
        var moved = new int[places.Length];
        for (var i = 0; i < moved.Length; i++)
            if (known.TryGetValue((places[i], Side(mesh.Normals[i])), out moved[i]))
                normals[moved[i]] += mesh.Normals[i];
            else
            {
                known.Add((places[i], Side(mesh.Normals[i])), moved[i] = positions.Count);
                positions.Add(spots[places[i]]);
                normals.Add(mesh.Normals[i]);
                colors.Add(mesh.Colors[i]);
                sway.Add(mesh.Sway?[i] ?? 0);
            }
        return new([.. positions], [.. normals.Select(Vector3.Normalize)], [.. colors], [.. Triangles(mesh, moved, positions)], mesh.Sway == null ? null : [.. sway]);
    }

    /// <summary>The number of the place to which each vertex goes, and where those places are.</summary>
    static (int[] Places, Vector3[] Spots) BringTogether(MeshData mesh, int[] shapes, Detail detail)
    {
        var bounds = Measure(mesh.Positions, shapes, shapes.Length);
        var size = mesh.Bounds.Size.Length();
        var smallest = detail == Detail.Plain ? Smallest : SmallestShare * size;
        var known = new Dictionary<(int Shape, int Place), int>();
        var (places, owners, sums) = (new int[shapes.Length], new List<int>(), new List<Vector4>());
        for (var i = 0; i < places.Length; i++)
        {
            var (low, high) = bounds[shapes[i]];
            var cuts = detail == Detail.Plain ? Most : Vector3.Distance(low, high) > Large * size ? More : Few;
            var key = (shapes[i], Place(mesh.Positions[i], low, high, Vector3.Clamp((high - low) / smallest, Vector3.One, new(cuts))));
            if (!known.TryGetValue(key, out places[i]))
            {
                known.Add(key, places[i] = sums.Count);
                owners.Add(shapes[i]);
                sums.Add(default);
            }
            sums[places[i]] += new Vector4(mesh.Positions[i], 1);
        }
        var spots = sums.ConvertAll(sum => new Vector3(sum.X, sum.Y, sum.Z) / sum.W).ToArray();
        // The middle of some vertices lies further in than they do.
        var shrunk = Measure(spots, [.. owners], shapes.Length);
        for (var i = 0; i < spots.Length; i++)
            spots[i] = Stretch(spots[i], shrunk[owners[i]], bounds[owners[i]]);
        return (places, spots);
    }

    static Vector3 Stretch(Vector3 spot, (Vector3 Low, Vector3 High) from, (Vector3 Low, Vector3 High) to) =>
        to.Low + (spot - from.Low) / Vector3.Max(from.High - from.Low, new(1e-6f)) * (to.High - to.Low);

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

    /// <summary>How far each shape reaches.</summary>
    static (Vector3 Low, Vector3 High)[] Measure(Vector3[] positions, int[] shapes, int count)
    {
        var bounds = new (Vector3 Low, Vector3 High)[count];
        Array.Fill(bounds, (new(float.MaxValue), new(float.MinValue)));
        for (var i = 0; i < positions.Length; i++)
            bounds[shapes[i]] = (Vector3.Min(bounds[shapes[i]].Low, positions[i]), Vector3.Max(bounds[shapes[i]].High, positions[i]));
        return bounds;
    }

    static int Place(Vector3 position, Vector3 low, Vector3 high, Vector3 cuts)
    {
        var share = (position - low) / Vector3.Max(high - low, new(1e-6f));
        return (Part(share.X, cuts.X) * 8 + Part(share.Y, cuts.Y)) * 8 + Part(share.Z, cuts.Z);

        static int Part(float share, float cuts) => (int)MathF.Round(share * MathF.Round(cuts));
    }

    /// <summary>Where a surface looks, roughly, so that edges stay edges.</summary>
    static int Side(Vector3 normal) => ((int)MathF.Round(normal.X) * 3 + (int)MathF.Round(normal.Y)) * 3 + (int)MathF.Round(normal.Z);
}
