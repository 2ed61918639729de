using Tervik.Town.Visitors;

namespace Tervik.SDK;

/// <summary>Shows over people's heads what they would like to have, and how glad they are when they got it.</summary>
public static class CustomerBubbleCreator
{
    public const string GroupName = "mob_bubble";

    const float ShowTime = 3, Pause = 0.1f;

    /// <summary>How much higher it floats than over buildings, so that it doesn't hide whom it is about.</summary>
    static readonly Vector3 clearance = new(0, 0.8f, 0);

    public static void Init()
    {
        EntityNPC.OnQuestRemind += ShowBubble;
        EntityNPC.OnGlobalQuestComplete += OnSell;
    }

    /// <summary>The same bubble comes again and again, as long as the order is the same.</summary>
    static void ShowBubble(EntityNPC npc, QuestInfo? order)
    {
        if (!npc.IsWaitingForQuest || !npc.Player.IsCurrent() || npc.BubbleNode is not { } node || order is not { Tasks: [var first, ..] })
            return;
        var bubble = node.GroupFind(GroupName)?.GetBubble<BubbleIcon>();
        if (bubble == null || bubble.GetSprite() != first.Icon)
            bubble = MakeBubble(order, node, GroupName)?.GetBubble<BubbleIcon>();
        bubble?.StopRoutines();
        bubble?.Show();
        // Who doesn't walk on shows it all the time.
        if (npc.CurrentEntityState != EntityState.ATTACK)
            bubble.CallTimeout(() => bubble!.Hide(), ShowTime);
    }

    /// <summary>A bubble with the first thing that an order asks for. A tap on it is one on whom it floats over.</summary>
    public static BubbleGroup? MakeBubble(QuestInfo? order, BubbleNode? node, string name)
    {
        if (order is not { Tasks: [var first, ..] } || node == null)
            return null;
        var group = node.GroupAdd(name, 0, true);
        group.Transform.LocalPosition = clearance;
        group.Icon(first.Icon, BubbleType.Drop).AddOnClick(null);
        return group;
    }

    static void OnSell(EntityNPC npc, QuestInfo order, bool isFilled)
    {
        if (npc.BubbleNode is not { } node)
            return;
        node.GroupRemove(GroupName, 0, Pause);
        if (!isFilled)
            return;
        var group = node.GroupAdd(GroupName, 1, true);
        group.RemoveBubble(group.AddPrefab(BubbleType.Smile), ShowTime, true);
    }
}
