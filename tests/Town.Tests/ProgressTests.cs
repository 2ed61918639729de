namespace Tervik.Town.Tests;

public class ProgressTests : TownRun
{
    [Fact]
    public void Harvests_fill_the_bar_and_a_new_level_brings_gifts()
    {
        Enter();
        Assert.Equal(["0/30", "1"], TextsInSight("Experience"));
        var (coins, gems) = (Count("coin"), Count("gem"));
        Harvest(9);
        // 36 for the harvests, 8 for a quest, and 30 for the level.
        Assert.Equal(["14/60", "2"], TextsInSight("Experience"));
        Assert.Equal((coins + 30 + 30, gems + 1), (Count("coin"), Count("gem")));
    }

    [Fact]
    public void People_ask_for_what_the_farm_gives_and_pay_for_it()
    {
        Enter();
        Assert.Equal(["A golden field: Collect: Wheat 0/8", "The first sale: Use or sell: Wheat 0/3", "Warm from the oven: Collect: Bread 0/4"], Asked.Order());
        Harvest(1);
        Restart();
        Assets.Open(ContentFiles.Shipped);
        Beginning.Start();
        Enter();
        Assert.Contains("A golden field: Collect: Wheat 4/8", Asked);
        var coins = Count("coin");
        Harvest(1);
        Assert.Equal(coins + 30, Count("coin"));
        Assert.DoesNotContain(Asked, line => line.StartsWith("A golden field"));
    }

    static IEnumerable<string> Asked =>
        from order in QuestManager.Current.activeQuests
        from goal in order.Active!.GetObjectives()
        select $"{order.OwnerQuest!.Title}: {goal.Text} {goal.Progress}/{goal.MaxProgress}";

    void Harvest(int times)
    {
        for (var i = 0; i < times; i++)
        {
            Thing("field").OnTap();
            Play(25);
        }
    }
}
