namespace Tervik.SDK.Quests;

/// <summary>Everything that makes orders. How many things they ask for and what they pay is a matter of the category.</summary>
public sealed class TaskDatabase : Database<TaskDatabase, TaskData, TaskDatabase.CategorySettings>
{
    public override void OnLoad()
    {
        base.OnLoad();
        PlayerItems.ItemsUpdatedEventGlobal -= TaskData.ForgetWeights;
        PlayerItems.ItemsUpdatedEventGlobal += TaskData.ForgetWeights;
    }

    /// <summary>The generators that may pay with an item, at whatever level.</summary>
    public List<TaskData> GetProducers(ItemData item) => [.. this.Where(generator =>
        generator.RewardList.GetItems().Contains(item) || generator.PremadeQuests.Exists(premade => premade.Rewards.Exists(reward => reward?.Data == item)))];

    /// <summary>
    /// The formulas of a category. In all of them R is a number of chance between 0 and 1 that holds for the whole order, and L the player's level;
    /// those about an item know what <see cref="TaskData.GetItemInfo(ItemData)"/> tells of it.
    /// </summary>
    public sealed class CategorySettings : Settings
    {
        /// <summary>The money that an order pays.</summary>
        [Designer] public List<CurrencyReward> CurrencyRewards { get; private set; } = [];

        /// <summary>What everything asked for is worth together: PF in the other formulas.</summary>
        [Designer] public ExpressionSavedArgs TaskPrice { get; private set; } = new("50 + 25*(R*3+L^1.3)");

        /// <summary>How large the lines may be together.</summary>
        [Designer] public ExpressionSavedArgs TaskSize { get; private set; } = new("3 + 0.5*(L^0.5)");
        [Designer] public ExpressionSavedArgs TaskPositionsMax { get; private set; } = new("4");

        /// <summary>How many of an item: S is the size of its line, SF that of all lines, P the price of one, r a number of chance of its own.</summary>
        [Designer] public ExpressionSavedArgs TaskItemCount { get; private set; } = new("PF * S / (SF * P)");

        /// <summary>The price of one; without a formula the item's basic price.</summary>
        [Designer] public ExpressionSavedArgs TaskPositionPrice { get; private set; } = new("");

        /// <summary>How likely an item is; without a formula as likely as its group says, W.</summary>
        [Designer] public ExpressionSavedArgs TaskWeightFormula { get; private set; } = new("");

        /// <summary>How likely it is that the order pays with items too; P is what it pays in coins.</summary>
        [Designer] public ExpressionSavedArgs ItemDropProbability { get; private set; } = new("0.25 + R*0.25");
        [Designer] public ExpressionSavedArgs RewardSize { get; private set; } = new("2 + R * 2");
        [Designer] public ExpressionSavedArgs RewardPositionsMax { get; private set; } = new("1");
        [Designer] public ExpressionSavedArgs RewardItemCount { get; private set; } = new("1");
        [Designer] public ExpressionSavedArgs RewardPositionPrice { get; private set; } = new("");
        [Designer] public ExpressionSavedArgs RewardWeightFormula { get; private set; } = new("");
    }

    /// <summary>A kind of money, and how much of it each line brings.</summary>
    public sealed class CurrencyReward
    {
        public CurrencyReward() { }

        public CurrencyReward(ItemData type, string formula) => (Type, PriceFormula.Formula) = (type, formula);

        [Designer] public ItemData Type { get; private set; } = null!;
        [Designer] public ExpressionSavedArgs PriceFormula { get; private set; } = new("P * C");
        [Designer] public QuestRewardVisibility Visibility { get; private set; } = QuestRewardVisibility.Normal;
    }
}
