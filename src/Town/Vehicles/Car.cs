namespace Tervik.Town.Vehicles;

/// <summary>Comes into town, stops for a while, and leaves again.</summary>
public sealed class Car : RoadVehicle
{
    const float WheelRadius = 0.2f;

    /// <summary>The last one that set out. Roads cross, so only one drives at a time.</summary>
    static Car? driving;

    /// <summary>The shortest and the longest stop and absence, in seconds.</summary>
    [Designer] FloatPair stop = new(6, 14);
    [Designer] FloatPair absence = new(5, 40);

    Transform[] wheels = [];

    static Car() => Statics.OnReset(() => driving = null);

    protected override void OnStart()
    {
        wheels = [.. body.Transform.Children.Where(part => part.Name.StartsWith("wheel", StringComparison.Ordinal))];
        Run(SetOut(Summon, absence));
    }

    protected override void OnMove(Transform trans, Vector3 positionPrevious, Vector3 positionCurrent, Quaternion nodeRotation)
    {
        base.OnMove(trans, positionPrevious, positionCurrent, nodeRotation);
        var roll = Quaternion.CreateFromYawPitchRoll(0, Vector3.Distance(trans.Position, positionPrevious) / WheelRadius, 0);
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

    IEnumerator SetOut(Action trip, FloatPair rest)
    {
        yield return Wait.Seconds(rest.GetRandom());
        while (driving is { IsMoving: true })
            yield return null;
        driving = this;
        trip();
    }
}
