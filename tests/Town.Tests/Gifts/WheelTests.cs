/*
 * Spins the wheel of UIRoulette and checks that the prize under the pointer is what the player
 * receives. The constructor enters the town and hands out two tickets. The tests then open the
 * window, click Roll and play 15 seconds, after which the wheel has stopped and a second click on
 * Roll collects. What the player holds is read between the two clicks, or the gain couldn't be
 * told.
 */
namespace Tervik.Town.Tests.Gifts;

public class WheelTests : TownRun
{
    /// <summary>
    /// xUnit builds a new instance for each case, so each starts with its own two tickets.
    /// </summary>
    public WheelTests()
    {
        Enter();
        PlayerItems.Current.AddItem(new Item(ItemDatabase.Instance["ticket"], 2), null, ProcessMethod.NoCheck, DisplayType.Hidden);
    }

    static UIRoulette Window => GUIManager.GetWindow<UIRoulette>()!;

    [Theory]
    [InlineData("Roll")]
    [InlineData("Close")]
    public void What_stops_under_the_pointer_is_the_players_for_one_ticket(string button)
    {
        Click("Wheel");
        Play(1);
        Click("Roll");
        Play(0.5);
        // Half a second into the spin Escape must do nothing, or the ticket would be gone without
        // a prize.
        Press(Key.Escape);
        Assert.True(Window.IsOpened);
        Play(15);
        Assert.Equal(UIRoulette.RouletteState.getprize, Window.State);
        var prize = Window.GetCurrentItem()!;
        var held = PlayerItems.Current.ItemCount(prize.id);
        Click(button);
        Play(1);
        Assert.False(Window.IsOpened);
        Assert.Equal((1, held + prize.Count), (Count("ticket"), PlayerItems.Current.ItemCount(prize.id)));
    }

    [Fact]
    public void Every_sector_can_lie_under_the_pointer()
    {
        Window.Open();
        Play(1);
        // Starts at -1 to cover an angle below zero: (-1 + 8) % 8 is 7, the same sector that the
        // last round asks for directly.
        for (var sector = -1; sector < 8; sector++)
        {
            Window.SetRollAngle(sector);
            Assert.Equal((sector + 8) % 8, Window.GetCurrentSector());
        }
    }

    [Fact]
    public void A_prize_that_was_won_before_the_game_was_closed_is_still_there_under_the_pointer_and_paid_for()
    {
        Window.Open();
        Play(1);
        Click("Roll");
        Play(15);
        var prize = Window.GetCurrentItem()!;
        ComeBack(after: 86_400);
        // Counted only after the return, so that anything the new day brings isn't taken for part
        // of the prize.
        var held = PlayerItems.Current.ItemCount(prize.id);
        Window.Open();
        Play(1);
        Assert.Equal(UIRoulette.RouletteState.getprize, Window.State);
        // Compares by IsIdentical, not by reference, as the prize at hand was read before the game
        // was started again.
        Assert.True(prize.IsIdentical(Window.GetCurrentItem()!));
        Click("Roll");
        Assert.Equal((2, held + prize.Count), (Count("ticket"), PlayerItems.Current.ItemCount(prize.id)));
    }

    [Fact]
    public void What_lies_under_the_pointer_is_won_even_if_a_new_day_has_begun_meanwhile()
    {
        Window.Open();
        Play(1);
        // The day changes between opening and rolling, while the wheel is already on show.
        Clock.Advance(days: 1);
        Player.Current.Save(forced: true);
        Click("Roll");
        Play(15);
        // Amounts of all items are noted before collecting, and the prize's own is picked out by
        // its item data.
        var (prize, before) = (UIRouletteSector.CurrentlySelected!.myItem!, ItemDatabase.Instance.ToDictionary(item => item, item => PlayerItems.Current.ItemCount(item.ID)));
        Click("Roll");
        Assert.Equal(before[prize.Data!] + prize.Count, PlayerItems.Current.ItemCount(prize.id));
    }

    [Fact]
    public void Whoever_watches_a_video_has_his_prize_twice()
    {
        Player.Current.level = 5;
        AdsTervik.AllowSkipVideos += (ref bool isAllowed, string _) => isAllowed = true;
        Window.Open();
        Play(1);
        Click("Roll");
        Play(15);
        var prize = Window.GetCurrentItem()!;
        var held = PlayerItems.Current.ItemCount(prize.id);
        Click("Watch");
        Assert.Equal(held + 2 * prize.Count, PlayerItems.Current.ItemCount(prize.id));
    }
}
