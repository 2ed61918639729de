using System.Diagnostics;
using Tervik.Town.Tests.Playing;

namespace Tervik.Bench;

/// <summary>Plays a new town up to level 10 and tells how long that takes people, and where they have to wait.</summary>
static class Playing
{
    public static int Play(int level, int seed)
    {
        var watch = Stopwatch.StartNew();
        using var player = new Newcomer(seed);
        try
        {
            player.PlayTo(level);
        }
        catch (InvalidOperationException stuck)
        {
            Console.WriteLine(stuck.Message);
        }
        var errors = player.TakeErrors();
        Console.WriteLine($"{player.Diary}\n{string.Join('\n', errors)}\nplayed in {watch.Elapsed.TotalSeconds:0} s, {errors.Count} errors");
        return errors.Count;
    }
}
