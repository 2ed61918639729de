/*
 * Follows booster levels and their bonuses through purchases, ended periods, restarts and visits,
 * with the bundles set up in Market. Clock.Advance moves the time, and the Play after it gives the
 * game the frames in which to notice. Tests on items take the carrots away first, so that what
 * they count has grown since.
 */
using static Tervik.SDK.VIP;

namespace Tervik.World.Tests.Boosters;

public class BoosterTests : Market
{
    /// <summary>
    /// In the order Multitool, Fertilizer, Subscribtion.
    /// </summary>
    static (int, int, int) Levels =>
        (BoosterGetLevel(BoosterType.Multitool), BoosterGetLevel(BoosterType.Fertilizer), BoosterGetLevel(BoosterType.Subscribtion));

    /// <summary>
    /// Asked through Multitool, but the level is the sum with Fertilizer, which lists the same
    /// bonus: 1 + 1 = 2 after one purchase of forever.
    /// </summary>
    static int Shared => GetBonusInfo<BonusAbility>(BoosterType.Multitool)!.Level;

    [Fact]
    public void Bundles_raise_their_boosters_and_a_shared_bonus_has_the_level_of_both()
    {
        Enter();
        Buy("forever");
        Assert.Equal((1, 1, 0), Levels);
        Assert.Equal(2, Shared);
        Buy("forever");
        Assert.Equal((2, 2, 0), Levels);
        EnterAgain();
        Assert.Equal((2, 2, 0), Levels);
        Assert.Equal(4, Shared);
    }

    [Fact]
    public void Subscriptions_count_once_each_and_end_with_their_period()
    {
        Enter();
        Subscribe("month", 30, isRenewing: false);
        Subscribe("year", 365, isRenewing: false);
        // Month gives (0, 1, 1) and year (0, 0, 1).
        Assert.Equal((0, 1, 2), Levels);
        Clock.Advance(31 * 86400);
        Play(1);
        Assert.Equal((0, 0, 1), Levels);
        Clock.Advance(365 * 86400);
        Play(1);
        Assert.Equal((0, 0, 0), Levels);
        Assert.False(UnsufficientFunds);
    }

    [Fact]
    public void What_was_bought_for_good_outlives_the_end_of_any_subscription()
    {
        Enter();
        Buy("forever");
        Subscribe("month", 30, isRenewing: false);
        // Forever gives (1, 1, 0) and month (0, 1, 1); only the second part may go when the month
        // is over.
        Assert.Equal((1, 2, 1), Levels);
        // Every return to the game reads the offers anew.
        Store.Reload(null);
        Store.Reload(null);
        Clock.Advance(31 * 86400);
        Play(1);
        Assert.Equal((1, 1, 0), Levels);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_period_that_ended_while_the_game_was_closed_takes_all_its_boosters_along(bool isShopLate)
    {
        Enter();
        Subscribe("month", 30, isRenewing: false);
        Player.Current.Save(forced: true);
        Clock.Advance(31 * 86400);
        // No Play follows the advance, so the end of the period is left for the restarted game to
        // find.
        EnterAgain(withShop: !isShopLate);
        if (isShopLate)
            Store.Connect(Shop);
        Play(1);
        Assert.Equal((0, 0, 0), Levels);
    }

    [Fact]
    public void A_renewed_subscription_goes_on_and_one_that_could_not_be_paid_leaves_some_time()
    {
        var asked = 0;
        Enter();
        OnSubscriptionRefreshRequested += () => asked++;
        Subscribe("month", 30, isRenewing: true);
        Store.Reload(null);
        Clock.Advance(30 * 86400);
        // The shop has the next period before the game looks again, so the levels stay and no
        // refresh is requested.
        Shop["month"] = new(Time.LocalNow.AddDays(30), true);
        Play(1);
        Assert.Equal((0, 1, 1), Levels);
        Assert.Equal(0, asked);
        Clock.Advance(31 * 86400);
        Play(1);
        Assert.Equal((0, 0, 0), Levels);
        // The subscription is still marked as renewing but no new period came, so the boosters go
        // and UnsufficientFunds holds for the 3600 seconds of unsufficientFundsCooldown.
        Assert.Equal(1, asked);
        Assert.True(UnsufficientFunds);
        Clock.Advance(3600);
        Play(1);
        Assert.False(UnsufficientFunds);
    }

    [Fact]
    public void Coming_back_from_a_friend_brings_no_free_items()
    {
        Enter();
        Subscribe("month", 30, isRenewing: false);
        // maxCountExp is 2 + L, which is 3 at level 1.
        Assert.Equal(3, Count(Carrot));
        Inventory.RemoveItem(Carrot, 3, null, DisplayType.Hidden);
        Player.Current.Save(forced: true);
        for (var i = 0; i < 3; i++)
        {
            Player.Current.Load();
            Play(1);
        }
        Assert.Equal(0, Count(Carrot));
        Clock.Advance(600);
        Play(1);
        Assert.Equal(1, Count(Carrot));
    }

    [Fact]
    public void Items_come_as_soon_as_ever_when_the_clock_was_set_back()
    {
        Enter();
        Subscribe("month", 30, isRenewing: false);
        Inventory.RemoveItem(Carrot, 3, null, DisplayType.Hidden);
        Player.Current.Save(forced: true);
        // Taken literally, the next carrot would now be more than a day away; it still has to come
        // after one cooldown of 600 seconds.
        Clock.Advance(-86400);
        StartAnew();
        Enter();
        Clock.Advance(600);
        Play(1);
        Assert.Equal(1, Count(Carrot));
    }

    [Fact]
    public void Items_grow_on_while_the_game_is_closed_and_a_storage_keeps_its_room()
    {
        Enter();
        Subscribe("month", 30, isRenewing: false);
        Inventory.RemoveItem(Carrot, 3, null, DisplayType.Hidden);
        Give(Wheat, 400);
        Player.Current.Save(forced: true);
        Clock.Advance(1300);
        StartAnew();
        Enter();
        // 1300 seconds hold two whole cooldowns of 600.
        Assert.Equal(2, Count(Carrot));
        Assert.Equal((400, 500), (Count(Wheat), Inventory.GetStorage("barn").Size.Value));
    }

    [Fact]
    public void An_item_that_takes_no_time_comes_one_by_one_all_the_same()
    {
        // 1 - L is 0 at level 1, and yet the carrots must not all come at once.
        Enter(true, ("seeds", """{ "type": "BonusItem", "item": "carrot", "cooldownExp": "1 - L" }"""));
        Subscribe("month", 30, isRenewing: false);
        Inventory.RemoveItem(Carrot, 3, null, DisplayType.Hidden);
        Play(1.5);
        Assert.Equal(1, Count(Carrot));
        Play(10);
        Assert.Equal(3, Count(Carrot));
    }

    [Fact]
    public void A_booster_raised_by_another_does_not_grow_with_every_start()
    {
        Enter();
        Subscribe("month", 30, isRenewing: false);
        // This level comes only from Subscribtion through lift. If a start added lift to a saved
        // level, it would be 2 after the first restart.
        Assert.Equal(1, BoosterGetLevel(BoosterType.DoubleBoardReward));
        EnterAgain();
        EnterAgain();
        Assert.Equal(1, BoosterGetLevel(BoosterType.DoubleBoardReward));
        Clock.Advance(31 * 86400);
        Play(1);
        Assert.False(BoosterIsUnlocked(BoosterType.DoubleBoardReward));
    }

    /// <summary>
    /// Two ways to the same carrots: in the first case month reaches DoubleBoardReward only by
    /// lift, in the second it raises it directly and once more by lift.
    /// </summary>
    [Theory]
    [InlineData("""{ "boosterType": "Subscribtion", "cappedLevel": true, "containedInBundles": ["month"], "bonuses": ["lift"] }, { "boosterType": "DoubleBoardReward", "bonuses": ["seeds"] }""")]
    [InlineData("""
        { "boosterType": "Subscribtion" }, { "boosterType": "DoubleBoardReward", "containedInBundles": ["month"], "bonuses": ["seeds"] },
        { "boosterType": "UnlimitedStorage", "containedInBundles": ["month"], "bonuses": ["lift"] }
        """)]
    public void What_a_booster_raised_by_another_brings_grows_on_during_a_visit(string boosters)
    {
        Enter(true, ("VIP", $$"""
            {
              "type": "VIP", "bonuses": ["seeds", "lift"],
              "settings": [{ "boosterType": "Multitool" }, { "boosterType": "Fertilizer" }, {{boosters}}]
            }
            """));
        Subscribe("month", 30, isRenewing: false);
        // The two cases can start with different amounts, so the carrots are taken away whatever
        // their number.
        Inventory.RemoveItem(Carrot, Count(Carrot), null, DisplayType.Hidden);
        Player.Current.Save(forced: true);
        Visit();
        Clock.Advance(1300);
        Play(1);
        Player.Current.SetEnabled(true);
        Player.Current.Load();
        Play(1);
        Assert.Equal(2, Count(Carrot));
    }

    /// <summary>
    /// Switches the own player off and loads another with an empty game. The caller has to switch
    /// its player on and load it again.
    /// </summary>
    void Visit()
    {
        Player.Current.SetEnabled(false);
        Player.Create().Load([]);
        Play(1);
    }
}
