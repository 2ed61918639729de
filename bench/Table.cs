using System.Diagnostics;

namespace Tervik.Bench;

/// <summary>Measures and prints each figure beside its limit.</summary>
sealed class Table
{
    const int Rounds = 15;

    /// <summary>What the compiler needs to make code as fast as it is after some minutes of play.</summary>
    const int WarmUpRounds = 50;
    static readonly TimeSpan WarmUp = TimeSpan.FromSeconds(0.5);

    public bool AllWithin { get; private set; } = true;

    public static void Title(string title) => Console.WriteLine($"\n{title,-58}{"measured",14}{"limit",14}");

    public void Row(string what, double measured, double limit, string unit)
    {
        var isWithin = measured <= limit;
        AllWithin &= isWithin;
        Console.WriteLine($"  {what,-56}{measured,11:0.###} {unit,-3}{limit,10:0.###} {unit,-3}{(isWithin ? "" : " OVER")}");
    }

    /// <summary>The median time of one call, in seconds, after a warm-up. What happens between the rounds doesn't count.</summary>
    public static double Seconds(Action action, int calls = 1, Action? between = null)
    {
        var start = Stopwatch.GetTimestamp();
        for (var round = 0; round < WarmUpRounds || Stopwatch.GetElapsedTime(start) < WarmUp; round++)
            Round();
        var times = new double[Rounds];
        for (var round = 0; round < Rounds; round++)
            times[round] = Round();
        return Median(times);

        double Round()
        {
            var start = Stopwatch.GetTimestamp();
            for (var i = 0; i < calls; i++)
                action();
            var seconds = Stopwatch.GetElapsedTime(start).TotalSeconds / calls;
            between?.Invoke();
            return seconds;
        }
    }

    public static double Median(double[] values)
    {
        Array.Sort(values);
        return values[values.Length / 2];
    }

    /// <summary>Bytes that one call leaves behind on this thread, after a warm-up. What happens only now and then, such as a walk to a new place, doesn't count.</summary>
    public static double Garbage(Action action, int calls = 100)
    {
        for (var i = 0; i < calls; i++)
            action();
        var garbage = new double[calls];
        for (var i = 0; i < calls; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            action();
            garbage[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        return Median(garbage);
    }
}
