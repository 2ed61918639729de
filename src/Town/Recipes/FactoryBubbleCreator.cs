namespace Tervik.Town.Recipes;

/// <summary>Floats a bubble over every producer for each kind of product that waits there. A tap on it collects them.</summary>
public static class FactoryBubbleCreator
{
    const string GroupKey = "ind";

    /// <summary>Seconds between bubbles that leave together.</summary>
    const float LeavePause = 0.1f;

    public static void Init()
    {
        EntityProducer.OnReady += ValidateBubbles;
        EntityProducer.OnIdle += ValidateBubbles;
        EntityProducer.OnCollect += ValidateBubbles;
        EntityProducer.OnStart += ValidateBubbles;
    }

    /// <summary>Brings the bubbles in line with what waits.</summary>
    public static void ValidateBubbles(EntityProducer producer)
    {
        if (producer.IsField || !producer.Player.IsCurrent() || producer.BubbleNode is not { } node)
            return;
        var waiting = producer.GetDrop().DistinctBy(drop => drop.ID).Where(drop => drop.AsItem != null).ToList();
        var delay = 0f;
        foreach (var product in GetProducts(producer))
        {
            if (waiting.RemoveAll(drop => drop.ID == product.ItemId) > 0)
                continue;
            product.Leave(delay);
            delay += LeavePause;
        }
        if (waiting.Count == 0)
            return;
        var group = node.GroupFind(GroupKey) ?? node.GroupAdd(GroupKey, 0, true);
        foreach (var drop in waiting)
            Add(group, producer, drop.AsItem!);
    }

    /// <summary>Where the bubbles float, by item.</summary>
    public static Dictionary<int, Vector3> GetPlaces(EntityProducer producer) =>
        GetProducts(producer).ToDictionary(product => product.ItemId, product => product.Transform.Position);

    static List<ProductOfBubble> GetProducts(EntityProducer producer) =>
        [.. (producer.BubbleNode?.GroupFind(GroupKey)?.GetBubbles() ?? []).Select(bubble => bubble.Get<ProductOfBubble>()).OfType<ProductOfBubble>().Where(product => !product.IsLeaving)];

    static void Add(BubbleGroup group, EntityProducer producer, ItemData item)
    {
        if (group.Icon(item.Icon, BubbleType.Drop) is not { } bubble)
            return;
        bubble.SceneObject.Add<ProductOfBubble>().ItemId = item.ID;
        bubble.AddOnClick(() => Collect(producer, item.ID));
    }

    /// <summary>What is collected leaves through the events that tell of it.</summary>
    static void Collect(EntityProducer producer, int itemId)
    {
        if (Array.Find(producer.GetDrop(), drop => drop.ID == itemId) is { } drop)
            producer.TryCollect(drop);
    }
}

/// <summary>Remembers what a bubble is about. Two items may share a picture.</summary>
sealed class ProductOfBubble : Component
{
    public int ItemId { get; set; }

    /// <summary>Whether it is on its way out, and speaks for no product any more.</summary>
    public bool IsLeaving { get; private set; }

    public void Leave(float delay)
    {
        IsLeaving = true;
        Get<Bubble>()!.Remove(delay, true);
    }
}
