/*
 * Listens to the static events of EntityProducer and redraws the bubbles at a producer's node:
 * drops when it is ready, a wish or sleep when it is idle, a smile after a meal. FindNode gives
 * null for fields and for other players' producers, which therefore get no bubbles. Handlers stop
 * the node's routines first, so that a delayed bubble doesn't appear over a newer state.
 */
namespace Tervik.Town.Workshops;

/// <summary>Another way to show how producers are: what they made, what they want, that they sleep or are happy. Not in use.</summary>
public static class HouseBubbleCreator
{
    const string GroupKey = "ind";
    const float IdleDelay = 1, SmileTime = 3;

    public static void Init()
    {
        EntityProducer.OnReady += ShowBubble;
        EntityProducer.OnIdle += OnIdle;
        EntityProducer.OnCollect += OnStart;
        EntityProducer.OnStart += OnStart;
        EntityProducer.OnBonusEnd += OnBonusEnd;
    }

    public static void ShowBubble(EntityProducer producer)
    {
        if (FindNode(producer) is not { } node)
            return;
        node.StopRoutines();
        if (!producer.IsReady())
            return;
        var group = node.GroupAdd(GroupKey, 0, true);
        // Three drops with the same ID make one icon.
        foreach (var drop in producer.GetDrop().DistinctBy(drop => drop.ID))
            group.Icon(drop.AsItem?.Icon, BubbleType.Drop);
    }

    public static void OnIdle(EntityProducer producer)
    {
        if (FindNode(producer) is not { } node || producer.IsWorking() || producer.IsReady())
            return;
        node.StopRoutines();
        // A moving producer shows its wish at once. Others wait a second, so a job that starts
        // meanwhile cancels the sleep bubble through OnStart.
        if (producer is EntityMovingProducer)
            ChangeBubble(producer);
        else
            node.CallTimeout(() => ChangeBubble(producer), IdleDelay);
    }

    public static void ChangeBubble(EntityProducer producer)
    {
        if (FindNode(producer)?.GroupAdd(GroupKey, 0, true) is not { } group)
            return;
        if (producer is EntityMovingProducer { Request: var request })
            group.Icon(request?.Icon, BubbleType.Drop);
        else
            group.AddPrefab(BubbleType.Zzz);
    }

    public static void OnStart(EntityProducer producer)
    {
        if (FindNode(producer) is not { } node || producer.IsReady())
            return;
        node.StopRoutines();
        Bubbles.HideAll(node);
        // Feed fills the charges, and StartJob takes one off only after adding the job, so the
        // count is full just while a meal's first job is added.
        if (producer is not EntityMovingProducer fed || fed.Charges != fed.ChargesMax)
            return;
        var group = node.GroupAdd(null, 0, true);
        group.AddPrefab(BubbleType.Smile);
        Bubbles.Hide(group, SmileTime);
    }

    public static void OnBonusEnd(EntityProducer producer)
    {
        // A workshop with a free place in its queue counts as idle even while it works; OnIdle
        // checks for that and then shows nothing.
        if (producer.IsIdle())
        {
            OnIdle(producer);
            return;
        }
        Bubbles.HideAll(FindNode(producer));
        ShowBubble(producer);
    }

    static BubbleNode? FindNode(EntityProducer producer) => producer.IsField || !producer.Player.IsCurrent() ? null : producer.BubbleNode;
}
