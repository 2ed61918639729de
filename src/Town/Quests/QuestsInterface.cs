/*
 * Shows one quest in a window: its texts, its objectives, the reward of its active step and a
 * button that claims it or just closes. Show queues the call, Open checks the order, and LoadData
 * starts Fill, which writes texts, button and rewards before its first pause and then adds one
 * objective per frame. The window is reused, so closing drops the click handlers and each filling
 * clears the former rows.
 */
namespace Tervik.Town.Quests;

/// <summary>Tells what a quest is about, how far the player has come and what he gets for it.</summary>
public sealed class QuestsInterface : WindowBase, IQuestWindow, IHomeWindow
{
    [Designer] Text titleText = null!;
    [Designer] Text descText = null!;
    [Designer] GUIList rewardsItem = null!;
    [Designer] GUIList questItem = null!;
    [Designer] Button takeRewardButton = null!;
    [Designer] Button closeButton = null!;

    /// <summary>Shows who gives the quest.</summary>
    [Designer] MobPrefabPool mob = null!;

    /// <summary>How many ways there are to say thank you.</summary>
    const int Thanks = 16;

    Routine? filling;

    /// <summary>Shows a quest when the screen is free.</summary>
    /// <param name="isSkip">Whether the player can take the reward there.</param>
    public static void Show(QuestActionsOrder? order, bool isSkip)
    {
        if (GUIManager.GetWindow<QuestsInterface>() is { } window)
            Delay.Queue.CallInQueue(() => window.Open(order, isSkip), Delay.Priority.Normal);
    }

    /// <summary>
    /// The order is checked here and not in Show, because it may end while the call waits in the
    /// queue.
    /// </summary>
    public void Open(QuestActionsOrder? order, bool skip)
    {
        if (!order.IsAlive() || order.OwnerQuest == null)
            return;
        Open();
        if (IsOpened)
            LoadData(order, skip);
    }

    public void LoadData(QuestActionsOrder order, bool isSkip)
    {
        this.StartCoroutine(Fill(order, isSkip), ref filling);
        mob.Deinit();
        mob.Init(order.OwnerQuest!.GiverPrefab?.prefab?.Root);
    }

    public void SetRewardItems(List<Item> items)
    {
        rewardsItem.Clear();
        foreach (var (row, item) in items.Index())
            rewardsItem.GetItem<ItemPrefab>(row, true)!.Init(item, false, true, true);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        closeButton.Clicked.Raised += Close;
    }

    protected override void OnClose()
    {
        closeButton.Clicked.Clear();
        takeRewardButton.Clicked.Clear();
        base.OnClose();
    }

    IEnumerator Fill(QuestActionsOrder order, bool isSkip)
    {
        var quest = order.OwnerQuest!;
        questItem.Clear();
        var objectives = order.Acts.SelectMany(step => step.GetObjectives()).ToList();
        // Covers the objectives of all steps, not just of the active one that pays the reward.
        // TrueForAll also holds for an empty list, so a quest without objectives counts as done.
        var isDone = objectives.TrueForAll(objective => objective.IsComplete);
        titleText.Value = quest.Title.Text ?? "";
        // The remainder picks a key from 0 to 15: with 18 completed quests it is quest_thanks_2.
        descText.Value = isDone ? Language.Get($"quest_thanks_{CountComplete() % Thanks}") : quest.Description.Text ?? "";
        ShowButton(order, isSkip, isDone);
        SetRewardItems(order.Active?.GetReward() ?? []);
        foreach (var (row, objective) in objectives.Index())
        {
            var line = questItem.GetItem<QuestLine>(row, true)!;
            line.Init(objective);
            // Only the last row goes without a divider: of three objectives, rows 0 and 1 get one.
            line.SetActiveDivider(row < objectives.Count - 1);
            yield return null;
        }
    }

    /// <summary>Grows with every reward, so that nobody thanks as the one before him.</summary>
    static int CountComplete() => QuestManager.Current.QuestGroups.Sum(line => line.CompleteQuests().Count);

    void ShowButton(QuestActionsOrder order, bool isSkip, bool isDone)
    {
        takeRewardButton.GetInChildren<Text>(withInactive: true)!.Value = isDone ? Language.Get("take_reward") : "Ok";
        // Without this the handler of a quest shown before would run as well.
        takeRewardButton.Clicked.Clear();
        takeRewardButton.Clicked.Raised += () =>
        {
            Close();
            // This is the isDone that also chose the caption, so a button that says Ok only
            // closes.
            if (isSkip && isDone)
                QuestManager.Current.GetReward(order, null);
        };
    }
}
