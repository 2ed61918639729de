/*
 * Init fills the panel from one order and keeps that order for the two buttons. Send and Delete
 * hand it to the board shown by UIOrdersInterface, so questManager must be set before the panel is
 * used. Both do nothing until an order was given.
 */
namespace Tervik.Town.Orders;

/// <summary>Who ordered, what he needs and what he pays, and the buttons that send it or throw the order away.</summary>
public sealed class UIOrderDetailPanel : Component
{
    const float AppearTime = 0.1f;

    [Designer] Text title = null!;
    [Designer] GUIList rewardList = null!;
    [Designer] GUIList needList = null!;
    [Designer] Button sendButton = null!;

    /// <summary>In place of the button while the vehicle is away.</summary>
    [Designer] SceneObject busyNotice = null!;
    [Designer] ParticleSystem? sendReadyEffect;
    [Designer] Button deleteButton = null!;

    QuestInfo? _currentQuest;

    static EntityBoard Board => UIOrdersInterface.questManager!;

    public void Init(QuestInfo currentQuest)
    {
        _currentQuest = currentQuest;
        title.Value = Board.PossibleTargets.Get(currentQuest.questGiver)?.Name.Text ?? "";
        // Turns a percentage into a share, so 20 gives 0.2. The board raises the rewards by the
        // same bonus when it pays, so the two must stay in step.
        var boost = DecorBonusAbility.PercentOf(VIP.BoosterType.IncreaseBoardReward) / 100;
        UIOrderItem.ShowRewards(rewardList, currentQuest, reward => new(reward.Data, Item.BoostValue(reward.Count, boost)));
        needList.Clear();
        // The time grows with the row: 0.1 for the first, 0.2 for the second.
        foreach (var (row, task) in currentQuest.Tasks.Index())
            needList.GetItem<MarkedItemPrefab>(row, true)!.Init(task.Data, task.Count, PlayerItems.Current.ItemCount(task.id), AppearTime * (row + 1), true);
        SetSpeedUpPanelActive(!Board.IsAvailable);
        sendButton.Get<ModeSwitcher>()?.SetMode(currentQuest.Ready ? "ready" : "missing");
        if (currentQuest.Ready)
            sendReadyEffect?.Play();
        else
            sendReadyEffect?.Stop();
    }

    public void SetActive(bool isShown) => SceneObject.IsOn = isShown;

    public void SetSpeedUpPanelActive(bool en) => (sendButton.SceneObject.IsOn, busyNotice.IsOn) = (!en, en);

    public void Send()
    {
        if (_currentQuest is not { } order)
            return;
        // The button was switched when the order was shown, so the vehicle is asked again at the
        // click.
        if (Board.IsAvailable)
            Board.TryCompleteQuest(order, SceneObject);
        else
            SoaringText.Show(Language.Get("flyingship_busy"), 1);
    }

    public void Delete()
    {
        if (_currentQuest is not { } order)
            return;
        // The rejected order still holds its place, now with a time ahead, so the window finds it
        // by index and shows the timer instead of this panel.
        if (Board.TryRejectQuest(order))
            UIOrdersInterface.Instance!.Refresh(order);
        else
            SoaringText.Show(Language.Get("questCantSkip"), 1);
    }

    protected override void OnWake()
    {
        sendButton.Clicked.Raised += Send;
        deleteButton.Clicked.Raised += Delete;
    }
}
