namespace Tervik.Town.Visitors;

/// <summary>Asks the player to fill orders of one kind, wherever somebody has them.</summary>
[StageName("Quests/NPC_CompleteTasks")]
public sealed class QuestLogicCompleteTasks : QuestLogicOrders
{
    [Designer] public TaskData Target { get; private set; } = null!;
    [Designer] public int Count { get; private set; } = 1;

    /// <summary>Whether people ask for something else as soon as they are served.</summary>
    [Designer] public bool IgnoreTimeouts { get; private set; }

    protected override int Goal => Count;

    public override QuestActions.Objective GetObjectivesInfo() =>
        new(this, Language.Get("QuestCompleteTasks", Target.Name.CapitalLocalize()), Target.Icon, Progress, Count);

    protected override bool IsRightTask(TaskData? generator) => generator == Target;

    protected override void Listen()
    {
        if (IsMet())
        {
            Complete();
            return;
        }
        base.Listen();
        EntityNPC.OnGlobalQuestChanged += OnQuestChanged;
        if (IgnoreTimeouts)
            EntityNPC.OnGlobalQuestComplete += OnServed;
    }

    protected override void StopListening()
    {
        base.StopListening();
        EntityNPC.OnGlobalQuestChanged -= OnQuestChanged;
        EntityNPC.OnGlobalQuestComplete -= OnServed;
    }

    void OnQuestChanged(EntityNPC giver, QuestInfo? order) => Refresh(order);

    void OnServed(EntityNPC giver, QuestInfo order, bool isFilled)
    {
        // What he may ask for already is taken back, as nobody has paid for it.
        if (isFilled && IsRightTask(order.Owner) && !IsMet())
            giver.GiveQuest(null);
    }
}
