namespace Tervik.Engine.Drawing;

/// <summary>Triangles that are drawn with one call.</summary>
/// <param name="Clip">Nothing shows outside this rectangle of pixels; null for the whole window.</param>
/// <param name="FirstVertex">Where the batch's vertices begin. Its indices count from here, so 16 bits are enough for them.</param>
public readonly record struct DrawBatch(
    Texture Texture, Material Material, Rect? Clip, int FirstVertex, int VertexCount, int FirstIndex, int IndexCount);
