/*
 * Completes either at once, when Holds finds no quest set or one already done that may count, or
 * later, when QuestManager.OnQuestComplete reports an order whose OwnerQuest is Quest.
 */
namespace Tervik.World.Quests;

/// <summary>Waits until a quest is done.</summary>
[StageName("Conditions/OnQuestComplete")]
public sealed class TutorialConditionQuestComplete : TutorialCondition
{
    [Designer] public QuestData? Quest { get; set; }

    /// <summary>Whether a quest that was done before counts.</summary>
    [Designer] public bool ExecuteIfAlreadyComplete { get; set; } = true;

    /// <summary>Whether to wait for it.</summary>
    [Designer] public bool ExecuteAfterComplete { get; set; } = true;

    protected override bool Holds() => Quest == null || ExecuteIfAlreadyComplete && QuestManager.Current.IsComplete(Quest);

    protected override void Subscribe()
    {
        // With ExecuteAfterComplete off nothing is hooked up, so only Holds can fulfil the
        // condition. Unsubscribe needs no such check, as removing an absent handler does nothing.
        if (ExecuteAfterComplete)
            QuestManager.OnQuestComplete += CheckComplete;
    }

    protected override void Unsubscribe() => QuestManager.OnQuestComplete -= CheckComplete;

    protected override string Autoname() => Quest == null ? base.Autoname() : $"{base.Autoname()}: {Quest.Name}";

    void CheckComplete(QuestActionsOrder order) => CompleteIf(order.OwnerQuest == Quest);
}
