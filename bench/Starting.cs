/*
 * Starts the real game seven times and takes the median of three times that it reports. Start has
 * the runtime load this assembly into the game, where StartupHook writes one line for each figure
 * and then quits. Play collects the output until the game ends, and Start picks the figures out by
 * their prefixes.
 */
using System.Diagnostics;
using System.Globalization;

namespace Tervik.Bench;

/// <summary>How long the player waits after "./play".</summary>
static class Starting
{
    /// <summary>
    /// These names and prefixes are shared with StartupHook, which runs in the other process, so
    /// both sides have to agree on them.
    /// </summary>
    public const string StartVariable = "BENCH_START";
    public const string FirstPicture = "first picture: ";
    public const string Playable = "playable: ";
    public const string FirstSave = "first save: ";

    const int Starts = 7;

    /// <summary>The first start may have to build the game. A game that takes longer will never end by itself.</summary>
    static readonly TimeSpan patienceWithBuild = TimeSpan.FromMinutes(10), patience = TimeSpan.FromMinutes(1);

    public static void Measure(Table table)
    {
        Table.Title("From \"./play\", built before");
        var folder = Directory.CreateTempSubdirectory("bench-").FullName;
        // Builds the game if need be and uses the folder once, so that neither counts in the
        // measured starts.
        Play(patienceWithBuild, "--frames", "1", "--data", folder);
        using var desktop = new Desktop();
        var (pictures, towns, saves) = (new double[Starts], new double[Starts], new double[Starts]);
        for (var i = 0; i < Starts; i++)
            (pictures[i], towns[i], saves[i]) = Start(folder);
        Directory.Delete(folder, recursive: true);
        table.Row("to the first picture", Table.Median(pictures), 1, "s");
        table.Row("to a playable town", Table.Median(towns), 2, "s");
        table.Row("what the first save holds up the game", Table.Median(saves) * 1e3, 16, "ms");
    }

    static (double Picture, double Town, double Save) Start(string folder)
    {
        Environment.SetEnvironmentVariable("DOTNET_STARTUP_HOOKS", typeof(Starting).Assembly.Location);
        // The game inherits this timestamp and counts from it, so the time the process takes to
        // start is included.
        Environment.SetEnvironmentVariable(StartVariable, Stopwatch.GetTimestamp().ToString());
        var lines = Play(patience, "--data", folder).Split('\n');
        Environment.SetEnvironmentVariable("DOTNET_STARTUP_HOOKS", null);
        return (Find(FirstPicture), Find(Playable), Find(FirstSave));

        double Find(string what) => double.Parse(lines.First(line => line.StartsWith(what))[what.Length..], CultureInfo.InvariantCulture);
    }

    /// <summary>What the game wrote until it ended.</summary>
    static string Play(TimeSpan patience, params string[] arguments)
    {
        using var game = Process.Start(new ProcessStartInfo(Path.Combine(ContentFiles.FindFolder(), "..", "play"), arguments) { RedirectStandardOutput = true })!;
        // Reading begins before the wait, as a full pipe would block the game.
        var output = game.StandardOutput.ReadToEndAsync();
        if (output.Wait(patience))
            return output.Result;
        // A child left running could hold the pipe open, and output.Result below would wait for
        // it.
        game.Kill(entireProcessTree: true);
        throw new TimeoutException($"The game didn't end within {patience.TotalMinutes:0} min. It wrote:\n{output.Result}");
    }
}
