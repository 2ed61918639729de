using System.Runtime.InteropServices;

namespace Tervik.Engine.Drawing;

/// <summary>A corner of something flat in the world, laid out for the graphics card.</summary>
/// <param name="Color">The bytes red, green, blue, alpha in memory order; not premultiplied.</param>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct FlatVertex(Vector3 Position, Vector2 UV, uint Color);
