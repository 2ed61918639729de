namespace Tervik.SDK.Tests.Cameras;

public class ShowTests : CameraRun
{
    int reached;

    [Theory]
    [InlineData(20)]
    [InlineData(60)]
    public void A_show_glides_to_its_place_and_gives_the_camera_back(int rate)
    {
        GameCamera.OnCameraReach += () => reached++;
        Camera.Show(new Vector3(4, 0, -5), 0, false);
        Frames(rate / 10, 1f / rate);
        Assert.InRange(Vector3.Distance(new(4, 0, -5), GameCamera.PointCamera()), 0.5f, 6);
        Frames(rate, 1f / rate);
        AssertNear(new(4, 0, -5), GameCamera.PointCamera(), 0.05f);
        Assert.Equal(1, reached);
        Press(Middle);
        Move(Middle + new Vector2(200, 0));
        Frames(20, 0.02f);
        Assert.True(Vector3.Distance(new(4, 0, -5), GameCamera.PointCamera()) > 2);
    }

    [Fact]
    public void A_follow_stays_with_its_target_until_the_player_takes_the_map()
    {
        var cow = new SceneObject("Cow").Transform;
        cow.Position = new(3, 0, 3);
        Camera.Follow(cow, false);
        Frames(60, 0.02f);
        cow.Position = new(5, 0, 3);
        Frames(60, 0.02f);
        AssertNear(cow.Position, GameCamera.PointCamera(), 0.05f);
        GameCamera.OnStopFollow += () => reached++;
        Press(Middle);
        Release();
        cow.Position = Vector3.Zero;
        Frames(60, 0.02f);
        AssertNear(new(5, 0, 3), GameCamera.PointCamera(), 0.05f);
        Assert.Equal(1, reached);
    }
}
