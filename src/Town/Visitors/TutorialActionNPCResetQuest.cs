namespace Tervik.Town.Visitors;

/// <summary>Has the targets ask for something else, and at once.</summary>
[StageName("Misc/NPCResetQuest")]
public sealed class TutorialActionNPCResetQuest : TutorialAction
{
    protected override void Begin()
    {
        foreach (var npc in GetTargets<EntityNPC>().ToList())
            npc.GiveQuest(null);
        Complete();
    }
}
