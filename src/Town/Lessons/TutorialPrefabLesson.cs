namespace Tervik.Town.Lessons;

/// <summary>Base of lessons that lead the player through something step by step. Whatever they say and point at is gone when they end.</summary>
public abstract class TutorialPrefabLesson : TutorialPrefab
{
    /// <summary>Who speaks.</summary>
    [Designer] protected EntityData? SpeakerObject { get; private set; }

    protected override void OnEnd() => Hush();

    /// <summary>Takes away what is said and shown.</summary>
    protected void Hush()
    {
        UITutorialInterface.Hide(true);
        BubbleDialog.Hide(Root);
        FloatingGUI.Hide(Root);
    }

    /// <summary>Says a line that stays, if there is one. Over the speaker's head only while no window is open and he is in the town.</summary>
    /// <param name="isOptional">Whether a tap on the map takes it away.</param>
    protected void Say(StringLocale line, TutorialPosition position, bool isOptional = false)
    {
        if (!line.IsAssigned())
            return;
        var speaker = TutorialStageDialog.FindSpeaker(this, SpeakerObject);
        if (position == TutorialPosition.OverHead)
        {
            if (speaker is EntityBase entity && Delay.Queue.CheckQueueValid(QueueConditions.Windows) && BubbleDialog.Show(entity, Root, line.Text!, isOptional, false, null) != null)
                return;
            position = TutorialPosition.TopLeft;
        }
        UITutorialInterface.Show(line.Text!, null, position, false, speaker, isOptional);
        UITutorialInterface.StayWith(Root);
    }
}
