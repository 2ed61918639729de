namespace Tervik.World.Orders;

/// <summary>Waits until the player has so many orders to fill.</summary>
[StageName("Conditions/TasksActive")]
public sealed class TutorialConditionTasksActive : TutorialCondition
{
    /// <summary>The number of the generator; below 0 all orders count.</summary>
    [Designer] int TaskID { get; set; } = -1;
    [Designer] TutorialConditionTargetNumber.Kind checkType { get; set; } = TutorialConditionTargetNumber.Kind.Equal;
    [Designer] int value { get; set; }

    protected override bool Holds() =>
        TutorialConditionTargetNumber.Compare(Tasks.Current.ActiveQuests.Count(order => TaskID < 0 || order.OwnerID == TaskID), checkType, value);

    protected override void Subscribe() => Tasks.Current.OnUpdate += Check;

    protected override void Unsubscribe() => Tasks.Current?.OnUpdate -= Check;
}
