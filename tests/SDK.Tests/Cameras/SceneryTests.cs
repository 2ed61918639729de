/*
 * Tests two things that work together with the camera's movement: a background layer that shifts
 * when the camera scrolls, and a timeline track that takes the camera to another one's view.
 */
namespace Tervik.SDK.Tests.Cameras;

public class SceneryTests : CameraRun
{
    [Fact]
    public void A_layer_of_the_background_drifts_against_the_camera()
    {
        var clouds = new SceneObject("Clouds");
        clouds.Add<Paralax>().YBorder = new(-100);
        Frames(1);
        var start = clouds.Transform.Position;
        // The camera moves 10 to the right and the layer 1 to the left, a tenth of the way in the
        // opposite direction.
        Camera.ScrollTo(10 * GameCamera.Instance.Transform.Right);
        Frames(2);
        AssertNear(start - GameCamera.Instance.Transform.Right, clouds.Transform.Position);
    }

    [Fact]
    public void A_scripted_scene_leads_the_camera_and_leaves_it_there()
    {
        var stage = new SceneObject("Stage").Add<Director>();
        // Its object is switched off, so this camera does not show anything itself; the track
        // finds it by name and uses its place and height.
        var target = new SceneObject("Eye", stage.Transform) { IsOn = false }.Add<Camera>();
        target.HalfHeight = 10;
        target.Transform.Position = GameCamera.Instance.Transform.Position + new Vector3(5, 0, 0);
        var track = new TimelineCameraTrack();
        track.Add(new() { Length = 1, FadeIn = 0.5f, TargetCamera = "Eye" });
        stage.Play(new Timeline { Tracks = { track } });
        Frames(15);
        AssertNear(new(5, 0, 0), GameCamera.PointCamera());
        Assert.Equal(10, GameCamera.Camera.HalfHeight, 0.01f);
    }
}
