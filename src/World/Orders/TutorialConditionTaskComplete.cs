namespace Tervik.World.Orders;

/// <summary>Waits until the player has filled an order.</summary>
[StageName("Conditions/TaskComplete")]
public sealed class TutorialConditionTaskComplete : TutorialCondition
{
    /// <summary>The number of the generator; below 0 any order counts.</summary>
    [Designer] int TaskID { get; set; } = -1;

    protected override void Subscribe() => Tasks.OnGlobalQuestComplete += OnComplete;

    protected override void Unsubscribe() => Tasks.OnGlobalQuestComplete -= OnComplete;

    void OnComplete(Tasks book, QuestInfo order) => CompleteIf(TaskID < 0 || order.OwnerID == TaskID);
}
