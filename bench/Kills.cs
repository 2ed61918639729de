/*
 * Plays two parts in separate processes. Try puts a grown town into a temporary folder and starts
 * this program as a victim again and again on that folder. The victim, in Play, loads the town,
 * plays and saves, and tells each step on its output as a word and a hash of the town. Try
 * compares each loaded hash with those that the last confirmed or unfinished save allows.
 */
using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using Tervik.Town.Tests.Playing;

namespace Tervik.Bench;

/// <summary>Kills the game again and again while somebody plays, and looks whether every save that was confirmed is there afterwards.</summary>
static class Kills
{
    /// <summary>Seconds until the game is killed at the latest, from its first save on.</summary>
    const double LongestLife = 3;

    public static int Try(int count)
    {
        var folder = Directory.CreateTempSubdirectory("killed-").FullName;
        var (chance, failures) = (new Random(1), 0);
        Preferences.Open(Victim.FileIn(folder));
        PlayerProfileLocal.SaveToPrefs(ChangedSave.Grown, PlayerProfile.GetPassword(Player.Sole), "data_0");
        Preferences.FlushAndWait();
        // Holds the hashes that the next start may load. With A confirmed, "saving B" allows A and
        // B, and "saved B" leaves only B.
        HashSet<string> allowed = [Victim.Mark(ChangedSave.Grown)];
        for (var i = 0; i < count; i++)
        {
            using var game = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["victim", folder, $"{i}"]) { RedirectStandardOutput = true })!;
            while (game.StandardOutput.ReadLine() is { } line)
            {
                var (news, town) = (line.Split(' ')[0], line.Split(' ')[^1]);
                if (news == "loaded" && !allowed.Contains(town))
                {
                    failures++;
                    Console.WriteLine($"FAILED {i}: what was confirmed isn't there");
                }
                else if (news == "stuck")
                {
                    failures++;
                    Console.WriteLine($"FAILED {i}: {line}");
                }
                // A loaded town counts as the new state even after a failure, so one loss isn't
                // told again at the next start. Each save of a changed town sets a timer of up to
                // three seconds, and the first to run out kills the game.
                if (news is "loaded" or "saved")
                    allowed = [town];
                else if (news == "saving" && allowed.Add(town) && allowed.Count == 2)
                    _ = Task.Delay(TimeSpan.FromSeconds(chance.NextDouble() * LongestLife)).ContinueWith(_ => game.Kill());
            }
            game.WaitForExit();
            // 0 and 1 are ordinary ends and 134 is an abort, 128 + 6. A killed process ends with
            // another code, on Linux 137.
            if (game.ExitCode is 0 or 1 or 134)
            {
                failures++;
                Console.WriteLine($"FAILED {i}: ended before it was killed");
            }
        }
        Directory.Delete(folder, recursive: true);
        Console.WriteLine($"{count - failures} of {count} kills did no harm.");
        return failures > 0 ? 1 : 0;
    }

    /// <summary>Plays until it is killed, and tells before and after each save what that holds.</summary>
    public static int Play(string folder, int seed)
    {
        // Has to be set before there is a Victim, since Enter opens the store in this folder.
        Victim.Folder = folder;
        using var player = new Victim(seed);
        while (true)
        {
            player.PlayOn(deeds: 3);
            Player.Current.Save(forced: true);
            var town = Victim.Mark(Player.param);
            // Told before the flush, because a kill may come after the town is written but before
            // "saved" is told.
            Console.WriteLine($"saving {town}");
            Preferences.FlushAndWait();
            Console.WriteLine($"saved {town}");
        }
    }

    sealed class Victim(int seed) : Newcomer(seed, restless: 0)
    {
        public static string Folder { get; set; } = "";

        public static FileStore FileIn(string folder) => new(Path.Combine(folder, "preferences"));

        /// <summary>
        /// Sorts the sections by key, so that the order in the dictionary doesn't change the hash.
        /// </summary>
        public static string Mark(Dictionary<string, string> profile) =>
            Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Concat(profile.OrderBy(section => section.Key, StringComparer.Ordinal).Select(section => section.Key + section.Value)))));

        public void PlayOn(int deeds)
        {
            // With three deeds the condition is false three times and true at the fourth check.
            var done = 0;
            PlayUntil(() => done++ == deeds);
        }

        /// <summary>
        /// Tells the hash of what is stored before the game itself loads it, so that Try judges the
        /// save and not what the game makes of it.
        /// </summary>
        protected override void Enter()
        {
            Clock.Utc = DateTime.UtcNow;
            Preferences.Open(FileIn(Folder));
            var saved = new Dictionary<string, string>();
            PlayerProfileLocal.LoadFromPrefs(saved, PlayerProfile.GetPassword(Player.Sole), "data_0");
            Console.WriteLine($"loaded {Mark(saved)}");
            base.Enter();
            // Only saves that are told count.
            Player.Current.AutosaveStop();
            if (!Player.Current.Loaded)
                Console.WriteLine($"stuck {Player.Current.LastLoadError?.ReplaceLineEndings(" ")}");
        }
    }
}
