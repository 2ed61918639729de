namespace Tervik.SDK.Quests;

/// <summary>Hands orders in.</summary>
public static class _QuestHelper
{
    /// <summary>The lines as items, the last one first.</summary>
    public static Item[] ToItems(this IEnumerable<QuestTask?> lines) => [.. lines.OfType<Item>().Reverse()];

    /// <inheritdoc cref="ToItems(IEnumerable{QuestTask})"/>
    public static Item[] ToItems(this IEnumerable<QuestReward?> lines) => [.. lines.OfType<Item>().Reverse()];

    /// <summary>Takes what an order asks for, or lets the player buy what is missing, and pays the reward. The caller completes the order.</summary>
    public static void TryExchangeItems(
        this QuestInfo order, Action? onSuccess, Player? player, SceneObject? target, ProcessMethod method, Action? onReject = null)
    {
        var inventory = (player ?? Player.Current).Items()!;
        var (asked, paid) = (order.Tasks.ToItems(), order.Rewards.ToItems());
        if (inventory.CanRemoveItems(asked) && !inventory.CanAddItems(paid, method))
        {
            onReject.Execute();
            return;
        }
        Payment.Pay(asked, () =>
        {
            inventory.AddItems(paid, target, ProcessMethod.NoCheck, DisplayType.Normal);
            onSuccess.Execute();
        }, onReject, target);
    }
}
