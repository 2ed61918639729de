namespace Tervik.Engine.Geometry;

/// <summary>Rotations as designers write them: degrees about x, y and z, turned about z first, then x, then y.</summary>
public static class Angles
{
    const float Degree = MathF.PI / 180;

    public static Quaternion ToRotation(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * Degree, degrees.X * Degree, degrees.Z * Degree);

    /// <summary>The same turn seen in mirrors: one across each axis on which the scale is negative.</summary>
    public static Quaternion Mirror(Quaternion rotation, Vector3 scale)
    {
        if (scale is { X: >= 0, Y: >= 0, Z: >= 0 })
            return rotation;
        var (x, y, z) = (MathF.CopySign(1, scale.X), MathF.CopySign(1, scale.Y), MathF.CopySign(1, scale.Z));
        return new(rotation.X * y * z, rotation.Y * x * z, rotation.Z * x * y, rotation.W);
    }

    public static Vector3 Of(Quaternion rotation)
    {
        var m = Matrix4x4.CreateFromQuaternion(rotation);
        var pitch = MathF.Asin(Math.Clamp(-m.M32, -1, 1));
        var isSteep = MathF.Abs(m.M32) > 0.99999f;
        var yaw = isSteep ? MathF.Atan2(-m.M13, m.M11) : MathF.Atan2(m.M31, m.M33);
        var roll = isSteep ? 0 : MathF.Atan2(m.M12, m.M22);
        return new Vector3(pitch, yaw, roll) / Degree;
    }
}
