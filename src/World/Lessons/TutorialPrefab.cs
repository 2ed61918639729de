namespace Tervik.SDK.Tutorial;

/// <summary>A branch whose stages are played one after the other. Derived classes may add stages when it begins; those go when it ends.</summary>
[StageName("Branch/Linear")]
public class TutorialPrefab : TutorialBranch<TutorialStage>
{
    /// <summary>What happens when the last stage is done.</summary>
    public enum StateRes
    {
        Continue,
        /// <summary>Ask again at once.</summary>
        Repeat,
        /// <summary>Wait until somebody calls <see cref="TryContinue"/>.</summary>
        Stop,
    }

    bool paused, hasPlayed;
    List<TutorialStage>? sourceStages;

    /// <summary>A name that no other branch in the game has.</summary>
    public string instanceName => Root is TutorialBase root ? $"{root.InstancePrefix}_{Autoname()}" : name;

    public override int GetCost()
    {
        var designed = IsPlaying ? sourceStages : Stages;
        return designed.CountSafe() == 0 ? 2 : base.GetCost();
    }

    /// <summary>Adds a stage that waits until other code completes it.</summary>
    public void AddPause() => AddStage<TutorialActionPause>(-1);

    /// <summary>Adds a stage that does something.</summary>
    public void AddExecute(Action action) => AddStage<TutorialActionExecute>(-1).Action = action;

    public override void TryContinue()
    {
        // An objective may be met before the turn of its branch, or after the branch is done.
        if (!IsPlaying || IsComplete)
            return;
        if (!paused && currentStage is { } done)
        {
            Leave(done);
            stageIndex++;
        }
        for (; ; stageIndex++)
        {
            if (!paused && WaitsAtEnd())
                return;
            paused = false;
            if (!Stages.IsInRange(stageIndex))
            {
                Finish();
                return;
            }
            // Some may have been completed before their turn.
            if (Stages[stageIndex] is not { IsComplete: false } next)
                continue;
            next.StageBegin();
            return;
        }
    }

    public override void StateChange(TutorialStage? stage)
    {
        if (currentStage is { } left)
            Leave(left);
        currentStage = stage;
        Stages.ResetAfter(stageIndex);
        if (currentStage is { } next)
            next.StageBegin();
        else
            Finish();
    }

    protected override void Begin()
    {
        sourceStages = [.. Stages];
        // What was done the last time is to be done again.
        if (hasPlayed)
            Stages.ResetAfter(-1);
        hasPlayed = true;
        TellStart();
        OnBegin();
        // The hook may have completed or ended the branch already.
        if (!IsPlaying || IsComplete)
            return;
        if (Stages.Count == 0 && ContinueOnEmpty())
        {
            TryContinue();
            return;
        }
        (stageIndex, paused) = (0, false);
        currentStage?.StageBegin();
    }

    protected override void End()
    {
        currentStage?.StageEnd();
        ReleaseCamera();
        OnEnd();
        TellStop();
        currentStage = null;
        if (sourceStages == null)
            return;
        // At the end of the frame, since one of them may be the caller.
        foreach (var added in Stages.Except(sourceStages))
            ((Component)added).Destroy();
        Stages = sourceStages;
        sourceStages = null;
    }

    /// <summary>Whether a branch without stages is done as soon as it begins.</summary>
    protected virtual bool ContinueOnEmpty() => true;

    /// <summary>The place to add stages.</summary>
    protected virtual void OnBegin() { }

    protected virtual void OnEnd() { }

    protected virtual StateRes OnStageChangedLast() => StateRes.Continue;

    protected virtual void OnStageChanged(TutorialStage completeStage) { }

    void Leave(TutorialStage stage)
    {
        stage.StageEnd();
        OnStageChanged(stage);
    }

    void Finish()
    {
        currentStage = null;
        Complete();
    }

    bool WaitsAtEnd()
    {
        if (stageIndex != Stages.Count)
            return false;
        StateRes answer;
        do
            answer = OnStageChangedLast();
        while (answer == StateRes.Repeat);
        return paused = answer == StateRes.Stop;
    }
}
