namespace Tervik.Engine.Drawing;

/// <summary>Triangles with pictures on them, such as patterns on the ground. They may be many; only a change costs time.</summary>
public sealed class FlatMesh
{
    (Bounds Bounds, int Version) measured;

    /// <summary>Call <see cref="MarkChanged"/> after writing to a mesh that was shown, here or below.</summary>
    public Vector3[] Positions { get; set; } = [];

    /// <summary>The places in the texture; beyond 0 to 1 a texture that repeats begins anew. May be missing, and so may the colours.</summary>
    public Vector2[] UVs { get; set; } = [];
    public Color[] Colors { get; set; } = [];

    /// <summary>Three vertex numbers for each triangle, either way round. Each layer has its own texture and covers those before it.</summary>
    public int[][] Layers { get; set; } = [];

    internal int Version { get; private set; } = 1;

    internal Bounds Bounds
    {
        get
        {
            if (measured.Version != Version)
                measured = (Bounds.Around(Positions), Version);
            return measured.Bounds;
        }
    }

    public void MarkChanged() => Version++;
}
