/*
 * Tests the frame rate that the camera sets on the screen: it drops in steps while the player is
 * idle and jumps back with a press or the wheel, unless the game has chosen a fixed rate.
 */
namespace Tervik.SDK.Tests.Cameras;

public class FrameRateTests : CameraRun
{
    [Fact]
    public void The_rate_falls_while_the_player_rests_and_is_back_with_a_touch()
    {
        (Camera.FPS_Max, Camera.FPS_Mid, Camera.FPS_Min) = (120, 60, 30);
        Press(Middle);
        Release();
        Assert.Equal(120, Screen.FrameRate);
        Frames(21);
        Assert.Equal(60, Screen.FrameRate);
        Frames(125);
        // 146 frames after the touch the rate is gliding from 60 to 30, so it lies strictly
        // between them.
        Assert.InRange(Screen.FrameRate, 31, 59);
        Frames(30);
        Assert.Equal(30, Screen.FrameRate);
        Input.FeedWheel(-1);
        Frames(1);
        Assert.Equal(120, Screen.FrameRate);
        Frames(200);
        Assert.Equal(30, Screen.FrameRate);
        Press(Middle);
        Assert.Equal(120, Screen.FrameRate);
        Release();
    }

    [Fact]
    public void A_chosen_rate_stays_whatever_the_player_does_and_is_remembered()
    {
        Camera.TargetFPS = 30;
        Press(Middle);
        Release();
        Frames(200);
        Assert.Equal(30, Screen.FrameRate);
        Assert.Equal(30, Preferences.GetInt("fps"));
    }
}
