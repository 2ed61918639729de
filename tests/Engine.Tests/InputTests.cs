/*
 * Checks that input fed between two frames is not lost when it comes faster than the frames.
 * Events wait in their order, and a release that follows its press within the same frame is held
 * back until the next one.
 */
namespace Tervik.Engine.Tests;

public class InputTests : FreshRun
{
    [Fact]
    public void A_click_within_one_frame_is_seen_as_press_and_release()
    {
        Input.FeedMove(new(5, 6));
        Input.FeedPress();
        Input.FeedRelease();
        Input.FeedMove(new(50, 60));
        Frames(1);
        Assert.True(Input.WentDown && Input.IsDown && !Input.WentUp);
        Frames(1);
        Assert.True(Input.WentUp && !Input.IsDown && !Input.WentDown);
        // The second move was fed after the release, so it waits behind it and shows only in the
        // third frame.
        Assert.Equal(new(5, 6), Input.Pointer);
        Frames(1);
        Assert.Equal(new(50, 60), Input.Pointer);
        Assert.False(Input.WentUp);
    }

    [Fact]
    public void A_shortcut_struck_within_one_frame_finds_both_keys_down()
    {
        Input.FeedKey(Key.Control, true);
        Input.FeedKey(Key.C, true);
        Input.FeedKey(Key.C, false);
        Input.FeedKey(Key.Control, false);
        Frames(1);
        Assert.True(Input.IsHeld(Key.Control) && Input.WasPressed(Key.C));
        Frames(1);
        Assert.False(Input.IsHeld(Key.Control) || Input.IsHeld(Key.C));
    }
}
