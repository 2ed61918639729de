namespace Tervik.World.Quests;

/// <summary>Ends the quest to which it belongs, without a reward.</summary>
[StageName("Quests/Abandon")]
public sealed class TutorialActionAbandon : TutorialAction
{
    protected override void Begin()
    {
        (Root as QuestActions)?.Abandon();
        Complete();
    }
}
