namespace Tervik.SDK.Timing;

/// <summary>Holds once the game clock has reached a time.</summary>
public sealed class DelayCondition(long startTime) : Delay.Condition
{
    public long StartTime => startTime;

    public override bool IsValid => Clocks.time >= startTime;

    public override void Subscribe() => Clocks.OnTick += CheckCondition;

    public override void Unsubscribe() => Clocks.OnTick -= CheckCondition;

    void CheckCondition()
    {
        if (IsValid)
            CallConditionModified();
    }
}
