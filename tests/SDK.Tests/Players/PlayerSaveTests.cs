/*
 * Checks what a save contains and when one is written: on a call to Save, by the timer, around a
 * pause and on closing. The tests read the result through GetLastLoadedProfile, count OnSaved, or
 * load the game again. The clock is set by hand, so that the change of day at five and the length
 * of a pause can be met to the second. Some tests load a friend beside the own player to see which
 * of the two is meant.
 */
using System.Globalization;

namespace Tervik.SDK.Tests.Players;

public class PlayerSaveTests : TownRun
{
    [Fact]
    public void A_save_holds_the_header_and_a_section_for_each_component()
    {
        Clock.Utc = new(2025, 1, 2, 3, 4, 5);
        var player = Open(() => App.Version = "1.12");
        player.level = 7;
        player.Save(forced: false);
        var saved = Player.GetLastLoadedProfile();
        // Bit 63 marks a local time; the rest is the instant in ticks.
        Assert.Equal(Clock.Utc.Ticks, long.Parse(saved["last"], CultureInfo.InvariantCulture) & long.MaxValue);
        // With bit 63 set the number is negative as a long.
        Assert.StartsWith("-", saved["last"]);
        Assert.Equal(("7", "1", "1.12", "fix", NativeTools.IMEI), (saved["lvl"], saved["sno"], saved["ver"], saved["zip"], saved["imei"]));
        Assert.Equal("""{"c":10}""", saved["purse"]);
    }

    [Fact]
    public void Anybody_can_hold_back_a_save_but_not_a_forced_one()
    {
        var player = Open();
        var saves = 0;
        Player.OnSaved += _ => saves++;
        Assert.Equal("", Player.GetSaveBlockerList());
        Player.CanSave += Block;
        Player.CanSave += NameOnly;
        player.Save(forced: false);
        Assert.Equal(0, saves);
        // NameOnly appears in the list although it leaves canSave alone; Block is the one that
        // stops the save.
        Assert.Equal("Save Blockers: \nGuide\nTutorial", Player.GetSaveBlockerList());
        player.Save(forced: true);
        Assert.Equal(1, saves);

        static string? Block(ref bool canSave)
        {
            canSave = false;
            return "Tutorial";
        }

        static string? NameOnly(ref bool canSave) => "Guide";
    }

    [Fact]
    public void A_component_that_cannot_be_written_keeps_what_was_saved_before()
    {
        var player = Open();
        Purse.Coins = 50;
        player.Save(forced: false);
        Purse.FailsToSave = true;
        player.level = 8;
        player.Save(forced: false);
        Assert.StartsWith("Attention! Serialization error in Purse torn\n", Assert.Single(TakeErrors()));
        Purse.FailsToSave = false;
        player.Load();
        Frames(6);
        // The level of the second save was written, while the purse section stayed as the first
        // save left it.
        Assert.Equal((50, 8), (Purse.Coins, player.level));
    }

    [Fact]
    public void The_game_saves_itself_every_three_minutes_and_the_count_begins_anew_after_a_pause()
    {
        Open();
        var saves = 0;
        Player.OnSaved += _ => saves++;
        // 715 frames of 0.25 s are 178.75 s, just short of 180; ten more pass it.
        Frames(715, 0.25f);
        Assert.Equal(0, saves);
        Frames(10, 0.25f);
        Assert.Equal(1, saves);
        Frames(700, 0.25f);
        App.SetPaused(true);
        App.SetPaused(false);
        // The 175 s since the timer's save are too few for another, so pausing and resuming
        // account for two saves.
        Assert.Equal(3, saves);
        Frames(700, 0.25f);
        // Had the count gone on through the pause, about 350 s would have passed and a save been
        // due.
        Assert.Equal(3, saves);
    }

    /// <summary>
    /// Exactly 180 s still belongs to the old session; a new one needs more.
    /// </summary>
    [Theory]
    [InlineData(180, 1)]
    [InlineData(181, 2)]
    public void Who_comes_back_after_three_minutes_begins_a_new_session(int seconds, int sessions)
    {
        var player = Open();
        var told = 0;
        Player.OnNewSession += _ => told++;
        App.SetPaused(true);
        Clock.Advance(seconds);
        App.SetPaused(false);
        Assert.Equal((sessions, sessions - 1), (player.sessionNumber, told));
    }

    [Fact]
    public void A_day_that_begins_while_visiting_a_friend_is_noticed_at_home()
    {
        Clock.Utc = new(2025, 6, 2, 4, 50, 0);
        var player = Open();
        player.Save(forced: false);
        var before = Player.GetLastLoadedProfile()["purse"];
        Player.Create().Load(new() { ["lvl"] = "30" });
        Frames(6);

        Purse.Coins = 99;
        Clock.Advance(3600);
        player.Save(forced: false);
        // The friend's town is active, so the 99 coins do not reach the saved purse.
        Assert.Equal(before, Player.GetLastLoadedProfile()["purse"]);

        player.Load();
        Frames(6);
        // The clock went from 04:50 to 05:50; the save made while visiting must not hide that
        // change of day.
        Assert.True(player.IsDateChanged);
        Assert.Equal(player, Player.Active);
    }

    [Fact]
    public void Features_can_ask_when_an_hour_strikes()
    {
        Clock.Utc = new(2025, 6, 2, 4, 59, 30);
        var player = Open();
        Assert.Equal(30, Player.TimeTillDateChange());
        Assert.False(player.IsDateChangedNow);
        Clock.Advance(30);
        // On the stroke of five the next change is a whole day away, not 0 s.
        Assert.Equal(86400, Player.TimeTillDateChange());
        Assert.Equal((true, false), (player.IsDateChangedNow, player.IsTimeReachedNow(6)));
        player.Save(forced: false);
        Assert.False(player.IsDateChangedNow);
        Clock.Advance(86400);
        Assert.True(player.IsDateChangedNow);
    }

    [Fact]
    public void Whoever_fails_at_the_end_does_not_keep_the_game_from_being_saved()
    {
        Open(() => App.Quitting += () => throw new InvalidOperationException("no goodbye"));
        Purse.Coins = 60;
        App.Close();
        // The handler's exception is logged once, and closing still goes on to save.
        Assert.Single(TakeErrors());
        StartAnew();
        Open();
        Assert.Equal(60, Purse.Coins);
    }

    [Fact]
    public void A_condition_looks_at_the_own_player_unless_told_otherwise()
    {
        var player = Open();
        var condition = new UnlockConditionPlayer();
        condition.Init();
        // Init without a player takes the own one.
        Assert.Equal((player, true), (condition.Owner, condition.IsUnlocked(showLockMessage: false)));
        var friend = Player.Create();
        Assert.True(condition.Init(friend));
        Assert.Equal(friend, condition.Owner);
        condition.Unsubscribe();
        Assert.Null(condition.Owner);
    }

    [Fact]
    public void A_friends_component_is_found_while_the_friends_town_is_shown()
    {
        var player = Open();
        var friend = Player.Create();
        friend.AddComponent<Purse>(forceCreate: true);
        friend.Load([]);
        Frames(6);
        Assert.Equal((friend, player), (PlayerStored<Purse>.Active.Player, PlayerStored<Purse>.Current.Player));
        player.SetEnabled(false);
        // IsEnabled follows the own player here, even though the friend is the active one.
        Assert.False(Purse.IsEnabled);
        friend.SceneObject.DestroyNow();
        player.SetEnabled(true);
        Player.Active = player;
        Assert.Equal((player, true), (PlayerStored<Purse>.Active.Player, Purse.IsEnabled));
    }
}
