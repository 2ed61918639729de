namespace Tervik.SDK.Tests.Device;

public class OrientationTests : CameraRun
{
    [Fact]
    public void A_window_turned_high_arranges_itself_and_the_camera_anew()
    {
        var canvas = SceneObject.NewRect("Canvas").Add<Canvas>();
        canvas.SceneObject.Add<GUIManager>();
        var bar = SceneObject.NewRect("Bar", canvas.Transform);
        var modifier = canvas.SceneObject.Add<OrientationModifier>();
        modifier.portraitSettings =
        [
            new() { Object = bar, actionType = OrientationModifierType.None },
            new() { Object = bar, actionType = OrientationModifierType.Move, moveTo = new(10, 20) },
        ];
        Camera.SceneObject.Add<CameraForPortrait>();
        Frames(20);
        Assert.Equal(16, GameCamera.Camera.HalfHeight);
        Assert.Equal(Vector2.Zero, bar.Rect!.AnchoredPosition);

        Screen.SetSize(new(720, 1280));
        Frames(5);
        Assert.Equal(24, GameCamera.Camera.HalfHeight);
        Assert.Equal(new(10, 20), bar.Rect.AnchoredPosition);

        Camera.Zoom(GameCamera.ZoomLevel.Close, true);
        var near = GameCamera.Camera.HalfHeight;
        Screen.SetSize(new(700, 1280));
        Frames(5);
        Assert.Equal(near, GameCamera.Camera.HalfHeight);
        Assert.All(TakeErrors(), error => Assert.Equal("Unknown action", error));
    }

    [Fact]
    public void The_camera_stays_where_it_is_when_the_interface_is_ready_late()
    {
        SceneObject.NewRect("Canvas").Add<Canvas>().SceneObject.Add<GUIManager>();
        Camera.SceneObject.Add<CameraForPortrait>();
        Frames(1);
        Camera.Zoom(GameCamera.ZoomLevel.Normal, true);
        var near = GameCamera.Camera.HalfHeight;
        Frames(20);
        Assert.Equal(near, GameCamera.Camera.HalfHeight);
    }
}
