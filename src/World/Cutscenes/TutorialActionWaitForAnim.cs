namespace Tervik.World.Cutscenes;

/// <summary>Waits until the first target with an animator has done what it is doing.</summary>
[StageName("Visual/WaitForAnim")]
public sealed class TutorialActionWaitForAnim : TutorialAction
{
    /// <summary>Seconds more, or less.</summary>
    [Designer] float Offset { get; set; }

    protected override void Begin()
    {
        if (GetTargetObjects().Select(target => target.GetInChildren<Animator>(withInactive: true)).FirstOrDefault(found => found != null) is { } animator)
            Run(WaitForAnim(animator));
        else
            Complete();
    }

    protected override void End() => StopRoutines();

    IEnumerator WaitForAnim(Animator animator)
    {
        // What has just begun is known in the next frame.
        yield return null;
        yield return Wait.Seconds(Offset + animator.CurrentState().TimeLeft);
        Complete();
    }
}
