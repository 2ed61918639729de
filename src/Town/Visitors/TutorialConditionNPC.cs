/*
 * Holds up a story until one of the targeted NPCs meets a condition about its order. Begin gathers
 * the targets and calls Watch, where a subclass subscribes to the events that can lead to
 * Complete; End calls Unwatch to undo that.
 */
namespace Tervik.Town.Visitors;

/// <summary>Waits for something about the orders of its targets.</summary>
public abstract class TutorialConditionNPC : TutorialCondition
{
    protected List<EntityNPC> NPCs { get; private set; } = [];

    protected override void Begin()
    {
        NPCs = [.. GetTargets<EntityNPC>().Reverse()];
        if (NPCs.Count > 0)
        {
            Watch();
            return;
        }
        // Completes at once, because with nobody to watch no event could ever do it.
        Log.Error(Targets is { Count: > 0 } ? "No customers selected! Aborting!" : "No targets selected. Can't select a quest");
        Complete();
    }

    protected override void End()
    {
        // Unwatch goes first, as it unsubscribes through NPCs.
        Unwatch();
        NPCs = [];
    }

    protected abstract void Watch();

    protected abstract void Unwatch();
}

/// <summary>Waits until somebody can get what he asks for.</summary>
[StageName("Conditions/NPCQuestReady")]
public sealed class TutorialConditionQuestDone : TutorialConditionNPC
{
    protected override void Watch()
    {
        PlayerItems.Current.ItemsUpdatedEvent += OnItems;
        NPCs.ForEach(npc => npc.OnArrived += Check);
        // Goods that the player holds already raise no event.
        Check(null);
    }

    protected override void Unwatch()
    {
        PlayerItems.Current?.ItemsUpdatedEvent -= OnItems;
        NPCs.ForEach(npc => npc.OnArrived -= Check);
    }

    void OnItems(int id, double count) => Check(null);

    void Check(EntityNPC? arrived)
    {
        // One NPC is enough, but it has to be waiting: a customer with a ready order who is still
        // in MOVE_IN doesn't count yet.
        if (NPCs.Exists(npc => npc is { IsWaitingForQuest: true, Quest.Ready: true }))
            Complete();
    }
}

/// <summary>Waits until somebody has got what he asked for.</summary>
[StageName("Conditions/QuestCompleteNPC")]
public sealed class TutorialConditionCitizenQuestDone : TutorialConditionNPC
{
    protected override void Watch() => NPCs.ForEach(npc => npc.OnQuestComplete += Check);

    protected override void Unwatch() => NPCs.ForEach(npc => npc.OnQuestComplete -= Check);

    void Check(EntityNPC npc, QuestInfo order, bool isFilled)
    {
        // A rejected order comes with isFilled false, and the wait goes on.
        if (isFilled)
            Complete();
    }
}
