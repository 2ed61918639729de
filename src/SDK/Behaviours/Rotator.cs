namespace Tervik.SDK.Behaviours;

/// <summary>Turns its object about its z axis.</summary>
public sealed class Rotator : Component
{
    /// <summary>Degrees a second.</summary>
    [Designer] public float RotationSpeed { get; set; } = 15;

    protected override void OnFrame() => Transform.LocalRotation *= Angles.ToRotation(new(0, 0, RotationSpeed * Time.Delta));
}
