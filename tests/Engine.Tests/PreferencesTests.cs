/*
 * Checks that preferences outlast a run, also when it was killed, the file was damaged or the disk
 * took nothing. Open gives the static Preferences a new FileStore on the same path, which serves
 * as the next run. Between two calls the tests change the file on disk. SaveTwice leaves "new" in
 * the file with "old" as the state before it, and AssertFallsBack checks that a damaged file
 * yields "old".
 */
namespace Tervik.Engine.Tests;

public sealed class PreferencesTests : FreshRun
{
    /// <summary>
    /// Worked out at each use, as DataFolder.Path can change during a test.
    /// </summary>
    static string FilePath => Path.Combine(DataFolder.Path, "preferences");

    [Fact]
    public void What_was_set_is_there_in_the_next_run()
    {
        Open();
        // Quotes, an equals sign, a line break and letters beyond ASCII must come back unchanged,
        // whatever the file uses to part its entries.
        Preferences.Set("town", "Grünau \"+/=\" 🥕\n");
        Preferences.Set("fps", -60);
        Preferences.Set("volume", 0.1f);
        Preferences.Set("gone", "x");
        Preferences.Remove("gone");
        // No Flush before it: closing must save by itself.
        App.Close();

        Open();
        Assert.Equal("Grünau \"+/=\" 🥕\n", Preferences.GetText("town"));
        Assert.Equal((-60, 0.1f), (Preferences.GetInt("fps"), Preferences.GetFloat("volume")));
        // A removed name gives the fallback, and so does a text asked for as a number.
        Assert.Equal((false, "?", 7), (Preferences.Has("gone"), Preferences.GetText("gone", "?"), Preferences.GetInt("town", 7)));
    }

    [Fact]
    public void A_killed_run_loses_only_what_was_not_flushed()
    {
        Preferences.Set("a", 1);
        Preferences.Flush();
        Preferences.Set("a", 2);
        Preferences.Set("b", 2);
        // StartAnew drops what wasn't flushed, as a killed run would, so a is 1 again and b is
        // gone. Restart below keeps b without a Flush.
        StartAnew();
        Assert.Equal((1, 0), (Preferences.GetInt("a"), Preferences.GetInt("b")));
        Preferences.Set("b", 2);
        Restart();
        Assert.Equal((1, 2), (Preferences.GetInt("a"), Preferences.GetInt("b")));
    }

    [Fact]
    public void Only_one_game_at_a_time_has_the_folder()
    {
        // While the lock is held, a second Take with no time to wait gives null. Disposing of it
        // frees the folder for the next.
        using (FolderLock.Take(DataFolder.Path, TimeSpan.Zero))
            Assert.Null(FolderLock.Take(DataFolder.Path, TimeSpan.Zero));
        using var next = FolderLock.Take(DataFolder.Path, TimeSpan.Zero);
        Assert.NotNull(next);
    }

    [Fact]
    public void A_file_cut_off_anywhere_gives_the_state_before_it()
    {
        var whole = SaveTwice();
        // Starts with the empty file and ends one byte short of the whole one.
        for (var length = 0; length < whole.Length; length++)
            AssertFallsBack(whole[..length]);
    }

    [Fact]
    public void A_file_scribbled_on_gives_the_state_before_it()
    {
        var whole = SaveTwice();
        // A fixed seed, so a failure can be repeated.
        var random = new Random(5);
        for (var i = 0; i < 200; i++)
        {
            var scribbled = whole.ToArray();
            // Flips exactly one bit, so the file always differs from the good one.
            scribbled[random.Next(whole.Length)] ^= (byte)(1 << random.Next(8));
            AssertFallsBack(scribbled);
        }
        // Even a space too many at the end counts as damage.
        AssertFallsBack([.. whole, (byte)' ']);
    }

    [Fact]
    public void A_save_that_was_never_finished_changes_nothing()
    {
        var whole = SaveTwice();
        // Half a file under the name with ".new" is what a save broken off would leave. It must
        // neither be read nor stand in the way of the next save.
        File.WriteAllBytes(FilePath + ".new", whole[..40]);
        Open();
        Assert.Equal("new", Preferences.GetText("carrots"));
        Preferences.Set("carrots", "newer");
        Preferences.FlushAndWait();
        Open();
        Assert.Equal("newer", Preferences.GetText("carrots"));
    }

    [Fact]
    public void After_damage_the_next_save_still_leaves_a_good_state_before_it()
    {
        SaveTwice();
        File.WriteAllText(FilePath, "scribble");
        Open();
        // The store has fallen back to "old". This save must not keep the scribble as the state
        // before it, or the second damage would leave nothing to fall back to.
        Preferences.Set("carrots", "third");
        Preferences.FlushAndWait();
        File.WriteAllText(FilePath, "scribble");
        Open();
        Assert.Equal("old", Preferences.GetText("carrots"));
    }

    [Fact]
    public void A_folder_that_takes_nothing_is_told_once_and_the_game_goes_on()
    {
        File.WriteAllText(FilePath, "");
        var told = new List<string>();
        Log.Written += entry => told.Add(entry.Text);
        // The path leads through a file as if it were a folder, so no save can succeed. The values
        // live on in memory, and three failures are told once.
        Preferences.Open(new FileStore(Path.Combine(FilePath, "preferences")));
        for (var i = 0; i < 3; i++)
        {
            Preferences.Set("carrots", i);
            Preferences.FlushAndWait();
        }
        Assert.Equal(2, Preferences.GetInt("carrots"));
        Assert.Single(told);
    }

    [Fact]
    public void What_a_full_disk_has_not_taken_is_written_once_there_is_room()
    {
        var path = Path.Combine(FilePath, "preferences");
        File.WriteAllText(FilePath, "full");
        Preferences.Open(new FileStore(path));
        Preferences.Set("carrots", 3);
        Preferences.FlushAndWait();
        Frames(1);
        File.Delete(FilePath);
        // Nothing was set since the failed save, so this works only if the value still counts as
        // unsaved.
        Preferences.FlushAndWait();
        Preferences.Open(new FileStore(path));
        Assert.Equal(3, Preferences.GetInt("carrots"));
    }

    [Fact]
    public void The_last_of_many_saves_wins()
    {
        Open();
        // A long text makes saving slow enough for the next Flush to come while one is under way.
        // An older save must not end up on top of a newer one.
        var town = new string('c', 300_000);
        for (var i = 0; i < 50; i++)
        {
            Preferences.Set("town", town);
            Preferences.Set("count", i);
            Preferences.Flush();
        }
        Preferences.FlushAndWait();
        Open();
        Assert.Equal((town, 49), (Preferences.GetText("town"), Preferences.GetInt("count")));
    }

    [Fact]
    public void The_device_keeps_its_id()
    {
        var id = DeviceId.Value;
        Restart();
        Assert.Equal(id, DeviceId.Value);
        Assert.Matches("^[0-9a-f]{16}$", id);

        // The id belongs to the data folder: another folder has another id.
        DataFolder.Path += "/elsewhere";
        Restart();
        DataFolder.Path += "/elsewhere";
        Assert.NotEqual(id, DeviceId.Value);
    }

    static void Open() => Preferences.Open(new FileStore(FilePath));

    /// <summary>
    /// Waits after either state, so that "old" is wholly written before "new" takes its place.
    /// </summary>
    static byte[] SaveTwice()
    {
        Open();
        foreach (var state in new[] { "old", "new" })
        {
            Preferences.Set("carrots", state);
            Preferences.FlushAndWait();
        }
        return File.ReadAllBytes(FilePath);
    }

    static void AssertFallsBack(byte[] damaged)
    {
        File.WriteAllBytes(FilePath, damaged);
        Open();
        Assert.Equal("old", Preferences.GetText("carrots"));
        // The damaged file must be kept aside unchanged. Of several, the name that sorts last is
        // taken for the newest.
        var aside = Directory.GetFiles(DataFolder.Path, "preferences.damaged-*").Max()!;
        Assert.Equal(damaged, File.ReadAllBytes(aside));
    }
}
