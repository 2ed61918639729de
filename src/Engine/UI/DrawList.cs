namespace Tervik.Engine.UI;

/// <summary>
/// Everything that the canvases show, ready for the graphics card: the renderer calls <see cref="Refresh"/> once a frame, uploads what it finds
/// if <see cref="Version"/> grew, and draws the batches in order, above the world.
/// </summary>
public static class DrawList
{
    static readonly List<DrawBatch> batches = [];

    public static ReadOnlySpan<DrawVertex> Vertices => [];

    /// <summary>Three for each triangle, either way round, counted from their batch's first vertex.</summary>
    public static ReadOnlySpan<ushort> Indices => [];

    public static IReadOnlyList<DrawBatch> Batches => batches;

    /// <summary>Grows when vertices, indices or batches changed.</summary>
    public static int Version { get; private set; }

    /// <summary>Brings the list up to date with the canvases.</summary>
    public static void Refresh() { }
}
