/*
 * Plays feeding and collecting in the coop through taps and sweeps, and checks that a player below
 * level 3 gets a message instead of the feed window.
 */
namespace Tervik.Town.Tests.Animals;

public class AnimalTests : SweepRun
{
    readonly EntityYard coop;

    public AnimalTests()
    {
        Player.Current.level = 3;
        coop = (EntityYard)All("coop")[0];
    }

    [Fact]
    public void Hens_are_fed_in_one_sweep_and_lay_eggs_for_the_basket()
    {
        var (wheat, eggs) = (Count("wheat"), Count("egg"));
        Tap(coop);
        Sweep(The("egg"), coop.Units);
        // Four wheat go in and two eggs come out, which for two hens makes 2 wheat and 1 egg each.
        Assert.Equal(wheat - 4, Count("wheat"));
        Assert.All(coop.Units, hen => Assert.True(hen.jobs.GotJob()));
        Click(new Vector2(400, 500));
        Play(62);
        Tap(coop);
        Sweep(null, coop.Units);
        Assert.Equal(eggs + 2, Count("egg"));
    }

    [Fact]
    public void Young_players_learn_when_they_may_feed()
    {
        Player.Current.level = 1;
        Tap(coop);
        Assert.Null(UIFeedBase.CurrentFeedWindow);
        Assert.Contains("Reach level 3 first", TextsInSight());
    }
}
