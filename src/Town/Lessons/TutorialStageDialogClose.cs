namespace Tervik.Town.Lessons;

/// <summary>Takes away what has been said.</summary>
[StageName("Windows/DialogClose")]
public sealed class TutorialStageDialogClose : TutorialActionAtOnce
{
    /// <summary>Whether a line that has only just appeared stays.</summary>
    [Designer] public bool Weak { get; set; }

    /// <summary>Whether that goes for what was said on behalf of others too.</summary>
    [Designer] public bool Forced { get; set; }

    protected override void Act()
    {
        BubbleDialog.Hide(Forced ? null : Root);
        UITutorialInterface.Hide(Weak && !Forced);
    }
}
