namespace Tervik.Engine.Physics;

/// <summary>
/// Holds its object by the middle like a wheel on an axle: it spins about its z axis, driven by a motor or running out. Speeds are in degrees a second.
/// </summary>
public sealed class Hinge : Component
{
    /// <summary>The part of its speed that it loses each second, about.</summary>
    [Designer] public float Drag { get; set; } = 0.5f;

    /// <summary>How much faster the motor can make it in a second.</summary>
    [Designer] public float MotorPower { get; set; } = 2000;

    /// <summary>What the motor aims at; none while it is off.</summary>
    [Designer] public float? MotorSpeed { get; set; }

    public float Speed { get; set; }

    protected internal override void OnAnimate()
    {
        var most = MotorPower * Time.Delta;
        if (MotorSpeed is { } wanted)
            Speed += Math.Clamp(wanted - Speed, -most, most);
        else
            Speed /= 1 + Drag * Time.Delta;
        if (Speed != 0)
            Transform.LocalRotation *= Angles.ToRotation(new(0, 0, Speed * Time.Delta));
    }
}
