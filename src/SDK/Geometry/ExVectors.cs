namespace Tervik.SDK.Geometry;

/// <summary>Small chores with places and sizes, axis by axis.</summary>
public static class ExVectors
{
    public static Vector3 Abs(this Vector3 v) => Vector3.Abs(v);

    /// <summary>1 or -1 for each axis, never 0.</summary>
    public static Vector3 Sign(this Vector3 v) => new(v.X >= 0 ? 1 : -1, v.Y >= 0 ? 1 : -1, v.Z >= 0 ? 1 : -1);

    public static Vector3 Floor(this Vector3 v) => new(MathF.Floor(v.X), MathF.Floor(v.Y), MathF.Floor(v.Z));
    public static Vector3 Ceil(this Vector3 v) => new(MathF.Ceiling(v.X), MathF.Ceiling(v.Y), MathF.Ceiling(v.Z));
    public static Vector3 CeilXZ(this Vector3 v) => new(MathF.Ceiling(v.X), v.Y, MathF.Ceiling(v.Z));

    /// <summary>To whole numbers, halves to the even one.</summary>
    public static Vector3 Round(this Vector3 v) => new(MathF.Round(v.X), MathF.Round(v.Y), MathF.Round(v.Z));

    public static Vector3 SetX(this Vector3 v, float value) => v with { X = value };
    public static Vector3 SetY(this Vector3 v, float value) => v with { Y = value };
    public static Vector3 SetZ(this Vector3 v, float value) => v with { Z = value };

    public static Vector2 xz(this Vector3 v) => new(v.X, v.Z);

    public static Vector3 FlipXZ(this Vector3 v, bool doFlip = true) => doFlip ? new(v.Z, v.Y, v.X) : v;

    public static Vector3 RandomXYZ(this Vector3 v, float leftMult, float rightMult) =>
        new(Random(v.X, leftMult, rightMult), Random(v.Y, leftMult, rightMult), Random(v.Z, leftMult, rightMult));

    public static Vector3 RandomXZ(this Vector3 v, float leftMult, float rightMult) => RandomXZ(v.xz(), leftMult, rightMult);

    /// <summary>A place on the ground: the second number goes along z.</summary>
    public static Vector3 RandomXZ(this Vector2 v, float leftMult, float rightMult) =>
        new(Random(v.X, leftMult, rightMult), 0, Random(v.Y, leftMult, rightMult));

    public static Vector2 RandomXY(this Vector2 v, float leftMult, float rightMult) =>
        new(Random(v.X, leftMult, rightMult), Random(v.Y, leftMult, rightMult));

    /// <summary>Puts what takes an odd number of cells on the middle of a cell, and an even number on the corner between cells.</summary>
    public static Vector3 Snap(this Vector3 position, Vector3 size, bool x, bool y, bool z) =>
        new(
            x ? Snap(position.X, size.X) : position.X,
            y ? Snap(position.Y, size.Y) : position.Y,
            z ? Snap(position.Z, size.Z) : position.Z);

    /// <summary>The place after a part of the way (0 to 1) along the points; every stretch between two takes an equal share.</summary>
    public static Vector3 Lerp(this IReadOnlyList<Vector3> points, float position)
    {
        var along = Math.Clamp(position, 0, 1) * (points.Count - 1);
        var index = (int)along;
        return Vector3.Lerp(points[index], points[Math.Min(index + 1, points.Count - 1)], along - index);
    }

    public static JsonObject Serialize(this Vector3 v) => new() { ["x"] = v.X, ["y"] = v.Y, ["z"] = v.Z };

    /// <summary>For things that stand on the ground.</summary>
    public static JsonObject SerializeXZ(this Vector3 v) => new() { ["x"] = v.X, ["z"] = v.Z };

    public static Vector3 DeserializeAsVector3(this JsonObject? obj) => new(obj.Get("x", 0f), obj.Get("y", 0f), obj.Get("z", 0f));

    static float Random(float value, float leftMult, float rightMult) => Chance.Range(value * leftMult, value * rightMult);

    static float Snap(float value, float size) =>
        MathF.Ceiling(size) % 2 == 0 ? MathF.Round(value) : MathF.Floor(value) + 0.5f;
}
