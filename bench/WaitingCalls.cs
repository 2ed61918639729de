/*
 * Steps the loop once with no waiting calls and once with 10,000 behind a condition that stays
 * false, and reports the difference, so that the cost of the rest of the frame drops out.
 */
namespace Tervik.Bench;

/// <summary>What calls that wait for a free screen cost while it stays busy.</summary>
static class WaitingCalls
{
    public static void Measure(Table table)
    {
        Table.Title("A frame with queued calls whose conditions don't change");
        var empty = Measure(0);
        // Seconds times 1e6 are µs; noise that would make the difference negative counts as 0.
        table.Row("10,000 waiting calls, more than none", Math.Max(0, Measure(10_000) - empty) * 1e6, 0.2, "µs");
    }

    static double Measure(int calls)
    {
        Statics.Reset();
        new SceneObject("town").Add<Delay>();
        var busy = new Busy();
        for (var i = 0; i < calls; i++)
            Delay.Queue.CallInQueue(() => { }, [busy], Delay.Priority.Normal);
        // What only the first frames do stays out of the measured time.
        for (var i = 0; i < 10; i++)
            Loop.Step(0.1f);
        var seconds = Table.Seconds(() => Loop.Step(1 / 60f), 10_000);
        Statics.Reset();
        return seconds;
    }

    sealed class Busy : Delay.Condition
    {
        public override bool IsValid => false;
        public override void Subscribe() { }
        public override void Unsubscribe() { }
    }
}
