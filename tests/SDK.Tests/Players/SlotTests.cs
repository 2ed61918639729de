/*
 * Checks how a player's game is kept in three preference slots, with the newest in data_0 and
 * older ones in data_1 and data_2. A test fills or damages the slots in the callback given to
 * Open, which runs before the player is created. It then compares the loaded level, the errors and
 * what the slots hold afterwards. Town gives each game coins equal to its level, so a mixture of
 * two games is noticed.
 */
namespace Tervik.SDK.Tests.Players;

public class SlotTests : TownRun
{
    /// <summary>Which game each slot holds, by its level; 0 for none that is whole.</summary>
    static string Levels => string.Join(" ", Enumerable.Range(0, 3).Select(slot =>
    {
        var profile = new Dictionary<string, string>();
        var saved = PlayerProfileLocal.Decode(Preferences.GetText($"data_{slot}"));
        // Load can return true for an archive that gave back only some entries, so isWhole is
        // needed too. A broken slot counts as 0 even if its level could still be read.
        return ZipFile.Load(saved, profile, Password, out var isWhole) && isWhole ? profile["lvl"] : "0";
    }));

    static string Password => PlayerProfile.GetPassword(Player.Sole);

    /// <summary>
    /// Reads the preferences again on each enumeration, so a comparison over time needs a copy made
    /// beforehand.
    /// </summary>
    static IEnumerable<string> Slots => Enumerable.Range(0, 3).Select(slot => Preferences.GetText($"data_{slot}"));

    /// <summary>
    /// Loading moves slot 1 to 2 and slot 0 to 1, which leaves slot 0 free for the next save. With
    /// slot 0 damaged, 30 20 10 loads 20 and becomes 0 0 20. With 0 and 1 damaged, that move would
    /// push the last whole game out of slot 2, so 10 is expected in both 1 and 2. With all damaged,
    /// a new game starts at level 1.
    /// </summary>
    [Theory]
    [InlineData("", "30 20 10", 30, "30 30 20")]
    [InlineData("0", "30 20 10", 20, "0 0 20")]
    [InlineData("0 1", "30 20 10", 10, "0 10 10")]
    [InlineData("1", "30 20 10", 30, "30 30 0")]
    [InlineData("0 1 2", "30 20 10", 1, "0 0 0")]
    public void The_newest_whole_game_loads_and_never_loses_its_only_copy(string damaged, string saved, int level, string afterwards)
    {
        var player = Open(() =>
        {
            foreach (var (slot, text) in saved.Split(' ').Index())
                Store(Town(int.Parse(text)), slot);
            foreach (var slot in damaged.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                Damage($"data_{slot}", text => text[..20]);
        });
        Assert.Equal((level, true), (player.level, player.Loaded));
        Assert.Equal(damaged.Contains('0'), player.CurrentProfileLoader!.IsDamaged);
        Assert.Equal(damaged.Contains('0'), TakeErrors().Contains("Failed to load Profile #0"));
        Assert.Equal(afterwards, Levels);
        TakeErrors();

        player.Save(forced: false);
        Assert.Equal($"{level}{afterwards[afterwards.IndexOf(' ')..]}", Levels);
        TakeErrors();
    }

    /// <summary>The newest game has a part that can't be read.</summary>
    [Theory]
    [InlineData("30! 20 10", 20, true)]
    [InlineData("30! 20! 10", 10, true)]
    [InlineData("30! 20! 10!", 30, false)]
    [InlineData("30!", 30, false)]
    public void An_older_game_loads_before_a_part_of_the_town_is_lost(string saved, int level, bool isLoaded)
    {
        var player = Open(() =>
        {
            foreach (var (slot, text) in saved.Split(' ').Index())
            {
                var town = Town(int.Parse(text.TrimEnd('!')));
                // The archive itself stays whole. Only the purse fails, because 5 is a JSON number
                // and the purse loads from a JsonObject.
                if (text.EndsWith('!'))
                    town["purse"] = "5";
                Store(town, slot);
            }
        }, frames: 20);
        // If the purse is unreadable in every stored game, the newest one still gives its level,
        // 30, but does not count as loaded.
        Assert.Equal((level, isLoaded), (player.level, player.Loaded));
        Assert.NotEmpty(TakeErrors());

        var before = Slots.ToArray();
        player.Save(forced: true);
        // A game that did not load must leave slot 0 alone even when the save is forced, or the
        // part that could not be read would be overwritten.
        Assert.Equal(isLoaded, before[0] != Slots.First());
        TakeErrors();
    }

    [Fact]
    public void What_was_played_since_an_older_game_was_loaded_is_there_after_a_visit()
    {
        var player = Open(() =>
        {
            Store(new(Town(30)) { ["purse"] = "5" }, 0);
            Store(Town(20), 1);
            Store(Town(10), 2);
        }, frames: 20);
        TakeErrors();
        player.level = 25;
        player.Save(forced: true);

        player.Load();
        Frames(20);
        Assert.Equal((25, true, false), (player.level, player.Loaded, player.CurrentProfileLoader!.IsDamaged));
    }

    [Fact]
    public void A_game_is_found_under_whatever_key_damage_has_left_it()
    {
        var player = Open(() =>
        {
            Store(Town(30));
            var saved = Preferences.GetText("data_0");
            Preferences.Clear();
            // The text is whole but no longer under data_0, so it can only be found by looking at
            // other keys.
            Preferences.Set("da7a_0", saved);
            Preferences.ReportDamage();
        });
        Assert.Equal((30, false), (player.level, player.CurrentProfileLoader!.IsLost));
        TakeErrors();
        StartAnew();

        // Damage is reported again but no game is stored this time, so the game counts as lost and
        // a new one begins.
        player = Open(Preferences.ReportDamage);
        Assert.Equal((1, true), (player.level, player.CurrentProfileLoader!.IsLost));
        TakeErrors();
    }

    [Fact]
    public void A_game_that_breaks_off_loads_only_when_no_whole_one_is_left()
    {
        // Slot 0 keeps 4/8 of its text and slot 1 keeps 5/8. A whole slot 1 wins over a cut slot
        // 0, and when both are cut the level 20 of the longer rest is expected instead of a new
        // profile.
        void CutOff(params int[] slots)
        {
            foreach (var slot in slots)
                Damage($"data_{slot}", text => text[..(text.Length * (4 + slot) / 8)]);
        }

        var player = Open(() =>
        {
            Store(Town(30), 0);
            Store(Town(20), 1);
            CutOff(0);
        });
        Assert.Equal((20, 20), (player.level, Purse.Coins));
        TakeErrors();
        StartAnew();

        player = Open(() =>
        {
            Store(Town(30), 0);
            Store(Town(20), 1);
            CutOff(0, 1);
        });
        Assert.Equal(20, player.level);
        Assert.False(player.IsNewProfile);
        TakeErrors();
    }

    [Fact]
    public void Without_any_readable_game_a_new_one_begins_and_the_backups_stay()
    {
        string[] before = [];
        var player = Open(() =>
        {
            for (var slot = 0; slot < 3; slot++)
            {
                Store(Town(30 - slot), slot);
                Damage($"data_{slot}", text => text[..20]);
            }
            before = [.. Slots];
        });
        Assert.Contains(TakeErrors(), error => error.StartsWith("No saved game can be read"));
        player.Save(forced: false);
        Assert.Equal(before[1..], Slots.Skip(1));
    }

    [Fact]
    public void A_deleted_game_begins_anew_without_complaint()
    {
        var player = Open();
        player.level = 20;
        player.Save(forced: false);
        player.Delete();
        Assert.True(PlayerProfileLocal.GotSaves);
        StartAnew();
        player = Open();
        Assert.Equal((1, true), (player.level, player.IsNewProfile));
    }

    [Fact]
    public void No_scribbling_on_the_slots_ever_costs_a_town()
    {
        var random = new Random(20);
        int[] levels = [30, 20, 10];
        var packed = levels.ToDictionary(level => level, level => PlayerProfileLocal.Encode(ZipFile.Save(Town(level), Password)));
        for (var round = 0; round < 2000; round++)
        {
            StartAnew();
            random.Shuffle(levels);
            string[] slots = [.. levels.Select(level => packed[level])];
            for (var changes = random.Next(1, 4); changes > 0; changes--)
                Scribble(ref slots[random.Next(3)], random);
            var player = Open(() =>
            {
                foreach (var (slot, text) in slots.Index())
                    Preferences.Set($"data_{slot}", text);
            });
            Assert.True(player.Loaded);
            // Compares the texts instead of noting which slots were hit, because a scribble can
            // change nothing, such as cutting off the first 0 letters.
            var untouched = levels.Index().Where(town => slots[town.Index] == packed[town.Item]).Select(town => town.Index).ToList();
            if (untouched.Count > 0)
            {
                // The first untouched slot has to load unless an earlier, scribbled one can still
                // be read. With levels 10 30 20 and only slot 0 hit, untouched[0] is 1, so 10 or
                // 30 may load but not 20.
                Assert.Contains(player.level, levels[..(untouched[0] + 1)]);
                Assert.Equal(player.level, Purse.Coins);
                // A whole town must rest in a backup slot after loading, since the next save
                // writes over slot 0.
                Assert.True(HoldsWholeTown(1) || HoldsWholeTown(2));
            }
            TakeErrors();
        }
    }

    [Fact]
    public void With_every_file_damaged_a_town_that_still_stands_in_one_is_found()
    {
        var path = Path.Combine(DataFolder.Path, "preferences");
        foreach (var level in new[] { 20, 30 })
        {
            Preferences.Open(new FileStore(path));
            Store(Town(level));
            Preferences.FlushAndWait();
        }
        var (newer, older) = (File.ReadAllBytes(path), File.ReadAllBytes(path + ".old"));
        var random = new Random(4);
        for (var round = 0; round < 100; round++)
        {
            StartAnew();
            // One of the two only lost its seal.
            var isNewerHit = round % 2 == 0;
            // Even rounds change one byte from place 100 on in the newer file and byte 0 of the
            // older one; odd rounds do the reverse. Either town, 20 or 30, may be found as long as
            // the coins match the level.
            File.WriteAllBytes(path, Scribble(newer, isNewerHit ? random.Next(100, newer.Length) : 0));
            File.WriteAllBytes(path + ".old", Scribble(older, isNewerHit ? 0 : random.Next(100, older.Length)));
            var player = Open(() => Preferences.Open(new FileStore(path)));
            Assert.True(player.level == Purse.Coins && player.level >= 20);
            TakeErrors();
        }

        static byte[] Scribble(byte[] file, int place) => [.. file[..place], (byte)'#', .. file[(place + 1)..]];
    }

    static bool HoldsWholeTown(int slot)
    {
        var profile = new Dictionary<string, string>();
        // A letter above z, which a scribble can bring in, rules the slot out even if the text
        // could still be decoded. The entries must then equal one of the three towns, in the same
        // order.
        return Preferences.GetText($"data_{slot}").All(letter => letter <= 'z')
            && PlayerProfileLocal.LoadFromPrefs(profile, Password, $"data_{slot}") && new[] { 30, 20, 10 }.Any(level => Town(level).SequenceEqual(profile));
    }

    /// <summary>
    /// Loses the end, loses the start, repeats the start (abcd at place 2 becomes ababcd), flips
    /// one bit or overwrites up to 20 letters.
    /// </summary>
    static void Scribble(ref string slot, Random random)
    {
        // An earlier scribble may have cut off everything, and text[place] would then be out of
        // range.
        if (slot == "")
            return;
        var text = slot.ToCharArray();
        var place = random.Next(text.Length);
        switch (random.Next(5))
        {
            case 0:
                text = text[..place];
                break;
            case 1:
                text = text[place..];
                break;
            case 2:
                text = [.. text[..place], .. text];
                break;
            case 3:
                text[place] ^= (char)(1 << random.Next(8));
                break;
            case 4:
                random.GetItems("AZaz09+/=\n\0é".AsSpan(), Math.Min(20, text.Length - place)).CopyTo(text, place);
                break;
        }
        slot = new(text);
    }

    static Dictionary<string, string> Town(int level) => new()
    {
        ["purse"] = $$"""{"c":{{level}}}""",
        ["en"] = string.Concat(Enumerable.Range(0, 20).Select(i => $$"""{"id":{{i * level}}},""")),
        ["lvl"] = $"{level}",
        ["ver"] = "1.0",
    };

    static void Damage(string key, Func<string, string> change) => Preferences.Set(key, change(Preferences.GetText(key)));
}
