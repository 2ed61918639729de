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

    protected override void Begin()
    {
        if (Quest == null || ExecuteIfAlreadyComplete && QuestManager.Current.IsComplete(Quest))
            Complete();
        else if (ExecuteAfterComplete)
            QuestManager.OnQuestComplete += CheckComplete;
    }

    protected override void End() => QuestManager.OnQuestComplete -= CheckComplete;

    protected override string Autoname() => Quest == null ? base.Autoname() : $"{base.Autoname()}: {Quest.Name}";

    void CheckComplete(QuestActionsOrder order)
    {
        if (order.OwnerQuest == Quest)
            Complete();
    }
}
