namespace Tervik.SDK.Tutorial;

/// <summary>Plays several branches at once, until all of them are done or any one is.</summary>
[StageName("Branch/Parallel")]
public sealed class TutorialParallel : TutorialBranch<TutorialPrefab>
{
    /// <summary>Whether one branch is enough.</summary>
    [Designer] public bool AnyIsFine { get; set; }

    /// <summary>Always null, so that every branch that completes makes itself heard.</summary>
    public override TutorialStage? currentStage => null;

    public override void StateChange(TutorialStage? stage) { }

    public override void TryContinue()
    {
        if (IsPlaying && (AnyIsFine ? Stages.Exists(branch => branch.IsComplete) : Stages.TrueForAll(branch => branch.IsComplete)))
            Complete();
    }

    protected override void Begin()
    {
        TellStart();
        if (Stages.Count == 0)
            Complete();
        foreach (var branch in Stages)
        {
            if (IsComplete)
                return;
            branch.StageBegin();
        }
    }

    protected override void End()
    {
        ReleaseCamera();
        foreach (var branch in Stages)
            if (!branch.IsComplete || branch.IsPlaying)
                branch.StageEnd();
        TellStop();
    }
}
