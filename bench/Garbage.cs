using Tervik.Town.Tests.Playing;

namespace Tervik.Bench;

/// <summary>What is left behind in a town that has grown, while somebody plays and while he only looks on, at 60 frames a second.</summary>
sealed class Garbage : Newcomer
{
    const int Level = 10, Minutes = 10;
    const double FrameTime = 1 / 60.0;

    readonly Picture picture = new();
    readonly Dictionary<string, double> ofDeeds = [];

    /// <summary>In bytes, frame by frame.</summary>
    readonly List<double> frames = [];

    bool isWatched;

    Garbage() : base(seed: 1, restless: 0) { }

    public static void Measure(Table table)
    {
        Table.Title($"A town of level {Level}");
        using var player = new Garbage();
        player.PlayTo(Level);
        new SceneObject("Watch").Add<Watch>().Run(player.Count());
        player.isWatched = true;
        var end = player.Clock.Utc.AddMinutes(Minutes);
        player.PlayUntil(() => player.Clock.Utc >= end);
        table.Row("garbage in a minute of play", player.frames.Sum() / 1e6 / Minutes, 10, "MB");
        foreach (var (deed, garbage) in player.ofDeeds.OrderByDescending(deed => deed.Value).Take(5))
            Console.WriteLine($"  {$"  when he {deed}",-56}{garbage / 1e6 / Minutes,11:0.###} MB");
        player.frames.Clear();
        player.Pass(60 * Minutes);
        // People make up their minds, and the game is saved. A model that is seen for the first time takes a megabyte, in whichever minute that is.
        table.Row("in a minute of looking on", player.frames.Sum() / 1e6 / Minutes, 1, "MB");
        table.Row("in most frames of it", Table.Median([.. player.frames]), 0, "B");
    }

    protected override string? Decide()
    {
        var before = frames.Count;
        var deed = base.Decide();
        if (deed?.Split(' ')[0] is { } kind)
            ofDeeds[kind] = ofDeeds.GetValueOrDefault(kind) + frames.Skip(before).Sum();
        return deed;
    }

    protected override void Pass(double seconds)
    {
        if (!isWatched)
        {
            base.Pass(seconds);
            return;
        }
        Page.Seconds += seconds;
        for (var passed = 0.0; passed < seconds; passed += FrameTime)
        {
            Clock.Advance(FrameTime);
            Frames(1, (float)FrameTime);
        }
    }

    /// <summary>What the player thinks between the frames doesn't count.</summary>
    IEnumerator Count()
    {
        while (true)
        {
            long? start = null;
            MainThread.Post(() => start = GC.GetAllocatedBytesForCurrentThread());
            yield return Wait.FrameEnd;
            DrawList.Refresh();
            picture.Gather(Camera.Main!);
            if (start != null)
                frames.Add(GC.GetAllocatedBytesForCurrentThread() - start.Value);
        }
    }

    sealed class Watch : Component;
}
