namespace Tervik.Engine.Drawing;

/// <summary>Flat coloured triangles with a picture on them, which light doesn't touch. They may change in every frame.</summary>
public sealed class FlatMesh
{
    public Vector3[] Positions { get; set; } = [];

    /// <summary>The places in the texture. May be missing, and so may the colours.</summary>
    public Vector2[] UVs { get; set; } = [];
    public Color[] Colors { get; set; } = [];

    /// <summary>Three vertex numbers for each triangle, either way round.</summary>
    public int[] Triangles { get; set; } = [];
}
