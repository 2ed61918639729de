using System.Diagnostics;
using Tervik.Town.Tests.Playing;

namespace Tervik.Bench;

/// <summary>Plays a new town up to a level and tells how long that takes people, and where they have to wait.</summary>
static class Playing
{
    /// <param name="folder">Where the town of each level is kept, for <c>./play --data FOLDER/LEVEL</c>.</param>
    public static int Play(int level, int seed, string? folder)
    {
        var watch = Stopwatch.StartNew();
        using var player = new Newcomer(seed);
        try
        {
            for (var next = 2; next <= level; next++)
            {
                player.PlayTo(next);
                if (folder != null)
                    Keep(Path.Combine(folder, $"{next}"));
            }
        }
        catch (InvalidOperationException stuck)
        {
            Console.WriteLine(stuck.Message);
        }
        var errors = player.TakeErrors();
        Console.WriteLine($"{player.Diary}\n{string.Join('\n', errors)}\nplayed in {watch.Elapsed.TotalSeconds:0} s, {errors.Count} errors");
        return errors.Count;
    }

    static void Keep(string folder)
    {
        Player.Current.Save(forced: true);
        Directory.CreateDirectory(folder);
        var file = new FileStore(Path.Combine(folder, "preferences"));
        file.Save(Preferences.Keys.ToDictionary(key => key, key => new Lazy<string>(Preferences.GetText(key))));
        file.Finish();
    }
}
