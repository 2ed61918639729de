namespace Tervik.SDK.Behaviours;

/// <summary>Turns its object about its own axes.</summary>
public sealed class Rotator3D : Component
{
    /// <summary>Degrees a second.</summary>
    [Designer] public Vector3 RotationSpeed { get; set; } = new(0, 0, 15);

    protected override void OnFrame() => Transform.LocalRotation *= Angles.ToRotation(RotationSpeed * Time.Delta);
}
