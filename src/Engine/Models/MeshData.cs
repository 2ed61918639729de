namespace Tervik.Engine.Models;

/// <summary>
/// Coloured triangles in the world's left-handed space. <c>Cross(b - a, c - a)</c> of a triangle's corners points out of the surface.
/// </summary>
public sealed class MeshData(Vector3[] positions, Vector3[] normals, Color[] colors, int[] triangles, float[]? sway = null)
{
    /// <summary>Of fewer triangles nobody needs to leave out any.</summary>
    const int Small = 24;

    readonly MeshData?[] simpler = new MeshData?[2];
    MeshData? mirrored;

    public Vector3[] Positions { get; } = positions;
    public Vector3[] Normals { get; } = normals;
    public Color[] Colors { get; } = colors;

    /// <summary>How far each vertex gives way to the wind, as a share of the wind's strength. None of a thing that stands firm.</summary>
    public float[]? Sway { get; } = sway;

    /// <summary>Three vertex numbers for each triangle.</summary>
    public int[] Triangles { get; } = triangles;

    /// <summary>Whether it is a sea, which moves. Its alpha tells how near the shore is.</summary>
    public bool IsWater { get; init; }

    /// <summary>Whether nothing of it rises above the place where it lies.</summary>
    internal bool IsFlat => Bounds.Max.Y <= 0;

    public int TriangleCount => Triangles.Length / 3;

    public Bounds Bounds { get; } = Bounds.Around(positions);

    public float Radius => Bounds.Size.Length() / 2;

    /// <summary>The part of a ray's direction after which it meets a triangle, or null when it meets none.</summary>
    public float? Hit(Ray ray)
    {
        if (ray.Hit(Bounds) == null)
            return null;
        float? nearest = null;
        for (var i = 0; i < Triangles.Length; i += 3)
        {
            var corner = Positions[Triangles[i]];
            var (a, b) = (Positions[Triangles[i + 1]] - corner, Positions[Triangles[i + 2]] - corner);
            var across = Vector3.Cross(ray.Direction, b);
            var area = Vector3.Dot(a, across);
            if (area == 0)
                continue;
            var way = ray.Origin - corner;
            var alongA = Vector3.Dot(way, across) / area;
            var up = Vector3.Cross(way, a);
            var alongB = Vector3.Dot(ray.Direction, up) / area;
            var distance = Vector3.Dot(b, up) / area;
            if (alongA >= 0 && alongB >= 0 && alongA + alongB <= 1 && distance >= 0 && !(distance >= nearest))
                nearest = distance;
        }
        return nearest;
    }

    /// <summary>What shows instead of it where so much can be told; null until somebody asks for it with <see cref="Simplify"/>.</summary>
    internal MeshData? As(Detail detail) => detail == Detail.Full ? this : simpler[(int)detail - 1];

    internal MeshData Simplify(Detail detail) => simpler[(int)detail - 1] = TriangleCount < Small || IsFlat ? this : MeshSimplifier.Simplify(this, detail);

    /// <summary>The same with every triangle turned round, for copies that are scaled to their mirror image.</summary>
    internal MeshData Mirrored => mirrored ??= new(Positions, Normals, Colors, [.. Triangles.Reverse()], Sway) { mirrored = this };
}
