/*
 * Checks what the player is told when the town can't be saved, or when a saved one can't be read
 * completely. Saving is made to fail by putting a file where the store needs a folder. The failing
 * stores are made by the tests, so the warning must reach the town without its knowing them.
 * Damaged towns are written to the preferences before Enter, which then loads them.
 */
using Tervik.Town.Tests.Playing;

namespace Tervik.Town.Tests.Loading;

public class SaveWarningTests : TownRun
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_plays_where_nothing_can_be_saved_is_told_once(bool isKnownFromTheStart)
    {
        // In one case the failure comes before the town exists and must be remembered until there
        // is a place to show it. In the other it comes only afterwards.
        if (isKnownFromTheStart)
            FillDisk();
        Enter();
        FillDisk();
        Play(2);
        Assert.Contains("Your town can't be saved", TextsInSight());
        Click("OK");
        Play(1);
        FillDisk();
        Play(2);
        Assert.DoesNotContain("Your town can't be saved", TextsInSight());
    }

    [Fact]
    public void A_disk_that_is_full_again_after_it_had_room_is_told_again()
    {
        Enter();
        var disk = Path.Combine(DataFolder.Path, "disk");
        var store = new FileStore(Path.Combine(disk, "preferences"));
        for (var time = 0; time < 2; time++)
        {
            // A file named "disk" stands where the store needs a folder, so nothing can be written
            // below it.
            File.WriteAllText(disk, "full");
            Save();
            Assert.Contains("Your town can't be saved", TextsInSight());
            Click("OK");
            File.Delete(disk);
            // With the file out of the way this save succeeds, which makes the next failure a new
            // one that is worth telling.
            Save();
            Assert.DoesNotContain("Your town can't be saved", TextsInSight());
            // Makes room for the file of the next round. It would throw if the save had not
            // created the folder.
            Directory.Delete(disk, recursive: true);
        }

        void Save()
        {
            store.Save(new Dictionary<string, Lazy<string>>());
            store.Finish();
            Play(2);
        }
    }

    /// <summary>The letters are what has become of the latest town and the one before it: whole, a part unreadable, or cut off.</summary>
    [Theory]
    [InlineData("wc", null)]
    [InlineData("uw", "some of what you had may be missing")]
    [InlineData("cw", "some of what you had may be missing")]
    [InlineData("uu", "nothing you do now will be kept")]
    [InlineData("cc", "a new one begins")]
    public void Who_misses_something_of_his_town_reads_why(string towns, string? message)
    {
        var password = PlayerProfile.GetPassword(Player.Sole);
        // The position of the letter is the slot: "uw" puts a town with an unreadable part into
        // data_0 and a whole one into data_1.
        foreach (var (slot, state) in towns.Index())
        {
            var town = ChangedSave.Grown;
            if (state == 'u')
                town["zn"] = """{"o":5}""";
            PlayerProfileLocal.SaveToPrefs(town, password, $"data_{slot}");
            // Only the first 20 characters are kept.
            if (state == 'c')
                Preferences.Set($"data_{slot}", Preferences.GetText($"data_{slot}")[..20]);
        }
        Enter();
        Play(2);
        // Where no message is due, no text may contain "damaged". Otherwise at least one must
        // contain the expected words.
        Assert.Equal(message != null, TextsInSight().Any(text => text.Contains(message ?? "damaged", StringComparison.Ordinal)));
        TakeErrors();
    }

    [Fact]
    public void Nobody_looks_into_older_towns_while_the_newest_has_all_its_parts()
    {
        Enter();
        // Makes sure that data_0 holds a whole town before the older slot is spoiled.
        Player.Current.Save(forced: true);
        var damaged = PlayerProfileLocal.Decode(Preferences.GetText("data_0"));
        // One byte in the middle is changed and the result is encoded again, so the text itself
        // still decodes. Reading this town is expected to leave an error, and its absence shows
        // that nobody looked.
        damaged[damaged.Length / 2]++;
        Preferences.Set("data_1", PlayerProfileLocal.Encode(damaged));
        ComeBack();
        Assert.Empty(TakeErrors());
    }

    static void FillDisk()
    {
        var file = Path.Combine(DataFolder.Path, "full");
        File.WriteAllText(file, "");
        var store = new FileStore(Path.Combine(file, "preferences"));
        store.Save(new Dictionary<string, Lazy<string>>());
        store.Finish();
    }
}
