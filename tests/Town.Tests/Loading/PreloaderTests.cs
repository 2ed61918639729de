/*
 * Follows the loading screen from the first frames until it is gone, including a town that can't
 * be opened, a second load during the fade and a fault on the screen itself. Enter finishes the
 * loading, so whatever concerns the screen has to be done before it.
 */
using System.Reflection;

namespace Tervik.Town.Tests.Loading;

public class PreloaderTests : TownRun
{
    [Fact]
    public void The_bar_grows_until_the_town_is_there_and_then_the_screen_fades()
    {
        Frames(2, 0.05f);
        Assert.True(Curtain.IsClosed);
        var shown = new List<int>();
        // Ends as soon as the screen is gone. The limit of 100 keeps a load that hangs from
        // running on forever.
        for (var i = 0; i < 100 && Screen != null; i++)
        {
            if (UIProbe.Find("Progress") != null)
                shown.Add(int.Parse(TextsInSight("Progress")[0].TrimEnd('%')));
            Frames(1, 0.05f);
        }
        // Equal to its own sorted copy, so the percentage may stand still but not fall.
        Assert.Equal(shown.Order(), shown);
        Assert.Equal(100, shown[^1]);
        Enter();
        Assert.False(Curtain.IsClosed);
    }

    [Fact]
    public void A_town_that_can_t_be_loaded_is_told_and_the_player_can_leave()
    {
        Screen!.RoomName = "nowhere";
        Play(1);
        Assert.Single(TakeErrors());
        Assert.Contains("The town can't be opened. Your saved game is safe.", TextsInSight());
        Click("Leave");
        Assert.True(App.WantsToQuit);
    }

    [Fact]
    public void A_load_that_begins_while_the_screen_fades_keeps_it_and_the_town()
    {
        // Waits until the fade has just begun. The new load must bring the screen back to full and
        // keep the same scene.
        while (Screen!.Get<CanvasGroup>()!.Alpha == 1)
            Play(0.02);
        var town = Scenes.Active;
        Player.Current.Load();
        Play(0.02);
        Assert.Equal(1, Screen!.Get<CanvasGroup>()!.Alpha);
        Enter();
        Assert.Same(town, Scenes.Active);
    }

    [Fact]
    public void The_screen_leaves_even_if_something_on_it_breaks_while_the_town_loads()
    {
        Frames(3, 0.02f);
        // Proves that the town is still loading when the text is taken away, or the test would
        // come too late.
        Assert.Null(Scenes.Find<Map>());
        typeof(Preloader).GetField("percentText", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(Screen, null);
        Enter();
        Assert.Null(Screen);
        Assert.Single(TakeErrors());
    }

    static Preloader? Screen => Scenes.Find<Preloader>();
}
