namespace Tervik.Engine.Fonts;

/// <summary>A letter's place in the atlas.</summary>
/// <param name="UV">In texture coordinates.</param>
/// <param name="Offset">In pixels from the pen on the line's upper edge to the picture's upper left corner, y down.</param>
/// <param name="Size">In pixels.</param>
readonly record struct Glyph(Rect UV, Vector2 Offset, Vector2 Size);
