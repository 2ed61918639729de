namespace Tervik.SDK.Entities;

/// <summary>A step in the sale of a building: from a level of the player on, this many for this price.</summary>
public sealed class EntityBuildData : Asset
{
    /// <summary>How many the player may own; below 0 any number.</summary>
    [Designer] public int maxSelfCount { get; set; } = -1;

    /// <summary>The price.</summary>
    [Designer] public Item Item { get; set; } = new(0, 1);

    /// <summary>What it takes to finish the construction.</summary>
    [Designer] public List<Item>? FinalizePrice { get; set; }

    /// <summary>Seconds until it is built.</summary>
    [Designer(Min = 0)] public int time { get; set; }

    /// <summary>What the player gets for it.</summary>
    [Designer] public List<Item> Rewards { get; set; } = [];
    [Designer] public int level { get; set; } = 1;
    [Designer] public int PopulationRequired { get; set; }

    /// <summary>What the player has to own first, and how many of it.</summary>
    [Designer] public EntityData? Parent { get; set; }
    [Designer] public int minParentCount { get; set; }

    public ItemData? itemType { get => Item.Data; set => Item.Data = value; }
    public double price => Item.Count;

    public override string ToString()
    {
        var isPriced = Item?.Data != null;
        var isRewarded = Rewards.TrueForAll(item => item.Data != null);
        var text = $"Shop Pack (Level {level}, {(maxSelfCount < 1 ? "Infinite" : maxSelfCount)})";
        if (!isPriced)
            text += " Price is null!";
        if (!isRewarded)
            text += " Reward is null!";
        if (isPriced && isRewarded)
            text += price == 0 ? " Free" : $" {price} {Item!.Name} per unit";
        return text;
    }
}
