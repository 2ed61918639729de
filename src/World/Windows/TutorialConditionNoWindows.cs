namespace Tervik.World.Windows;

/// <summary>Waits until the screen is free.</summary>
[StageName("Conditions/NoWindowsOpened")]
public sealed class TutorialConditionNoWindows : TutorialCondition
{
    QueueConditions mergedCondition;

    /// <summary>Whether something may be dragged about.</summary>
    [Designer] public bool IgnoreDrag { get; set; } = true;

    /// <summary>Whether the interface may be out of reach.</summary>
    [Designer] public bool IgnoreRestrictions { get; set; } = true;
    [Designer] bool IgnoreWindows { get; set; }

    /// <summary>Whether the player may just be shown the way to something.</summary>
    [Designer] bool IgnorePointers { get; set; } = true;

    protected override void Subscribe()
    {
        mergedCondition = (IgnoreDrag ? 0 : QueueConditions.NoDragging) | (IgnoreWindows ? 0 : QueueConditions.Windows) | (IgnoreRestrictions ? 0 : QueueConditions.UIClickable);
        Enqueue();
    }

    protected override void Unsubscribe() => Delay.RemoveQueue(this);

    void Enqueue() => Delay.Queue.CallInQueue(this, CheckWindowQueue, mergedCondition, Delay.Priority.Normal);

    void CheckWindowQueue()
    {
        if (IgnorePointers || !FloatingGUI.IsPointing)
            Complete();
        else
            Delay.Call(() =>
            {
                if (IsPlaying)
                    Enqueue();
            });
    }
}
