/*
 * Asks once a frame whether enough entity and UI targets are active, until StageEnd takes
 * StageUpdate off the event.
 */
namespace Tervik.World.Lessons;

/// <summary>Waits until the targets can be seen.</summary>
[StageName("Conditions/TargetActive")]
public sealed class TutorialConditionTargetActive : TutorialCondition
{
    [Designer] bool AnyIsFine { get; set; } = true;

    protected override bool Holds()
    {
        var count = Targets.Count + UITargets.Count;
        var shown = Targets.Count(target => target.ViewGameObject is { IsActive: true }) + UITargets.Count(target => target.IsAlive() && target.IsActive);
        // No targets means nothing to wait for. With 1 of 3 shown, AnyIsFine is content, otherwise
        // all 3 are needed.
        return count == 0 || (AnyIsFine ? shown > 0 : shown == count);
    }

    protected override void Subscribe() => EnableUpdate();

    protected override void StageUpdate() => Check();
}
