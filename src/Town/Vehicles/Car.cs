namespace Tervik.Town.Vehicles;

/// <summary>
/// Comes into town, stops for a while, and leaves again. It waits for people who cross the road. Where the road ends it grows and shrinks, as if it
/// came from afar.
/// </summary>
public sealed class Car : Vehicle
{
    const float WheelRadius = 0.2f;
    const float TurnSpeed = 8;

    /// <summary>How much of its speed it loses or gains in a second.</summary>
    const float Braking = 4;

    /// <summary>The road to keep free: to either side of its middle, and ahead of it.</summary>
    const float HalfWidth = 0.65f, Sight = 2.2f;

    /// <summary>The last one that set out. Roads cross, so only one drives at a time.</summary>
    static Car? driving;

    [Designer] SceneObject body = null!;

    /// <summary>The shortest and the longest stop and absence, in seconds.</summary>
    [Designer] FloatPair stop = new(6, 14);
    [Designer] FloatPair absence = new(5, 40);

    Transform[] wheels = [];
    float pace = 1;

    /// <summary>Where the road ends.</summary>
    Vector3 afar;

    static Car() => Statics.OnReset(() => driving = null);

    protected override float Pace => pace;

    protected override void OnStart()
    {
        wheels = [.. body.Transform.Children.Where(part => part.Name.StartsWith("wheel", StringComparison.Ordinal))];
        body.IsOn = false;
        Run(SetOut(Summon, absence));
    }

    protected override void OnFrame()
    {
        if (IsMoving)
            pace = Math.Clamp(pace + (IsRoadFree() ? Braking : -Braking) * Time.Delta, 0, 1);
    }

    protected override void OnPathBegin(PathData data)
    {
        afar = data.GetAtPos(IsGoingOut ? 1 : 0);
        if (!IsGoingOut)
            (Transform.Position, Transform.Rotation) = (afar, Ahead(data.Path[2] - data.Path[1]));
        Resize();
        body.IsOn = true;
    }

    protected override void OnMove(Transform trans, Vector3 positionPrevious, Vector3 positionCurrent, Quaternion nodeRotation)
    {
        Resize();
        var way = trans.Position - positionPrevious;
        if (way.LengthSquared() < 1e-6f)
            return;
        trans.Rotation = Quaternion.Slerp(trans.Rotation, Ahead(way), 1 - MathF.Exp(-TurnSpeed * Time.Delta));
        var roll = Quaternion.CreateFromYawPitchRoll(0, way.Length() / WheelRadius, 0);
        foreach (var wheel in wheels)
            wheel.LocalRotation *= roll;
    }

    protected override void OnReturn()
    {
        base.OnReturn();
        Run(SetOut(Send, stop));
    }

    protected override void OnAway()
    {
        body.IsOn = false;
        Run(SetOut(Summon, absence));
    }

    void Resize() => body.Transform.LocalScale = new(Math.Clamp(Vector3.Distance(Transform.Position, afar), 0.01f, 1));

    IEnumerator SetOut(Action trip, FloatPair rest)
    {
        yield return Wait.Seconds(rest.GetRandom());
        while (driving is { IsMoving: true })
            yield return null;
        driving = this;
        trip();
    }

    /// <summary>Whether nobody is on the road ahead or about to step on it.</summary>
    bool IsRoadFree()
    {
        foreach (var walker in TownUnit.Units)
            if (IsAhead(walker.Transform.Position) || IsAhead(walker.Transform.Position + walker.MoveVector))
                return false;
        return true;
    }

    bool IsAhead(Vector3 place) => Transform.ToLocal(place) is { Z: > 0 and < Sight, X: > -HalfWidth and < HalfWidth };

    static Quaternion Ahead(Vector3 way) => Quaternion.CreateFromYawPitchRoll(MathF.Atan2(way.X, way.Z), 0, 0);
}
