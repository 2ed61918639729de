/*
 * Plays a seeded newcomer up to level 15, then expects no errors and that levels 10 to 14 took at
 * most twice as long as the slowest level before them.
 */
namespace Tervik.Town.Tests.Playing;

public class SettlerTests
{
    [Fact]
    public void Somebody_who_stays_reaches_level_15()
    {
        using var player = new Newcomer(seed: 1);
        player.PlayTo(15);
        Assert.Empty(player.TakeErrors());
        // A single level may be short by luck.
        for (var level = 10; level < 15; level++)
            Assert.True(player.Diary.Open(level).Seconds <= 2 * player.Diary.Pages.Where(page => page.Key < level).Max(page => page.Value.Seconds), $"Level {level} takes too long.\n{player.Diary}");
        TestContext.Current.TestOutputHelper!.WriteLine($"{player.Diary}");
    }
}
