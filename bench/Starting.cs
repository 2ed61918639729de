using System.Diagnostics;
using System.Globalization;

namespace Tervik.Bench;

/// <summary>How long the player waits after "./play".</summary>
static class Starting
{
    public const string StartVariable = "BENCH_START";
    public const string FirstPicture = "first picture: ";
    public const string Playable = "playable: ";

    const int Starts = 7;

    public static void Measure(Table table)
    {
        Table.Title("From \"./play\", built before");
        var folder = Directory.CreateTempSubdirectory("bench-").FullName;
        Play("--frames", "1", "--data", folder).WaitForExit();
        using var desktop = new Desktop();
        var (pictures, towns) = (new double[Starts], new double[Starts]);
        for (var i = 0; i < Starts; i++)
            (pictures[i], towns[i]) = Start(folder);
        Directory.Delete(folder, recursive: true);
        table.Row("to the first picture", Table.Median(pictures), 1, "s");
        table.Row("to a playable town", Table.Median(towns), 2, "s");
    }

    static (double Picture, double Town) Start(string folder)
    {
        Environment.SetEnvironmentVariable("DOTNET_STARTUP_HOOKS", typeof(Starting).Assembly.Location);
        Environment.SetEnvironmentVariable(StartVariable, Stopwatch.GetTimestamp().ToString());
        using var game = Play("--data", folder);
        Environment.SetEnvironmentVariable("DOTNET_STARTUP_HOOKS", null);
        var lines = game.StandardOutput.ReadToEnd().Split('\n');
        return (Find(FirstPicture), Find(Playable));

        double Find(string what) => double.Parse(lines.First(line => line.StartsWith(what))[what.Length..], CultureInfo.InvariantCulture);
    }

    static Process Play(params string[] arguments) =>
        Process.Start(new ProcessStartInfo(Path.Combine(ContentFiles.FindFolder(), "..", "play"), arguments) { RedirectStandardOutput = true })!;
}
