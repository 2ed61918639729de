namespace Tervik.SDK.Tests.Players;

public class PlayerLoadTests : TownRun
{
    [Fact]
    public void What_was_saved_is_there_the_next_time()
    {
        var player = Open();
        Assert.Equal((true, true, 1, 1), (player.Loaded, player.IsNewProfile, player.level, player.sessionNumber));
        Purse.Coins = 77;
        player.level = 9;
        Restart();

        player = Open();
        Assert.Equal((true, false, 9, 2, 77), (player.Loaded, player.IsNewProfile, player.level, player.sessionNumber, Purse.Coins));
    }
}
