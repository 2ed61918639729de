namespace Tervik.Engine.Drawing;

/// <summary>Triangles with pictures on them, such as patterns on the ground. They may be many; only a change costs time. To change an array, set it again.</summary>
public sealed class FlatMesh
{
    Vector3[] positions = [];
    Vector2[] uvs = [];
    Color[] colors = [];
    int[][] layers = [];
    (Bounds Bounds, int Version) measured;

    public Vector3[] Positions { get => positions; set => Set(ref positions, value); }

    /// <summary>The places in the texture; beyond 0 to 1 a texture that repeats begins anew. May be missing, and so may the colours.</summary>
    public Vector2[] UVs { get => uvs; set => Set(ref uvs, value); }
    public Color[] Colors { get => colors; set => Set(ref colors, value); }

    /// <summary>Three vertex numbers for each triangle, either way round. Each layer has its own texture and covers those before it.</summary>
    public int[][] Layers { get => layers; set => Set(ref layers, value); }

    /// <summary>Grows with every change.</summary>
    internal int Version { get; private set; } = 1;

    internal Bounds Bounds
    {
        get
        {
            if (measured.Version != Version)
                measured = (Bounds.Around(positions), Version);
            return measured.Bounds;
        }
    }

    void Set<T>(ref T field, T value) => (field, Version) = (value, Version + 1);
}
