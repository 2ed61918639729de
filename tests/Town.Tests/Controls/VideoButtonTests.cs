/*
 * Checks the button that offers a gift for a video. The constructor copies it from its template
 * into the GUI and lets isWatched decide whether a video counts as watched; the tests call Init
 * and compare its mode, the gems and the callback.
 */
namespace Tervik.Town.Tests.Controls;

public class VideoButtonTests : TownRun
{
    readonly UIVideoButton button;
    bool isWatched;

    public VideoButtonTests()
    {
        Enter();
        Player.Current.level = 3;
        button = Assets.Find<Template>("video-button")!.Root.Copy(GUIManager.Instance!.Transform).Get<UIVideoButton>()!;
        // The field is read at the time of the call, so a test can change the outcome between two
        // clicks.
        AdsTervik.AllowSkipVideos += (ref bool isAllowed, string tag) => isAllowed |= isWatched;
    }

    [Fact]
    public void Only_a_watched_video_brings_what_was_offered()
    {
        var (gems, done) = (Count("gem"), 0);
        isWatched = true;
        button.Init(new Item(Item.Gem, 3), () => done++, "daily", false, null);
        Play(0.5);
        Assert.Equal(UIVideoButton.Modes.Ready, button.Mode);
        Assert.Contains("+3", TextsInSight("Watch"));
        // Changed only after the button is Ready, so the click itself fails.
        isWatched = false;
        Click("Watch");
        Assert.Contains("No video, no gift", TextsInSight());
        Assert.Equal((gems, 0), (Count("gem"), done));
        isWatched = true;
        Click("Watch");
        Assert.Equal((gems + 3, 1), (Count("gem"), done));
    }

    [Fact]
    public void Without_a_video_to_come_there_is_no_button()
    {
        button.Init(null, "", false, null);
        Play(0.5);
        Assert.Equal(UIVideoButton.Modes.HasNotVideo, button.Mode);
        Assert.DoesNotContain("Watch a video", TextsInSight());
    }
}
