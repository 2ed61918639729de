/*
 * Starts a saving program repeatedly in the same folder and kills it at a random moment, to show
 * that a kill leaves a whole save behind. Each new start tells which game it found, and this is
 * compared with the last save told before the kill. Three such series run side by side, each in
 * its own folder.
 */
using System.Diagnostics;

namespace Tervik.SDK.Tests.Players;

public class KilledWhileSavingTests
{
    const int Towns = 3;
    const int Kills = 4;

    [Fact]
    public async Task A_program_killed_while_it_saves_leaves_the_game_before_or_after() =>
        await Task.WhenAll(Enumerable.Range(0, Towns).Select(KillAgainAndAgain));

    static async Task KillAgainAndAgain(int seed)
    {
        var random = new Random(seed);
        var folder = Directory.CreateTempSubdirectory().FullName;
        var last = 0;
        for (var kill = 0; kill < Kills; kill++)
        {
            var told = await SaveUntilKilled(folder, random.NextDouble() * 10);
            // If 12 was the last number told, the next start may find 12, or 13 when the kill came
            // between saving and telling.
            Assert.InRange(int.Parse(told[0]), last, last + 1);
            last = int.Parse(told[^1]);
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Everything that the program told, line by line, from the game it found to the last that it saved.</summary>
    static async Task<string[]> SaveUntilKilled(string folder, double milliseconds)
    {
        // A null extension strips the ending, giving the executable's name outside Windows.
        var program = Path.ChangeExtension(typeof(SavingProgram).Assembly.Location, OperatingSystem.IsWindows() ? "exe" : null);
        using var process = Process.Start(new ProcessStartInfo(program)
        {
            Environment = { [SavingProgram.Folder] = folder },
            RedirectStandardOutput = true,
        })!;
        string[] told = [await ReadLine(), await ReadLine()];
        await Task.Delay(TimeSpan.FromMilliseconds(milliseconds));
        process.Kill();
        // Lines already in the pipe outlive the process and still count.
        var saved = await process.StandardOutput.ReadToEndAsync();
        await process.WaitForExitAsync();
        return [.. told, .. saved.Split('\n', StringSplitOptions.RemoveEmptyEntries)];

        async Task<string> ReadLine() => (await process.StandardOutput.ReadLineAsync())!;
    }
}
