/*
 * Checks that Escape first closes an open hint, leaving no window, and that only a second press
 * brings up the quit window.
 */
namespace Tervik.Town.Tests.Settings;

public class QuitTests : TownRun
{
    [Fact]
    public void The_back_key_closes_a_hint_over_the_town_before_it_leads_out_of_the_game()
    {
        Enter();
        GUIManager.GetWindow<UIItemHint>()!.Init("Rain", "It will rain.", null, null);
        Play(0.5);
        Press(Key.Escape);
        Play(0.5);
        Assert.Empty(WindowBase.Opened);
        Press(Key.Escape);
        Assert.True(GUIManager.IsWindowOpened<QuitWindow>());
    }
}
