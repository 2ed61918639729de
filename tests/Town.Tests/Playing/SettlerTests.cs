namespace Tervik.Town.Tests.Playing;

public class SettlerTests
{
    [Fact]
    public void Somebody_who_stays_reaches_level_15_and_always_has_the_next_one_in_sight()
    {
        using var player = new Newcomer(seed: 1);
        player.PlayTo(15);
        TestContext.Current.TestOutputHelper!.WriteLine($"{player.Diary}");
        Assert.Empty(player.TakeErrors());
        foreach (var (level, page) in player.Diary.Pages.Where(page => page.Key is > 10 and < 15))
            Assert.True(page.Seconds <= 2 * player.Diary.Pages[level - 1].Seconds, $"Level {level} takes too long.\n{player.Diary}");
    }
}
