namespace Tervik.Town.Scenery;

/// <summary>Keeps its object where the player looks.</summary>
public sealed class CameraSpaceParticles : Component
{
    protected override void OnLateFrame() => Transform.Position = GameCamera.PointCamera();
}
