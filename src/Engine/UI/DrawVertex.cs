using System.Runtime.InteropServices;

namespace Tervik.Engine.UI;

/// <summary>A corner of a triangle as the graphics card takes it: 20 bytes.</summary>
/// <param name="Position">Pixels from the lower left corner of the window.</param>
/// <param name="UV">The place in the texture, (0, 0) is its first pixel in <see cref="Texture.Pixels"/>.</param>
/// <param name="Color">The bytes red, green, blue, alpha in memory order; not premultiplied.</param>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct DrawVertex(Vector2 Position, Vector2 UV, uint Color);
