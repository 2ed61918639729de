namespace Tervik.SDK.Tests.Cameras;

public class ZoomTests : CameraRun
{
    [Theory]
    [InlineData(20, -1, 0.7f)]
    [InlineData(60, -1, 0.7f)]
    [InlineData(60, 1, 0.1f)]
    [InlineData(60, -6, 1)]
    public void The_wheel_zooms_around_the_pointer_and_comes_to_rest_at_a_level(int rate, int notches, float level)
    {
        Input.FeedMove(new(900, 500));
        Frames(1, 1f / rate);
        var seen = GameCamera.PointMouse();
        Input.FeedWheel(notches);
        for (var i = 0; i < 5 * rate; i++)
        {
            Frames(1, 1f / rate);
            AssertNear(seen, GameCamera.PointMouse());
        }
        Assert.Equal(level, Camera.zoom, 0.001f);
    }
}
