namespace Tervik.Town.Tests.HUD;

public class RestrictionTests : TownRun
{
    [Fact]
    public void While_the_player_is_led_the_interface_answers_only_where_it_may()
    {
        Enter();
        GameCamera.Block(this, GameCamera.Restrictions.UI);
        var market = At("Market");
        Click(market);
        Play(1);
        Assert.Empty(WindowBase.Opened);
        GameCamera.Unblock(this);
        Click(market);
        Play(1);
        Assert.Single(WindowBase.Opened);
    }
}
