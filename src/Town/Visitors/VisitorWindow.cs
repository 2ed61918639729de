/*
 * Gives the first customer with a generator a quest, overwrites its tasks and rewards with fixed
 * ones, and only then opens the window on that customer.
 */
namespace Tervik.Town.Visitors;

sealed class VisitorWindow : Showcase
{
    public override void Open()
    {
        // Lifts a level below 5 to 5 and keeps a higher one.
        Player.Current.level = Math.Max(Player.Current.level, 5);
        var customer = EntityCustomer.Customers.First(one => one.Generator != null);
        customer.GiveQuest(null);
        // As much as an order ever says.
        customer.Quest!.Tasks = [new(Some("wheat", 12)), new(Some("egg", 4)), new(Some("bread", 3))];
        customer.Quest.Rewards = [.. new[] { Some("coin", 120), Some("exp", 14), Some("plank", 2) }.Select(item => new QuestReward(item, QuestRewardVisibility.Normal))];
        GUIManager.GetWindow<UIMobsInterface>()!.Open(customer);
    }
}
