/*
 * Passes the chosen zoom level to the camera as a gradual change, not an instant one.
 */
namespace Tervik.World.Cutscenes;

/// <summary>Zooms the camera.</summary>
[StageName("Camera/Zoom")]
public sealed class TutorialActionCameraZoom : TutorialActionAtOnce
{
    [Designer] public GameCamera.ZoomLevel Zoom { get; set; } = GameCamera.ZoomLevel.Normal;

    protected override void Act() => GameCamera.Instance.Zoom(Zoom, false);
}
