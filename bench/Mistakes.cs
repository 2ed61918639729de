using System.Diagnostics;

namespace Tervik.Bench;

/// <summary>
/// Starts the game again and again with one random thing changed in its content. Each time it has to work or to end in a list of mistakes:
/// no trace, no hang, no more than 1 GB. Programs of their own do it, since a crash would end this one.
/// </summary>
static class Mistakes
{
    const string MostMemory = "40000000";

    /// <summary>How many changes a program tries, since it takes seconds to start.</summary>
    const int Batch = 200;
    static readonly TimeSpan patience = TimeSpan.FromSeconds(60);

    /// <param name="subject">What the programs change.</param>
    public static int Try(int count, string subject = "mistakes")
    {
        var (next, failures) = (0, 0);
        Parallel.For(0, (Environment.ProcessorCount + 1) / 2, _ =>
        {
            while (Interlocked.Add(ref next, Batch) - Batch is var first && first < count)
                Interlocked.Add(ref failures, TryAside(subject, first, Math.Min(first + Batch, count)));
        });
        Console.WriteLine($"{count - failures} of {count} did no harm.");
        return failures > 0 ? 1 : 0;
    }

    /// <summary>Goes on after a crash with the change that follows.</summary>
    static int TryAside(string subject, int first, int last)
    {
        var failures = 0;
        while (first < last)
        {
            using var program = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [subject, $"{first}", $"{last}"])
            {
                RedirectStandardOutput = true,
                RedirectStandardError = true,
                Environment = { ["DOTNET_GCHeapHardLimit"] = MostMemory, ["DOTNET_TieredPGO"] = "0" },
            })!;
            program.ErrorDataReceived += (_, _) => { };
            program.BeginErrorReadLine();
            var change = "";
            while (program.StandardOutput.ReadLineAsync() is var reading && reading.Wait(patience) && reading.Result is { } line)
                if (line.StartsWith("FAILED", StringComparison.Ordinal))
                {
                    failures++;
                    Console.WriteLine(line);
                }
                else
                    (first, change) = (int.Parse(line.Split(' ')[0]) + 1, line);
            var isHanging = !program.WaitForExit(1000);
            if (isHanging)
                program.Kill();
            if (!isHanging && program.ExitCode == 0)
                break;
            if (change == "")
            {
                Console.WriteLine($"The program breaks off before its first change. To see why: dotnet run -c Release --project bench -- {subject} {first} {last}");
                Environment.Exit(1);
            }
            failures++;
            Console.WriteLine($"FAILED {change}: {(isHanging ? "hangs" : "crashes")}");
        }
        return failures;
    }

    /// <summary>Tells each change before it tries it.</summary>
    public static int TryHere(int first, int last)
    {
        for (var seed = first; seed < last; seed++)
        {
            var scribbler = new Tervik.Town.Tests.Scribbler(seed);
            var files = scribbler.Scribble();
            Console.WriteLine($"{seed} {scribbler.Change.ReplaceLineEndings(" ")}");
            if (Play(files) is { } failure)
                Console.WriteLine($"FAILED {seed} {scribbler.Change.ReplaceLineEndings(" ")}: {failure.ReplaceLineEndings(" ")}");
        }
        return 0;
    }

    static string? Play(IEnumerable<(string, byte[])> files)
    {
        try
        {
            using var run = new HeadlessRun();
            Assets.Open(new ContentFiles(files));
            if (Assets.LoadAll() is { Count: > 0 } mistakes)
                return mistakes.FirstOrDefault(mistake => mistake.IsUnforeseen)?.ToString();
            if (DataManager.Instance == null)
                return null;
            Beginning.Start();
            run.Play(5);
            return run.Logged.FirstOrDefault(entry => entry.Level == LogLevel.Error) is { } error ? $"{error.Text}\n{error.Trace}" : null;
        }
        catch (Exception error)
        {
            return error.ToString();
        }
    }
}
