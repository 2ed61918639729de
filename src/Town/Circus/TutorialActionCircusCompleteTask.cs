/*
 * Completes the circus task at Index, then ends the stage even when no circus was found, so that
 * the tutorial isn't held up.
 */
namespace Tervik.Town.Circus;

/// <summary>Fills a box of the circus, for nothing.</summary>
[StageName("Behaviour/EntityCircus/CompleteTask")]
public sealed class TutorialActionCircusCompleteTask : TutorialAction
{
    [Designer] int Index;

    protected override void Begin()
    {
        if (GetTarget<EntityCircus>() is { } circus)
            circus.CompleteTask(circus.Tasks.Get(Index), false, false);
        else
            Log.Error("Circus not selected");
        Complete();
    }
}
