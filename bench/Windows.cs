/*
 * Opens each showcase page five times in a running headless game, takes the median of its longest
 * frames and sets the three slowest pages against a frame of 16.7 ms.
 */
using System.Diagnostics;

namespace Tervik.Bench;

/// <summary>How long the player waits for a window after the tap: the longest frame until it has opened.</summary>
static class Windows
{
    const int Openings = 5;

    public static void Measure(Table table)
    {
        Table.Title("Windows in the real town");
        using var run = new HeadlessRun();
        Assets.Open(ContentFiles.Shipped);
        Beginning.Start();
        for (var i = 0; i < 1_000; i++)
            Step();
        // The query runs only when the loop below asks for it, and sorting opens all pages before
        // the first row. Of five sorted times, index 2 is the median.
        var longest = Showcase.All.Select(page => (page.Name, Time: Enumerable.Range(0, Openings).Select(_ => Open(page)).Order().ElementAt(Openings / 2))).OrderByDescending(window => window.Time);
        foreach (var (name, time) in longest.Take(3))
            table.Row($"opening the {name}, one of the slowest", time * 1e3, 1000 / 60.0, "ms");
    }

    static double Open(Showcase page)
    {
        // Taken before the page opens, so the first frame's time includes the opening itself.
        var start = Stopwatch.GetTimestamp();
        page.Open();
        var longest = 0.0;
        for (var i = 0; i < 30; i++)
        {
            Step();
            longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalSeconds);
            start = Stopwatch.GetTimestamp();
        }
        GUIManager.CloseAllWindows(forced: true);
        // Closing gets its own frames, which aren't timed.
        for (var i = 0; i < 30; i++)
            Step();
        return longest;
    }

    static void Step()
    {
        Loop.Step(1 / 60f);
        DrawList.Refresh();
    }
}
