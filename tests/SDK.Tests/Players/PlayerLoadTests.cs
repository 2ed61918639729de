/*
 * Checks how a player is loaded: the order of the phases, the defaults for missing or broken
 * values, and what a change of day or version does. The tests store a raw profile, or save in a
 * first run, restart and open the game again. Loading is spread over frames, so Open and Frames
 * decide how far it has got when a test looks. Some tests load a second player as a friend, or
 * replace the source of the profile.
 */
using System.Globalization;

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
        // No save is called here, so Restart itself has to bring the coins and the level into
        // storage.
        Restart();

        player = Open();
        Assert.Equal((true, false, 9, 2, 77), (player.Loaded, player.IsNewProfile, player.level, player.sessionNumber, Purse.Coins));
    }

    [Fact]
    public void Loading_takes_a_frame_for_each_phase_and_tells_about_each()
    {
        var told = new List<string>();
        Player.OnBeforeLoad += (player, first) => told.Add($"before {first}");
        Player.OnLoaded += (player, first) => told.Add($"loaded {first}");
        Player.OnAfterLoaded += (player, first) => told.Add($"after {first}");
        Player.OnLoadFinished += (player, first) => told.Add($"finished {first}");
        var player = Open(frames: 0);
        string[] all = ["before True", "loaded True", "after True", "finished True"];
        Assert.Equal(all[..1], told);
        Frames(1);
        Assert.Equal(["before ", "load "], Purse.Told);
        // The components' sections take the first frame and raise none of these events; the next
        // three frames bring loaded, after and finished one by one.
        foreach (var count in new[] { 1, 2, 3, 4 })
        {
            Assert.Equal(all[..count], told);
            Frames(1);
        }

        player.Save(forced: false);
        player.Load();
        Frames(5);
        Assert.Equal("finished False", told[^1]);
        // Loading again within a run does not count as a new session.
        Assert.Equal(1, player.sessionNumber);
    }

    /// <summary>
    /// Counted in days that begin at 05:00, the first row goes from 31 May to 1 June, one day on:
    /// changed and daily. The second stays within 1 June, the third moves on by one day, and the
    /// fourth by two, so it is no longer daily.
    /// </summary>
    [Theory]
    [InlineData("2025-06-01 04:30", "2025-06-01 05:10", true, true)]
    [InlineData("2025-06-01 10:00", "2025-06-02 04:59", false, true)]
    [InlineData("2025-06-01 10:00", "2025-06-02 05:00", true, true)]
    [InlineData("2025-06-01 10:00", "2025-06-03 06:00", true, false)]
    public void The_day_turns_at_five_in_the_morning(string saved, string loaded, bool isChanged, bool isDaily)
    {
        Clock.Utc = Date(saved);
        Open();
        Restart();
        Clock.Utc = Date(loaded);
        var player = Open();
        Assert.Equal((isChanged, isDaily), (player.IsDateChanged, player.IsDaily));
        Assert.Equal(Date(saved), player.LastSave);
        player.Save(forced: false);
        Assert.False(player.IsDateChanged);
    }

    /// <summary>
    /// A town is dropped when its level is 3 and its version is 1.2 or empty; level 4 saves it. The
    /// same version, 0.0 and unreadable text do not count as older, so those towns stay even at
    /// level 3.
    /// </summary>
    [Theory]
    [InlineData("1.2", 3, false)]
    [InlineData("1.2", 4, true)]
    [InlineData("1.5", 3, true)]
    [InlineData("", 3, false)]
    [InlineData("", 4, true)]
    [InlineData("0.0", 3, true)]
    [InlineData("tomorrow", 3, true)]
    public void A_new_version_of_the_game_keeps_all_but_the_smallest_towns(string version, int level, bool isKept)
    {
        var changes = new List<string>();
        var player = Open(() =>
        {
            App.Version = "1.5";
            Store(new() { ["lvl"] = $"{level}", ["ver"] = version, ["purse"] = """{"c":55}""" });
            Player.OnVersionChanged += (player, old) => changes.Add($"{old}");
        });
        Assert.Equal((!isKept, isKept ? level : 1, isKept ? 55 : 10), (player.IsNewProfile, player.level, Purse.Coins));
        // The pattern covers both 1.2 and the empty text, so a kept game from either reports a
        // change, the empty one as 1.0; the other versions report none.
        string[] expected = isKept && version is "1.2" or "" && isKept ? [version == "" ? "1.0" : version] : [];
        Assert.Equal(expected, changes);
    }

    [Fact]
    public void Scribbled_values_count_as_missing()
    {
        var player = Open(() => Store(new()
        {
            ["lvl"] = "many",
            ["sno"] = "",
            ["time"] = "late",
            ["last"] = $"{long.MaxValue}",
        }));
        Assert.Equal((true, 1, 1, 10), (player.Loaded, player.level, player.sessionNumber, Purse.Coins));
        Assert.Equal((true, true), (player.IsDateChanged, player.IsDaily));
        // Just the date is logged: long.MaxValue is a number but no valid DateTime. The unreadable
        // level, session and time pass silently.
        Assert.StartsWith("Date Parse Error! ", Assert.Single(TakeErrors()));
    }

    [Theory]
    [InlineData(int.MinValue, 1)]
    [InlineData(0, 1)]
    [InlineData(int.MaxValue, 9999)]
    public void A_level_that_nobody_can_have_counts_as_the_nearest(int level, int loaded) =>
        Assert.Equal(loaded, Open(() => Store(new() { ["lvl"] = $"{level}" })).level);

    [Fact]
    public void A_save_from_the_year_1_is_an_old_one()
    {
        // This is one tick after the start of the calendar, so subtracting even an hour from it
        // would leave the range of DateTime and throw.
        var player = Open(() => Store(new() { ["last"] = "1" }));
        Assert.Equal((1, true, false), (player.LastSave.Year, player.IsTimeReachedOffline(5), player.IsDaily));
    }

    [Fact]
    public void A_game_that_loads_with_errors_is_never_saved_over()
    {
        Open();
        Purse.Coins = 77;
        Restart();

        // No frame runs yet, so both failures are in place before the sections are read.
        var player = Open(frames: 0);
        Purse.FailsToLoad = true;
        Player.OnLoaded += (_, _) => throw new InvalidOperationException("lost");
        Frames(6);
        Assert.Equal(Player.LoadPhase.Failed, player.LoadingPhase);
        Assert.StartsWith("BeforeDeserialization error for component Purse: stuck\n", player.LastLoadError);
        Assert.Contains("OnLoaded: \n", player.LastLoadError);
        player.Save(forced: true);
        // Even the forced save is refused, with the loading errors repeated in the message.
        Assert.Equal([player.LastLoadError!, "Can't save. There were errors during loading:\n" + player.LastLoadError], TakeErrors());
        App.Close();
        TakeErrors();
        StartAnew();

        Open();
        Assert.Equal(77, Purse.Coins);
    }

    [Fact]
    public void A_friends_play_time_stays_with_the_friend()
    {
        var player = Open();
        var friend = Player.Create();
        // Loading the friend makes the friend active, while Current stays with the own player.
        friend.Load(new() { ["lvl"] = "30", ["time"] = "500000" });
        Frames(6);
        Assert.Equal((friend, player), (Player.Active, Player.Current));
        Assert.Equal((true, false, false), (Player.IsCurrent(player), Player.IsCurrent(Player.Active), Player.IsCurrent(null)));
        Assert.Equal((30, 1), (friend.level, player.level));
        // The friend's 500000 must not enter the play time.
        Assert.InRange(Clocks.totalTimeInGame, 0, 10);
        Assert.Null(friend.Load());
    }

    [Fact]
    public void Old_sections_can_be_converted()
    {
        Open(() =>
        {
            App.Version = "2.0";
            Store(new() { ["lvl"] = "9", ["ver"] = "1.0", ["purse"] = """{"coins":55}""" });
            Player.legacyParser = (component, data) => component is Purse ? new() { ["c"] = data.Get("coins", 0) } : data;
        });
        // The converter works between the two calls: before still sees coins, load already gets c.
        Assert.Equal(["""before {"coins":55}""", """load {"c":55}"""], Purse.Told);
    }

    [Fact]
    public void A_platform_can_keep_its_games_elsewhere()
    {
        TestContent.Open(
            ("DataManager", """{ "type": "DataManager", "bundles": "BundleManager", "allAssets": [{ "type": "ItemDatabase" }] }"""),
            ("BundleManager", """{ "type": "BundleManager", "ForcePlatform": "WEB" }"""),
            ("player", """
                {
                  "type": "Template",
                  "components": [{
                    "type": "Player", "profileLoaderDefault": null,
                    "profileLoaderOverrides": [{ "Platforms": ["IOS", "WEB"], "ProfilerLoader": "Elsewhere" }]
                  }]
                }
                """));
        Assert.Empty(Assets.LoadAll());
        // The forced platform WEB is among the override's platforms, so Elsewhere is used in place
        // of the null default.
        var player = Assets.Get<Template>("player").Copy<Player>();
        Frames(3);
        Assert.Equal(12, player.level);
        Frames(8);
        Assert.Equal(12, player.level);
    }

    [Fact]
    public void Logins_and_levels_are_reported()
    {
        var told = new List<string>();
        // Listens before Open, or the FIRST line would be missed.
        Log.Written += entry => told.Add(entry.Text);
        PlayerEvents.SubscribeEvents();
        var player = Open(() =>
        {
            var reports = new SceneObject("reports");
            reports.Add<Delay>();
            reports.Add<StatisticsHandleFirebase>();
            reports.Add<Statistics>();
        });
        player.level = 5;
        player.Save(forced: true);
        player.Load();
        Frames(6);
        // The first load gives FIRST, the rise to 5 gives LEVEL, and the second load gives LOGIN.
        Assert.Equal(["Analytics: FIRST", "Analytics: LEVEL level_value=5 level_level=5", "Analytics: LOGIN"], told.Where(line => line.StartsWith("Analytics")));
        Assert.Equal(5, Statistics.PlayerLevel);
        Player.Create().Load(new() { ["lvl"] = "30" });
        Frames(6);
        Assert.Equal(30, Statistics.PlayerLevel);
    }

    sealed class Elsewhere : PlayerProfile
    {
        public override Routine? Load(Action<Dictionary<string, string>?> result) => Player.Run(Fetch(result));
        public override Routine? Save(Dictionary<string, string> profile) => null;
        public override Routine? Delete() => null;

        /// <summary>
        /// The result arrives after two yields, so the player has to wait for a loader that answers
        /// in a later frame.
        /// </summary>
        static IEnumerator Fetch(Action<Dictionary<string, string>?> result)
        {
            yield return null;
            yield return null;
            result(new() { ["lvl"] = "12" });
        }
    }

    /// <summary>
    /// Parsing leaves the kind unspecified; it is marked as UTC without moving the hours.
    /// </summary>
    static DateTime Date(string text) => DateTime.SpecifyKind(DateTime.Parse(text, CultureInfo.InvariantCulture), DateTimeKind.Utc);
}
