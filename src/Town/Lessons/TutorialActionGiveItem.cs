namespace Tervik.Town.Lessons;

/// <summary>Gives the player items, or takes them.</summary>
[StageName("Player/Items")]
public sealed class TutorialActionGiveItem : TutorialActionAtOnce
{
    /// <summary>Whether the numbers come on top, are what he has in the end, or go.</summary>
    public enum ItemMode { Add, Set, Remove }

    [Designer] ItemMode mode { get; set; }
    [Designer] Item[] Items { get; set; } = [];
    [Designer] DisplayType Display { get; set; }

    /// <summary>Whether they fly out of the bubble over the first target.</summary>
    [Designer] bool FromBubble { get; set; }

    protected override void Act()
    {
        var (inventory, source) = (PlayerItems.Current, FindSource());
        if (mode == ItemMode.Add)
            inventory.AddItems(Items, source, ProcessMethod.NoCheck, Display);
        else if (mode == ItemMode.Set)
            foreach (var item in Items)
                Set(inventory, item, source);
        else
            Remove(inventory, source);
    }

    SceneObject? FindSource()
    {
        var first = Targets.Find(target => target.IsAlive() && target.ViewGameObject != null);
        var bubble = FromBubble && first?.BubbleNode is { } node ? Bubbles.Get(node, "_icon")?.SceneObject ?? node.SceneObject : null;
        return bubble ?? first?.ViewGameObject ?? UITargets.Find(target => target.IsAlive());
    }

    void Set(PlayerItems inventory, Item item, SceneObject? source)
    {
        var missing = item.Count - inventory.ItemCount(item.id);
        if (missing > 0)
            inventory.AddItem(item.id, missing, source, ProcessMethod.NoCheck, Display);
        else if (missing < 0)
            inventory.RemoveItem(item.id, -missing, source, Display);
    }

    /// <summary>As much as he has.</summary>
    void Remove(PlayerItems inventory, SceneObject? source) => inventory.RemoveItems(
        [.. Items.Select(item => new Item(item.id, Math.Min(item.Count, inventory.ItemCount(item.id))))], source,
        Display == DisplayType.Hidden ? DisplayType.Hidden : DisplayType.Normal);
}
