/*
 * Clicks the same pixel twice, first under a camera block that covers the UI and then without it,
 * expecting a window only the second time.
 */
namespace Tervik.Town.Tests.HUD;

public class RestrictionTests : TownRun
{
    [Fact]
    public void While_the_player_is_led_the_interface_answers_only_where_it_may()
    {
        Enter();
        GameCamera.Block(this, GameCamera.Restrictions.UI);
        var settings = At("Settings");
        Click(settings);
        Play(1);
        Assert.Empty(WindowBase.Opened);
        GameCamera.Unblock(this);
        Click(settings);
        Play(1);
        Assert.Single(WindowBase.Opened);
    }
}
