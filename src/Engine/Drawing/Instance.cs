using System.Runtime.InteropServices;

namespace Tervik.Engine.Drawing;

/// <summary>Where and how one copy of a mesh is drawn, laid out for the graphics card.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly struct Instance(in Matrix4x4 world, Color tint, Color glow)
{
    /// <summary>The world's x, y and z for a point (x, y, z, 1) of the mesh.</summary>
    public readonly Vector4 X = new(world.M11, world.M21, world.M31, world.M41);
    public readonly Vector4 Y = new(world.M12, world.M22, world.M32, world.M42);
    public readonly Vector4 Z = new(world.M13, world.M23, world.M33, world.M43);
    public readonly uint Tint = tint.ToBytes();
    public readonly uint Glow = glow.ToBytes();
}
