/*
 * Set picks the face of the card: an order whose time is 0 or less shows its rewards and check
 * mark, a rejected one counts down, and an empty place shows only the inactive face. A click goes
 * to the window by index, and the window answers through OnSelected and OnDeselected.
 */
namespace Tervik.Town.Orders;

/// <summary>The card of an order, a little askew.</summary>
public sealed class UIOrderItem : GUIItem, IClickHandler
{
    const string IsActiveParameter = "IsActive";
    const float MostTilt = 5;

    /// <summary>The face of an order, and that of a place that is still empty.</summary>
    [Designer] SceneObject activeFold = null!;
    [Designer] SceneObject inactiveFold = null!;

    /// <summary>Shown when it can be delivered.</summary>
    [Designer] SceneObject checkMark = null!;
    [Designer] GUIList rewardList = null!;
    [Designer] Animator anim = null!;

    /// <summary>How long the place stays empty.</summary>
    [Designer] Text timeText = null!;

    Routine? countdown;

    public Animator Anims => anim;
    public Vector3 DefaultScale { get; set; }
    public Quaternion DefaultRotation { get; set; }

    public void Set(QuestInfo? quest, string title, int index)
    {
        Init();
        this.index = index;
        var isAvailable = quest is { time: <= 0 };
        (activeFold.IsOn, inactiveFold.IsOn) = (isAvailable, !isAvailable);
        anim.SetBool(IsActiveParameter, index == UIOrdersInterface.Instance!.Selected);
        if (isAvailable)
        {
            checkMark.IsOn = quest!.Ready;
            // Shows the plain amounts; the detail panel adds the bonus to its own.
            ShowRewards(rewardList, quest, reward => reward);
        }
        else if (quest != null)
            this.StartCoroutine(Count(quest), ref countdown);
    }

    public void OnSelected() => anim.SetBool(IsActiveParameter, true);

    public void OnDeselected() => anim.SetBool(IsActiveParameter, false);

    public void OnPointerClick(PointerEvent pointer) => UIOrdersInterface.Instance!.SelectOrder(index);

    /// <summary>Fills a list with what the player may know of the rewards.</summary>
    internal static void ShowRewards(GUIList list, QuestInfo order, Func<Item, Item> boost)
    {
        list.Clear();
        // Rows are numbered after the filter, so a hidden reward between two visible ones leaves
        // no gap: they get rows 0 and 1.
        foreach (var (row, reward) in order.Rewards.OfType<QuestReward>().Where(reward => reward.Visibility < QuestRewardVisibility.Hidden).Index())
            list.GetItem<ItemPrefab>(row, true)!.Init(boost(reward), false, true, true);
    }

    protected override void OnWake()
    {
        // Must be read before the window enlarges the chosen card, because SetScale returns the
        // others to this size.
        DefaultScale = Transform.LocalScale;
        // Picked once on waking, so the card keeps its tilt when the window applies it after each
        // load.
        DefaultRotation = Angles.ToRotation(new(0, 0, Chance.Range(-MostTilt, MostTilt)));
    }

    IEnumerator Count(QuestInfo quest)
    {
        var second = Wait.Seconds(1);
        // Only writes the text. The board itself empties the place when the wait is over, and its
        // OnGenerateTasks makes the window load the cards anew.
        while (quest.time > Clocks.time)
        {
            timeText.Value = Clocks.SecToTimeWithoutLetters(quest.time - Clocks.time);
            yield return second;
        }
    }
}
