/*
 * Tests the wheel and the zoom set by the game. The wheel moves between the levels 0.1, 0.4, 0.7
 * and 1, starting from 0.4: a negative notch leads outwards, a positive one inwards, and six
 * notches stop at the last level.
 */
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
            // The pointer is away from the middle, so the camera has to shift in each frame of the
            // glide to keep this ground under it.
            AssertNear(seen, GameCamera.PointMouse());
        }
        Assert.Equal(level, Camera.zoom, 0.001f);
    }

    [Fact]
    public void The_wheel_leads_away_from_the_nearest_zoom()
    {
        Camera.Zoom(0f, true);
        Input.FeedWheel(-1);
        Frames(100, 0.02f);
        // 0 lies nearest to the level 0.1, and the notch leads from there to the next one, 0.4.
        Assert.Equal(0.4f, Camera.zoom, 0.001f);
    }

    [Fact]
    public void Who_wants_to_come_nearer_than_he_can_stays_where_he_is()
    {
        Camera.SetZoomValue(GameCamera.ZoomLevel.Close, 0);
        Camera.Zoom(0f, true);
        Input.FeedWheel(1);
        Frames(100, 0.02f);
        Assert.Equal(0, Camera.zoom, 0.001f);
    }

    /// <summary>
    /// The wheel's glide is caught at two stages, after 0.06 s and 0.24 s; neither may win over the
    /// later order.
    /// </summary>
    [Theory]
    [InlineData(3)]
    [InlineData(12)]
    public void The_game_has_the_last_word_over_the_wheel(int frames)
    {
        Input.FeedWheel(-1);
        Frames(frames, 0.02f);
        Camera.Zoom(GameCamera.ZoomLevel.Close, false);
        Frames(200, 0.02f);
        Assert.Equal(0.1f, Camera.zoom, 0.001f);
    }
}
