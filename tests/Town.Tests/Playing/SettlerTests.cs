namespace Tervik.Town.Tests.Playing;

public class SettlerTests
{
    [Fact]
    public void Somebody_who_stays_reaches_level_15()
    {
        using var player = new Newcomer(seed: 1);
        player.PlayTo(15);
        Assert.Empty(player.TakeErrors());
        TestContext.Current.TestOutputHelper!.WriteLine($"{player.Diary}");
    }
}
