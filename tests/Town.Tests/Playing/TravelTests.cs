/*
 * Sends a restless newcomer on two trips at level 17, with the level-up window refused, and
 * expects no errors from all his closing and reopening.
 */
namespace Tervik.Town.Tests.Playing;

public class TravelTests
{
    [Fact]
    public void Ship_train_and_post_bring_their_pay_to_somebody_who_closes_the_game_all_the_time()
    {
        using var player = new Newcomer(seed: 4, restless: 0.4);
        WindowBase.CanOpenGlobal += window => window is not UILevelUpInterface;
        player.Travel(level: 17, trips: 2);
        Assert.Empty(player.TakeErrors());
        TestContext.Current.TestOutputHelper!.WriteLine($"{player.Diary}");
    }
}
