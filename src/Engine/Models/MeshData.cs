namespace Tervik.Engine.Models;

/// <summary>
/// Coloured triangles in the world's left-handed space. <c>Cross(b - a, c - a)</c> of a triangle's corners points out of the surface.
/// </summary>
public sealed class MeshData(Vector3[] positions, Vector3[] normals, Color[] colors, int[] triangles)
{
    public Vector3[] Positions { get; } = positions;
    public Vector3[] Normals { get; } = normals;
    public Color[] Colors { get; } = colors;

    /// <summary>Three vertex numbers for each triangle.</summary>
    public int[] Triangles { get; } = triangles;

    public int TriangleCount => Triangles.Length / 3;

    public Bounds Bounds { get; } = positions.Length == 0
        ? default
        : Bounds.FromMinMax(positions.Aggregate(Vector3.Min), positions.Aggregate(Vector3.Max));
}
