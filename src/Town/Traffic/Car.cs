/*
 * Drives a car through an endless round of timers and path callbacks. It starts hidden and is
 * summoned after a random absence; OnPathBegin shows it, OnReturn sends it off after a random
 * stop, and OnAway hides it and sets the next summons. While it moves, OnMove turns the car and
 * rolls its wheels.
 */
namespace Tervik.Town.Traffic;

/// <summary>Comes into town, stops for a while, and leaves again. Where the road ends it is out of sight.</summary>
public sealed class Car : Vehicle
{
    const float WheelRadius = 0.2f;
    const float TurnSpeed = 8;

    [Designer] SceneObject body = null!;

    /// <summary>The shortest and the longest stop and absence, in seconds.</summary>
    [Designer] FloatPair stop = new(6, 14);
    [Designer] FloatPair absence = new(5, 40);

    Transform[] wheels = [];

    protected override void OnStart()
    {
        wheels = [.. body.Transform.Children.Where(part => part.Name.StartsWith("wheel", StringComparison.Ordinal))];
        body.IsOn = false;
        this.CallTimeout(Summon, absence.GetRandom());
    }

    protected override void OnPathBegin(PathData data)
    {
        // Faces an arriving car along its road at once, rather than letting it swing round in
        // view. The path needs at least three points.
        if (!IsGoingOut)
            Transform.Rotation = Ahead(data.Path[2] - data.Path[1]);
        body.IsOn = true;
    }

    protected override void OnMove(Transform trans, Vector3 positionPrevious, Vector3 positionCurrent, Quaternion nodeRotation)
    {
        var way = trans.Position - positionPrevious;
        // A step under a thousandth of a unit gives no reliable direction, so the car keeps its
        // heading.
        if (way.LengthSquared() < 1e-6f)
            return;
        // The exponential makes turning independent of the frame rate: 0.1 seconds covers about
        // 55% of the remaining angle, in one frame or several.
        trans.Rotation = Quaternion.Slerp(trans.Rotation, Ahead(way), 1 - MathF.Exp(-TurnSpeed * Time.Delta));
        // Distance over radius is the angle in radians: 0.1 units turn a wheel by 0.5.
        var roll = Quaternion.CreateFromYawPitchRoll(0, way.Length() / WheelRadius, 0);
        foreach (var wheel in wheels)
            wheel.LocalRotation *= roll;
    }

    protected override void OnReturn()
    {
        base.OnReturn();
        this.CallTimeout(Send, stop.GetRandom());
    }

    protected override void OnAway()
    {
        body.IsOn = false;
        this.CallTimeout(Summon, absence.GetRandom());
    }

    /// <summary>
    /// Only the heading counts, slopes are ignored: +Z gives 0 and +X a quarter turn.
    /// </summary>
    static Quaternion Ahead(Vector3 way) => Quaternion.CreateFromYawPitchRoll(MathF.Atan2(way.X, way.Z), 0, 0);
}
