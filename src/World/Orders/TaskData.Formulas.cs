namespace Tervik.SDK.Quests;

// What formulas know of an item.
partial class TaskData
{
    const double Unknown = -1;

    /// <summary>Weights by formula and item id, until the player's stock of the item changes.</summary>
    static readonly Dictionary<Expression, double[]> weightCaches = new(ReferenceEqualityComparer.Instance);

    static TaskData() => Statics.OnReset(() =>
    {
        weightCaches.Clear();
        ProcessArguments = null;
    });

    /// <summary>May change what formulas know of an item.</summary>
    public static Action<ItemData, List<Expression.Arg>>? ProcessArguments { get; set; }

    public static int ReferenceLevel => Player.Current.level;

    /// <summary>
    /// C: how many the player has; l: the level from which it can be made; L: the player's level; P: its price; E: its experience; A: how many of it all
    /// orders ask for; RA: how rare it is.
    /// </summary>
    public static List<Expression.Arg> GetItemInfo(ItemData item)
    {
        var inventory = PlayerItems.Current;
        List<Expression.Arg> info =
        [
            new("C", inventory.ItemCount(item.ID)), new("l", item.Level), new("L", ReferenceLevel), new("P", item.FinalPrice()),
            new("E", item.FinalExp()), new("A", inventory.GetItemRequested(item.ID)), new("RA", item.Rarity),
        ];
        ProcessArguments.Execute(item, info);
        return info;
    }

    /// <summary>The same, but C is how many are in the stack.</summary>
    public static List<Expression.Arg> GetItemInfo(Item item)
    {
        var info = GetItemInfo(item.Data!);
        var count = info.FindIndex(argument => argument.Key == "C");
        if (count >= 0)
            info[count] = new("C", item.Count);
        return info;
    }

    /// <summary>Of arguments with the same name the last one counts.</summary>
    public static double CalculateForItem(Expression formula, Item item, WeightedItemBase? group, params ReadOnlySpan<IList<Expression.Arg>?> lists) =>
        Calculate(formula, [group?.Arguments, GetItemInfo(item), .. lists]);

    /// <inheritdoc cref="CalculateForItem(Expression, Item, WeightedItemBase?, ReadOnlySpan{IList{Expression.Arg}?})"/>
    public static double CalculateForItem(Expression formula, ItemData item, WeightedItemBase? group, params ReadOnlySpan<IList<Expression.Arg>?> lists) =>
        Calculate(formula, [group?.Arguments, GetItemInfo(item), .. lists]);

    public static double Calculate(Expression formula, WeightedItemBase? group, params ReadOnlySpan<IList<Expression.Arg>?> lists) =>
        Calculate(formula, [group?.Arguments, .. lists]);

    public static double Calculate(Expression formula, params ReadOnlySpan<IList<Expression.Arg>?> lists) => formula.Evaluate(lists);

    public static double CalculateWeightWithArguments(Expression formula, ItemData item, WeightedItemBase group, IList<Expression.Arg>? arguments) =>
        CalculateForItem(formula, item, group, [new("W", group.Weight)], arguments);

    /// <summary>The weight as it was last calculated, whatever the group.</summary>
    public static double CalculateWeight(Expression formula, ItemData item, WeightedItemBase group)
    {
        if (!weightCaches.TryGetValue(formula, out var weights))
        {
            weights = new double[ItemDatabase.Instance.MaxID + 1];
            Array.Fill(weights, Unknown);
            weightCaches.Add(formula, weights);
        }
        if (weights[item.ID] < 0)
            weights[item.ID] = CalculateWeightWithArguments(formula, item, group, null);
        return weights[item.ID];
    }

    internal static void ForgetWeights(Player player, int itemId, double change)
    {
        foreach (var weights in weightCaches.Values)
            weights[itemId] = Unknown;
    }
}
