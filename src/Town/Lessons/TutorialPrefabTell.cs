namespace Tervik.Town.Lessons;

/// <summary>Says a line until the player has read it and asks for more. Whoever opens a window over it or is shown a scene hears it again afterwards.</summary>
[StageName("Windows/Tell")]
public sealed class TutorialPrefabTell : TutorialPrefabLesson
{
    [Designer] StringLocale Text { get; set; } = new("");

    protected override void OnBegin()
    {
        var first = AddStage<TutorialConditionNoWindows>(-1);
        (first.IgnoreDrag, first.IgnoreRestrictions) = (false, false);
        AddExecute(LetOthersFinish);
        this.AddDialog(Text, false, TutorialPosition.TopLeft, false, SpeakerObject);
        AddStage<TutorialActionWait>(-1);
        AddStage<TutorialActionGoTo>(-1).Target = first;
        UITutorialInterface.NextButton?.Clicked.Raised += OnNext;
    }

    protected override void OnEnd()
    {
        UITutorialInterface.NextButton?.Clicked.Raised -= OnNext;
        base.OnEnd();
    }

    void LetOthersFinish()
    {
        if (UITutorialInterface.IsOpen())
            StateChange(Stages.Find(stage => stage is TutorialActionWait));
    }

    /// <summary>By now the line has gone. The button may also have been about somebody else's.</summary>
    void OnNext()
    {
        if (currentStage is TutorialActionWait)
            Complete();
    }
}
