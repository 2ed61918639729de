/*
 * Looks up HUD parts by name after enough play time for them to come or go, once around a bank
 * window and once around a hide that is taken back.
 */
namespace Tervik.Town.Tests.HUD;

public class MainInterfaceTests : TownRun
{
    public MainInterfaceTests() => Enter();

    [Fact]
    public void The_main_interface_makes_room_for_large_windows_and_keeps_the_money_in_sight()
    {
        Payment.ShowBank(Item.CoinID);
        Play(1);
        Assert.Null(UIProbe.Find("Settings"));
        Assert.NotNull(UIProbe.Find("Coins"));
        Press(Key.Escape);
        Play(1);
        Assert.NotNull(UIProbe.Find("Settings"));
    }

    [Fact]
    public void A_part_that_comes_back_while_it_fades_stays()
    {
        GUIManager.UIHideAll(this);
        // Only 0.04 s pass, so the reset meets a fade still under way.
        Frames(2, 0.02f);
        GUIManager.UIReset(this);
        Play(1);
        Assert.NotNull(UIProbe.Find("Settings"));
    }
}
