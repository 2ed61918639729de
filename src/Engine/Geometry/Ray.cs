namespace Tervik.Engine.Geometry;

/// <summary>A half-line from a point in a direction of length 1.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>How far from a point the line of the ray passes.</summary>
    public float DistanceTo(Vector3 point) => Vector3.Cross(point - Origin, Direction).Length();

    /// <summary>The distance at which the ray enters the box (0 from inside), or null when it misses.</summary>
    public float? Hit(Bounds box)
    {
        var near = 0f;
        var far = float.PositiveInfinity;
        for (var axis = 0; axis < 3; axis++)
        {
            if (Direction[axis] == 0)
            {
                if (Origin[axis] < box.Min[axis] || Origin[axis] > box.Max[axis])
                    return null;
                continue;
            }
            var a = (box.Min[axis] - Origin[axis]) / Direction[axis];
            var b = (box.Max[axis] - Origin[axis]) / Direction[axis];
            near = MathF.Max(near, MathF.Min(a, b));
            far = MathF.Min(far, MathF.Max(a, b));
        }
        return near <= far ? near : null;
    }

    /// <summary>Where the ray meets the horizontal plane at this height, or null when it never does.</summary>
    public Vector3? HitGround(float height = 0)
    {
        var distance = (height - Origin.Y) / Direction.Y;
        return float.IsFinite(distance) && distance >= 0 ? At(distance) : null;
    }
}
