/*
 * Collects vertices and triangle indices, then reshapes them. Add returns the index that Triangle
 * and Quad take, so vertices come first. Stretched changes this surface itself, while Faceted
 * builds another with three unshared vertices per triangle.
 */
namespace Tervik.Engine.Models;

/// <summary>The bare triangles of one shape, standing at the origin. Which way round a triangle runs is settled later, by its normals.</summary>
sealed class Surface
{
    (float Lowest, float Highest)? heights;

    public List<Vector3> Positions { get; } = [];
    public List<Vector3> Normals { get; } = [];
    public List<int> Triangles { get; } = [];

    /// <summary>
    /// Worked out at the first reading and then kept, so read it once the shape is finished.
    /// </summary>
    public (float Lowest, float Highest) Heights =>
        heights ??= (Positions.Min(position => position.Y), Positions.Max(position => position.Y));

    public int Add(Vector3 position, Vector3 normal)
    {
        Positions.Add(position);
        Normals.Add(normal);
        return Positions.Count - 1;
    }

    public void Triangle(int a, int b, int c)
    {
        // Compares places, not indices: a quad whose c and d coincide keeps only a, b, c.
        if (Positions[a] == Positions[b] || Positions[b] == Positions[c] || Positions[c] == Positions[a])
            return;
        Triangles.Add(a);
        Triangles.Add(b);
        Triangles.Add(c);
    }

    public void Quad(int a, int b, int c, int d)
    {
        Triangle(a, b, c);
        Triangle(a, c, d);
    }

    public Surface Stretched(Vector3 scale)
    {
        // Dividing keeps normals upright on the stretched face: scale (2, 1, 1) turns (1, 1, 0)
        // into (0.5, 1, 0) before normalizing.
        for (var i = 0; i < Positions.Count; i++)
            (Positions[i], Normals[i]) = (Positions[i] * scale, Vector3.Normalize(Normals[i] / scale));
        return this;
    }

    /// <summary>The same shape with flat faces, like a cut stone.</summary>
    public Surface Faceted()
    {
        var cut = new Surface();
        for (var i = 0; i < Triangles.Count; i += 3)
        {
            var (a, b, c) = (Triangles[i], Triangles[i + 1], Triangles[i + 2]);
            var normal = Vector3.Normalize(Vector3.Cross(Positions[b] - Positions[a], Positions[c] - Positions[a]));
            // Corners may run either way round, so the old normals decide which side is out.
            if (Vector3.Dot(normal, Normals[a] + Normals[b] + Normals[c]) < 0)
                normal = -normal;
            cut.Triangle(cut.Add(Positions[a], normal), cut.Add(Positions[b], normal), cut.Add(Positions[c], normal));
        }
        return cut;
    }
}
