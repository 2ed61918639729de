namespace Tervik.SDK;

/// <summary>A recipe: what it takes to make something.</summary>
public sealed class ItemCraftData : Asset
{
    public ItemCraftData() { }

    public ItemCraftData(Item? item)
    {
        Item = new(item?.Data, item?.Count ?? 0);
        Level = item?.Data?.Level ?? Level;
    }

    public ItemCraftData(ItemData item) => (Item, Level) = (new(item, 0), item.Level);

    public ItemCraftData(ItemCraftData source) => CopyFrom(source);

    /// <summary>What comes of it.</summary>
    [Designer] public Item Item { get; set; } = new(0, 1);

    /// <summary>What goes into it.</summary>
    [Designer] public List<Item> Components { get; set; } = [];

    /// <summary>In seconds. Below 0 the product doesn't count as made here.</summary>
    [Designer] public int Time { get; set; }

    /// <summary>The player's level from which it can be made.</summary>
    [Designer] public int Level { get; set; } = 1;

    public void CopyFrom(ItemCraftData source)
    {
        if (source == this)
            return;
        (Item, Time, Level) = (source.Item.Clone(), source.Time, source.Level);
        Components = source.Components.ConvertAll(item => item.Clone());
    }
}
