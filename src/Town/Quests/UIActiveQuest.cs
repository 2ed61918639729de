/*
 * Keeps a list of buttons in step with the running quests. Player, quest and window events either
 * rebuild the whole list from QuestManager in Reset or only switch it on and off. Quests not yet
 * looked at are remembered in _newtList, because the buttons are set up anew with each rebuild.
 * When a quest with a visible button ends, that button plays its hide animation first, and
 * rebuilding waits for it.
 */
namespace Tervik.Town.Quests;

/// <summary>Has a button for every running quest. It makes room for windows.</summary>
public sealed class UIActiveQuest : Component
{
    /// <summary>While the town appears its quests begin one by one; they are shown together when it is there.</summary>
    const float LoadingTime = 5;

    static UIActiveQuest? instance;

    /// <summary>Those that the player hasn't looked at yet.</summary>
    readonly List<QuestData> _newtList = [];

    [Designer] GUIList questGuiList = null!;

    double born;

    static UIActiveQuest() => Statics.OnReset(() => instance = null);

    IEnumerable<UiActiveQuestButton> Buttons => questGuiList.OfType<UiActiveQuestButton>();

    public static void ResetList() => instance.OrNull()?.Reset(null);

    public static void RemoveFromNew(QuestData? quest)
    {
        if (quest != null)
            instance?._newtList.Remove(quest);
    }

    /// <summary>Whether the quest has a button now.</summary>
    public static bool IsShown(QuestActionsOrder order) => order is { IsComplete: false, Active: { } step } && step.WindowStatus switch
    {
        QuestActions.QuestWindowStatus.ForcedHidden => false,
        QuestActions.QuestWindowStatus.Normal => step.IsConditionalStage,
        _ => true,
    };

    public void Reset(QuestActionsOrder? current)
    {
        // A rebuild would cut off the hide animation. The button calls ResetList when it ends, and
        // that rebuild reads the orders as they are then.
        if (Buttons.Any(button => button.isPlayAnim))
            return;
        questGuiList.Clear();
        // Rows are numbered after the filter, so they have no gaps: if the second of three orders
        // is hidden, the others get rows 0 and 1.
        foreach (var (row, order) in QuestManager.Current.QuestGroups.SelectMany(line => line.active).Where(IsShown).Index())
            questGuiList.GetItem<UiActiveQuestButton>(row, true)!.Init(order, _newtList.Contains(order.OwnerQuest!));
    }

    protected override void OnWake()
    {
        (instance, born) = (this, Time.Now);
        Player.OnBeforeLoad += ForgetNew;
        Player.OnAfterLoaded += OnLoaded;
        Player.OnActiveChanged += OnActiveChanged;
        GUIManager.OnWindowOpened += OnWindowOpened;
        GUIManager.OnWindowClosed += OnWindowClosed;
        QuestManager.OnQuestPending += OnPending;
        QuestManager.OnQuestBegin += OnBegin;
        QuestManager.OnQuestStage += OnStage;
        QuestManager.OnQuestComplete += OnComplete;
    }

    protected override void OnDestroy()
    {
        // Must mirror OnWake, or the events would go on calling a destroyed component.
        Player.OnBeforeLoad -= ForgetNew;
        Player.OnAfterLoaded -= OnLoaded;
        Player.OnActiveChanged -= OnActiveChanged;
        GUIManager.OnWindowOpened -= OnWindowOpened;
        GUIManager.OnWindowClosed -= OnWindowClosed;
        QuestManager.OnQuestPending -= OnPending;
        QuestManager.OnQuestBegin -= OnBegin;
        QuestManager.OnQuestStage -= OnStage;
        QuestManager.OnQuestComplete -= OnComplete;
    }

    void ForgetNew(Player player, bool isFirst) => _newtList.Clear();

    void OnLoaded(Player player, bool isFirst)
    {
        if (!player.IsCurrent())
        {
            questGuiList.SceneObject.IsOn = false;
            return;
        }
        _newtList.Clear();
        Reset(null);
    }

    void OnActiveChanged(Player player)
    {
        if (player.IsCurrent())
            Return();
        else
            questGuiList.SceneObject.IsOn = false;
    }

    void OnWindowOpened(WindowBase window)
    {
        if (!window.Settings.IsSecondary())
            questGuiList.SceneObject.IsOn = false;
    }

    void OnWindowClosed(WindowBase window) => Return();

    void Return()
    {
        // The window that closed may have left another one open that isn't secondary.
        if (GUIManager.AnyWindowsOpened(ignoreSecondary: true) || !Player.Active.IsCurrent())
            return;
        questGuiList.SceneObject.IsOn = true;
        // A flag left up would make Reset return early.
        foreach (var button in Buttons)
            button.isPlayAnim = false;
    }

    void OnPending(QuestData quest) => Reset(null);

    void OnBegin(QuestActionsOrder order, bool isNew)
    {
        // Comes before Reset, which reads the list to mark the button as new, and is done even
        // while the town is loading.
        if (isNew)
            _newtList.AddOnce(order.OwnerQuest!);
        // If the component woke at 10, a quest that begins at 12 causes no rebuild, but one at 15
        // does.
        if (Time.Now - born >= LoadingTime)
            Reset(order);
    }

    void OnStage(QuestActionsOrder order, QuestActions? step) => Reset(order);

    void OnComplete(QuestActionsOrder order)
    {
        // An inactive button doesn't start its animation now; its Watch does so once it is enabled
        // again.
        if (Buttons.FirstOrDefault(button => button.QuestActionsOrder == order) is { } done)
            done.HideAnim();
        else
            Reset(order);
    }
}
