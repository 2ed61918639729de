/*
 * Watches the experience bar catch up with the player's level by reading its texts. Show opens a
 * game and puts the bar on a screen; Gain gives experience, tells the bar the new count and lets
 * frames run, noting in shown each level that appears. The prices are 100 for the first level, 200
 * for the second and 300 for the third, as the texts show.
 */
namespace Tervik.World.Tests.Levels;

public class ExpSliderTests : Hamlet
{
    static readonly (string, string) Bar = ("bar", """
        {
          "type": "Template", "rect": {}, "components": [{ "type": "UIExpSlider", "count": "Count", "levelText": "Level", "maxText": "Max" }],
          "children": [
            { "name": "Count", "components": [{ "type": "Text" }] }, { "name": "Level", "components": [{ "type": "Text" }] },
            { "name": "Max", "components": [{ "type": "Text", "value": "MAX" }] }
          ]
        }
        """);

    SceneObject bar = null!;
    readonly List<string> shown = [];

    [Fact]
    public void After_a_large_gain_the_bar_runs_through_every_level()
    {
        Show(Bar);
        Assert.Equal(["0/100", "1"], Texts);
        var (told, caughtUp) = (0, new List<string>());
        Player.OnLevelUpAnimation += (_, level) => told += level;
        UIExpSlider.OnAnimationEnd += () => caughtUp.Add(Texts[1]);
        // 100 and 200 are taken for two levels, and 50 of 300 remain. The bar must still pass
        // through level 2 on its way.
        Gain(350);
        Assert.Equal(["1", "2", "3"], shown);
        Assert.Equal(["50/300", "3"], Texts);
        Assert.Equal(["3"], caughtUp);
        Assert.Equal(6, told);
    }

    [Fact]
    public void At_the_highest_level_the_bar_stays_full()
    {
        Show(Bar, ("PlayerExperience", """{ "type": "PlayerExperience", "maxLevel": 1 }"""));
        // One short of the price of 100, so the bar is not full yet. The next 50 exceed it, but
        // level 1 is the last.
        Gain(99);
        Assert.False(UIExpSlider.IsMaxed);
        Gain(50);
        Assert.True(UIExpSlider.IsMaxed);
        Assert.Equal(["1", "MAX"], Texts);
    }

    [Fact]
    public void The_bar_does_not_run_back_when_a_level_takes_its_price()
    {
        Show(Bar);
        Gain(60);
        // The counter hears of the price, and only later of what has flown to it.
        PlayerItems.ItemUpdatedEventEndGlobal += (_, _, count, _, _, _) =>
        {
            if (count < 0)
                bar.Get<UIExpSlider>()!.Set(Count(Exp), false);
        };
        // 60 + 50 = 110 pays the price of 100 and leaves 10. The handler then tells the bar 10 in
        // the middle of it, and one second later it has to stand at 60 still.
        Give(Exp, 50);
        Frames(50, 0.02f);
        Assert.Equal(["60/100", "1"], Texts);
        // Gives nothing, but tells the bar the count again and leaves it time to arrive.
        Gain(0);
        Assert.Equal(["10/200", "2"], Texts);
    }

    [Fact]
    public void Who_reaches_a_level_exactly_begins_the_next_at_nothing_though_a_feast_hides_the_bar()
    {
        Show(Bar);
        Player.OnLevelUpAnimation += (_, _) => bar.SetActive(false);
        Give(Exp, 100);
        bar.Get<UIExpSlider>()!.Set(Count(Exp), false);
        Frames(50, 0.02f);
        Assert.False(bar.IsActive);
        bar.SetActive(true);
        // A single frame after the bar is back has to be enough to show the new level.
        Frames(1, 0.02f);
        Assert.Equal(["0/200", "2"], Texts);
    }

    /// <summary>
    /// Holds just the texts that are switched on: count and level as a rule, level and "MAX" at the
    /// highest level. So Texts[1] is the level only below that.
    /// </summary>
    List<string> Texts => [.. bar.GetAllInChildren<Text>().Select(text => text.Value)];

    void Show(params (string, string)[] more)
    {
        Open("", more);
        bar = Assets.Get<Template>("bar").Copy(SceneObject.NewRect("screen").Transform);
        bar.Get<UIExpSlider>()!.Init(Count(Exp));
    }

    void Gain(double count)
    {
        Give(Exp, count);
        bar.Get<UIExpSlider>()!.Set(Count(Exp), false);
        // 200 frames of 0.02 make four seconds. A level is noted when it differs from the last one
        // noted.
        for (var i = 0; i < 200; i++)
        {
            Frames(1, 0.02f);
            if (shown.Count == 0 || shown[^1] != Texts[1])
                shown.Add(Texts[1]);
        }
    }
}
