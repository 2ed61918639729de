/*
 * Checks the helpers that other tests play the game with: Play has to move the wall clock and the
 * game's time on together, and texts and clicks may reach only what a player could see and hit.
 */
namespace Tervik.Engine.Tests.UI;

public class HeadlessTests : CanvasRun
{
    [Theory]
    [InlineData(60)]
    [InlineData(0.25)]
    [InlineData(3599.9)]
    public void As_much_time_passes_on_the_wall_as_in_the_game(double seconds)
    {
        var (start, now) = (Clock.Utc, Time.Now);
        Play(seconds);
        Assert.Equal(start.AddSeconds(seconds), Clock.Utc);
        Assert.Equal(seconds, Time.Now - now, 0.01);
    }

    [Fact]
    public void A_test_sees_and_reaches_what_a_player_would()
    {
        var clicks = 0;
        var button = Put<Image>("ok", new(100, 100, 80, 40)).SceneObject.Add<Button>();
        button.Clicked.Raised += () => clicks++;
        Put<Text>("label", new(0, 0, 80, 40), button.Transform).Value = "Build";
        Put<Text>("title", new(300, 100, 80, 40)).Value = "Homes";
        Assert.Equal(["Build", "Homes"], TextsInSight());
        Assert.Equal(["Build"], TextsInSight("ok"));
        Click("Build");
        // Click takes the text shown on the button as well as the element's name, and both lead to
        // the same button.
        Click("ok");
        Assert.Equal(2, clicks);

        Put<Image>("curtain", new(0, 0, 1280, 720));
        // The curtain covers the whole canvas, so the label can't be hit; "Sell" isn't there at
        // all. Both throw instead of clicking nothing.
        Assert.Throws<InvalidOperationException>(() => Click("Build"));
        Assert.Throws<InvalidOperationException>(() => Click("Sell"));
    }
}
