namespace Tervik.Engine.Geometry;

/// <summary>A smooth line through points. Where the last point is the first one again, it runs smoothly around.</summary>
public sealed class Spline
{
    readonly Vector3[] controls;

    /// <param name="points">Two or more.</param>
    public Spline(IReadOnlyList<Vector3> points)
    {
        var isClosed = points.Count > 2 && points[0] == points[^1];
        var before = isClosed ? points[^2] : 2 * points[0] - points[1];
        var after = isClosed ? points[1] : 2 * points[^1] - points[^2];
        controls = [before, .. points, after];
    }

    Spline(Vector3[] controls) => this.controls = controls;

    /// <summary>The points, with one more at either end that only gives the direction there.</summary>
    public IReadOnlyList<Vector3> Controls => controls;

    public static Spline FromControls(IEnumerable<Vector3> controls) => new([.. controls]);

    /// <summary>The place after a part of the way, 0 to 1, of which every stretch between two points takes an equal share.</summary>
    public Vector3 At(float part)
    {
        var stretches = controls.Length - 3;
        var along = Math.Clamp(part, 0, 1) * stretches;
        var index = Math.Min((int)along, stretches - 1);
        var t = along - index;
        var (a, b, c, d) = (controls[index], controls[index + 1], controls[index + 2], controls[index + 3]);
        return 0.5f * (2 * b + t * (c - a) + t * t * (2 * a - 5 * b + 4 * c - d) + t * t * t * (3 * b - a - 3 * c + d));
    }
}
