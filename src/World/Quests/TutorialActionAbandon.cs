namespace Tervik.World.Quests;

/// <summary>Ends the quest to which it belongs, without a reward.</summary>
public sealed class TutorialActionAbandon : TutorialAction
{
    public const string Name = "Quests/Abandon";

    protected override void Begin()
    {
        (Root as QuestActions)?.Abandon();
        Complete();
    }
}
