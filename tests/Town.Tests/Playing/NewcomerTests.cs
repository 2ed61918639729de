namespace Tervik.Town.Tests.Playing;

public class NewcomerTests
{
    [Fact]
    public void Somebody_who_sees_the_town_for_the_first_time_reaches_level_3()
    {
        using var player = new Newcomer(seed: 1);
        player.PlayTo(3);
        Assert.Empty(player.TakeErrors());
        TestContext.Current.TestOutputHelper!.WriteLine($"{player.Diary}");
    }
}
