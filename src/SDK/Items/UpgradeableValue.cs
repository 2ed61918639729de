namespace Tervik.SDK.Items;

/// <summary>A number that grows with a level the player buys, such as the room of a storage.</summary>
public class UpgradeableValue : ISerializable<JsonObject>
{
    [Designer] int maxLevel = 100;
    [Designer] double valueBase;
    [Designer] double valueIncrement;

    /// <summary>The value as a formula of LVL, the level.</summary>
    [Designer] Expression valueExpression = new("30 + LVL * 10");
    [Designer] bool useExpression;

    public UpgradeableValue() { }

    /// <summary>The same table at another level.</summary>
    public UpgradeableValue(UpgradeableValue source, int level, bool deepCopy)
    {
        (maxLevel, valueBase, valueIncrement, useExpression) = (source.maxLevel, source.valueBase, source.valueIncrement, source.useExpression);
        valueExpression = new(source.valueExpression.Formula);
        UpgradeItems = deepCopy ? ExSystemObject.DeepClone(source.UpgradeItems) : source.UpgradeItems;
        this.level = level;
    }

    /// <summary>A paid upgrade reached this level.</summary>
    public event Action<int>? OnUpgrade;

    public int level { get; set; }
    public int Level { get => level; set => level = value; }
    public int MaxLevel => maxLevel;
    public double Value => SizeAtLevel(level);
    public double NextValue => SizeAtLevel(level + 1);

    /// <summary>The steps of the price, the lowest level first.</summary>
    [Designer] public List<UpgradeItemsLevel> UpgradeItems { get; private set; } = [];

    public static implicit operator double(UpgradeableValue value) => value.Value;

    public double SizeAtLevel(int level) =>
        useExpression ? valueExpression.EvaluateToInt(new Expression.Arg("LVL", level)) : valueBase + valueIncrement * level;

    public bool CanUpgrade() => level < maxLevel;

    public List<Item>? UpgradePrice() => UpgradePrice(level);

    /// <summary>What the level after this one costs: a step counts once for each level it has been through.</summary>
    public List<Item>? UpgradePrice(int currentLevel)
    {
        if (UpgradeItems.Count == 0)
            return null;
        var price = new List<Item>();
        var isCharged = false;
        var last = currentLevel;
        for (var i = UpgradeItems.Count - 1; i >= 0; i--)
        {
            var step = UpgradeItems[i];
            var times = last - step.Level + 1;
            last = Math.Min(last, step.Level - 1);
            if (times < 1 || isCharged && !step.Inherited)
                continue;
            isCharged = true;
            foreach (var item in step.UpgradeItems)
                PlayerItems.AddItemsToListWithoutDuplicates(new Item(item.Data, item.Count * times), price);
        }
        return price;
    }

    /// <summary>Has the player pay for the next level. It doesn't ask whether there is one.</summary>
    public void TryUpgrade(SceneObject? source, Action? onUpgrade, Action? onDecline, bool showBuyDialog) =>
        Payment.Pay(UpgradePrice(), () =>
        {
            level++;
            OnUpgrade?.Invoke(level);
            onUpgrade?.Invoke();
        }, onDecline, source, showBuyDialog, DisplayType.Normal);

    public virtual JsonObject Serialize() => new() { ["l"] = level };

    public virtual void Deserialize(JsonObject data) => level = data.Get("l", 0);

    public override string ToString() => Value.ToStringShortened();

    /// <summary>What each level costs more, from some level on.</summary>
    public sealed class UpgradeItemsLevel
    {
        [Designer] public int Level { get; set; }

        /// <summary>Whether the price of later steps contains this one.</summary>
        [Designer] public bool Inherited { get; set; } = true;
        [Designer] public List<ItemLight> UpgradeItems { get; set; } = [];
    }
}
