namespace Tervik.Town.Tests;

public class ProgressTests : TownRun
{
    [Fact]
    public void Harvests_fill_the_bar_and_a_new_level_brings_gifts()
    {
        Enter();
        Assert.Equal(["0/30", "1"], TextsInSight("Experience"));
        var (coins, gems) = (Count("coin"), Count("gem"));
        for (var i = 0; i < 9; i++)
        {
            Scenes.Active.Roots.First(thing => thing.Name == "Wheat").Get<Basket>()!.OnTap();
            Play(25);
        }
        Assert.Equal(["6/60", "2"], TextsInSight("Experience"));
        Assert.Equal((coins + 30, gems + 1), (Count("coin"), Count("gem")));
    }
}
