namespace Tervik.Town.Lessons;

/// <summary>Somebody says a line, and may wait until the player has read it.</summary>
[StageName("Windows/Dialog")]
public sealed class TutorialStageDialog : TutorialAction
{
    [Designer] public StringLocale Text { get; set; } = new("");

    /// <summary>What takes the places of {0} and so on.</summary>
    [Designer] string[] data = [];

    /// <summary>Whether the line stays until something else takes it away, and the script goes on.</summary>
    [Designer] public bool HideNextButton { get; set; }

    /// <summary>Whether the script goes on; a tap anywhere takes the line away.</summary>
    [Designer] public bool DoNotWait { get; set; }
    [Designer] public bool CloseOnAnyClick { get; set; }
    [Designer] public TutorialPosition Position { get; set; } = TutorialPosition.OverHead;
    [Designer] public EntityData? SpeakerObject { get; set; }

    bool Waits => !HideNextButton && !DoNotWait;

    /// <summary>Whether the player takes the line away himself, so that it can be the last word of a script and outlast it.</summary>
    bool Outlasts => !HideNextButton && DoNotWait;

    public override int GetCost() => Waits ? 1 : 0;

    /// <summary>Who says what a stage has to say: somebody of the town who looks like the speaker, or else his definition.</summary>
    public static object? FindSpeaker(TutorialStage stage, EntityData? speaker)
    {
        var target = stage.Targets.Count == 0 ? null : BubbleDialog.GetTarget(stage.Targets[0], speaker?.prefab);
        return speaker == null || target?.EntityData.prefab == speaker.prefab ? target : speaker;
    }

    protected override void Begin()
    {
        // What is said in the town waits until that can be seen again.
        if (Position == TutorialPosition.OverHead && UITutorialInterface.IsTownDark)
        {
            Delay.Queue.CallInQueue(this, Begin, QueueConditions.Windows, Delay.Priority.Normal);
            return;
        }
        var (speaker, line) = (FindSpeaker(this, SpeakerObject), Text.Get(data));
        if (Position == TutorialPosition.OverHead)
        {
            UITutorialInterface.Hide(true);
            // Who isn't in the town can't speak there.
            if (speaker is not EntityData && Delay.Queue.CheckQueueValid(QueueConditions.Windows))
            {
                ShowBubble(speaker as EntityBase, line);
                return;
            }
            Position = TutorialPosition.TopLeft;
        }
        BubbleDialog.Hide(Root);
        if (Waits && GUIManager.GetWindow<UITutorialInterface>() is { } window)
            GameCamera.Allow(this, GameCamera.Restrictions.None, [window.SceneObject]);
        UITutorialInterface.Show(line, Waits ? Complete : null, Position, Outlasts, speaker, CloseOnAnyClick && !HideNextButton);
        if (!Outlasts)
            UITutorialInterface.StayWith(Root);
        if (!Waits)
            Complete();
    }

    protected override void End()
    {
        Delay.RemoveQueue(this);
        GameCamera.Disallow(this);
    }

    protected override string Autoname() => Text.IsAssigned() ? $"Dialog: {Text.Tag}" : "Dialog";

    void ShowBubble(EntityBase? speaker, string line)
    {
        var node = speaker == null && UITargets is [var first, ..] && first.IsAlive() ? first.GetInChildren<BubbleNode>() : null;
        // A bubble that nobody waits for may close when the stage is about to play again.
        Action? next = Waits ? Complete : null;
        var owner = Outlasts ? null : Root;
        var bubble = speaker != null
            ? BubbleDialog.Show(speaker, owner, line, CloseOnAnyClick, !HideNextButton, next)
            : BubbleDialog.Show(node, owner, line, CloseOnAnyClick, !HideNextButton, next);
        if (bubble != null)
            GameCamera.Allow(this, GameCamera.Restrictions.None, [bubble.SceneObject]);
        if (bubble == null || !Waits)
            Complete();
    }
}
