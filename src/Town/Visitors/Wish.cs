/*
 * Puts up an order when the current player has loaded, and shows its first task as an icon and a
 * count in a bubble. A tap hands Thank to the exchange; Thank completes the quest, clears the
 * order and sets a timer that asks again. In between, order is null, and taps and item updates do
 * nothing.
 */
namespace Tervik.Town.Visitors;

/// <summary>Somebody would like to have something from the farm, shows what in a bubble, and pays for it when he is tapped.</summary>
public sealed class Wish : Component, IClickable
{
    const string Key = "wish";

    [Designer] TaskData source = null!;

    /// <summary>Where the bubble floats.</summary>
    [Designer] float height = 1.9f;

    QuestInfo? order;
    BubbleText? count;

    public void OnTap()
    {
        if (order == null)
            return;
        AudioController.Play(order.Ready ? "coins" : AudioController.SoundUITap, 0.8f);
        order.TryExchangeItems(Thank, null, SceneObject, ProcessMethod.NoCheck);
    }

    protected override void OnEnable()
    {
        Player.OnAfterLoaded += Begin;
        PlayerItems.OnGlobalItemsUpdate += ShowCount;
    }

    protected override void OnDisable()
    {
        Player.OnAfterLoaded -= Begin;
        PlayerItems.OnGlobalItemsUpdate -= ShowCount;
    }

    /// <summary>
    /// Needs an order, so callers check for null or have just set it. Further tasks aren't shown.
    /// </summary>
    QuestTask Asked => order!.Tasks[0];

    BubbleNode Node => Bubbles.GetBubbleNode(Transform, new(0, height, 0))!;

    void Begin(Player player, bool isFirst)
    {
        StopRoutines();
        if (player.IsCurrent())
            Ask();
    }

    void Ask()
    {
        order = Tasks.Current.AddQuest(source)!;
        var group = Node.GroupAdd(Key, 0, true);
        group.Icon(Asked.Icon);
        count = group.AddPrefab<BubbleText>();
        // The number is wider than the picture.
        group.SetBubblePositions((int index, int _, out Vector2 place, out float angle) => (place, angle) = (new(index == 0 ? -0.67f : 0.49f, 0), 0));
        // Fills in the count at once, without waiting for an item update.
        ShowCount(Asked.id, 0, null);
    }

    void ShowCount(int id, double change, SceneObject? from)
    {
        // What the player owns is capped at what is asked: 8 of 5 reads 5/5, 3 of 5 reads 3/5.
        if (order != null && id == Asked.id)
            count?.Set($"{Math.Min(PlayerItems.Current.ItemCount(id), Asked.Count)}/{Asked.Count}");
    }

    void Thank()
    {
        Tasks.Current.QuestComplete(order, silent: false);
        order = null;
        Bubbles.Hide(Bubbles.Get(Node, Key), 0);
        Effects.Play(Node.Transform.Position, "WhitePuff");
        this.CallTimeout(Ask, (float)Tasks.Current.QuestWaitTime.Evaluate(new Expression.Arg("L", Player.Current.level)));
    }
}
