namespace Tervik.SDK.Timing;

/// <summary>Holds once the game clock has reached a time.</summary>
public sealed class DelayCondition(long startTime) : Delay.Condition
{
    readonly Moment start = startTime;

    /// <summary>All that are watched share one handler of the clock, so that thousands can come and go at once.</summary>
    static readonly HashSet<DelayCondition> watched = [];

    static DelayCondition() => Statics.OnReset(watched.Clear);

    public long StartTime => start;

    public override bool IsValid => Clocks.time >= start;

    public override void Subscribe()
    {
        if (watched.Count == 0)
            Clocks.OnTick += CheckAll;
        watched.Add(this);
    }

    public override void Unsubscribe()
    {
        watched.Remove(this);
        if (watched.Count == 0)
            Clocks.OnTick -= CheckAll;
    }

    static void CheckAll()
    {
        foreach (var condition in watched)
            if (condition.IsValid)
            {
                condition.CallConditionModified();
                return;
            }
    }
}
