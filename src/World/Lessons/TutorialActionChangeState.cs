/*
 * Gives the target entities one configured state and completes at once.
 */
namespace Tervik.World.Lessons;

/// <summary>Changes what the targets are doing.</summary>
[StageName("Entities/ChangeState")]
public sealed class TutorialActionChangeState : TutorialActionAtOnce
{
    [Designer] EntityState NewState { get; set; }

    protected override void Act()
    {
        // Walks a copy, so a state change may alter Targets without breaking the loop.
        foreach (var target in Targets.ToList())
            target.CurrentEntityState = NewState;
    }
}
