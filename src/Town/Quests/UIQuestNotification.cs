namespace Tervik.Town.Quests;

/// <summary>Somebody peeks in who has a quest for the player. A tap accepts it.</summary>
public sealed class UIQuestNotification : Component, IClickHandler
{
    /// <summary>Seconds until the first one dares to show himself.</summary>
    const float Shyness = 1;

    [Designer] MobPrefabPool Panel = null!;

    /// <summary>The one that waits to be accepted.</summary>
    QuestData? Quest;

    static UIQuestNotification() => Statics.OnReset(() => Instance = null);

    public static UIQuestNotification? Instance { get; private set; }

    public bool CanShow => Player.Active.IsCurrent() && !GameCamera.currentRestrictions.HasFlag(GameCamera.Restrictions.Clicks) && !GUIManager.AnyWindowsOpened(ignoreSecondary: false);

    public void PendQuest(QuestData? quest)
    {
        if (quest == null)
            return;
        Quest = quest;
        Panel.SceneObject.IsOn = CanShow;
        if (quest.GiverPrefab?.prefab?.Root is { } giver)
            Panel.Init(giver);
        else
            Panel.Deinit();
    }

    public void HideAll()
    {
        StopRoutines();
        Panel.Deinit();
        Quest = null;
        Panel.SceneObject.IsOn = false;
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        var wasWaiting = Quest != null;
        HideAll();
        if (wasWaiting)
            QuestManager.Current.QuestPendingBegin();
    }

    protected override void OnWake()
    {
        Instance = this;
        Panel.SceneObject.IsOn = false;
        Player.OnBeforeLoad += OnBeforeLoad;
        QuestManager.OnQuestPending += OnPending;
        GUIManager.OnWindowOpened += OnWindowOpened;
        GUIManager.OnWindowClosed += OnWindowClosed;
        TutorialBase.OnGlobalStartEvent += OnTutorial;
    }

    protected override void OnDestroy()
    {
        Player.OnBeforeLoad -= OnBeforeLoad;
        QuestManager.OnQuestPending -= OnPending;
        GUIManager.OnWindowOpened -= OnWindowOpened;
        GUIManager.OnWindowClosed -= OnWindowClosed;
        TutorialBase.OnGlobalStartEvent -= OnTutorial;
    }

    void OnBeforeLoad(Player player, bool isFirst) => HideAll();

    void OnPending(QuestData quest)
    {
        StopRoutines();
        if (Quest == null)
            this.CallTimeout(() => PendQuest(quest), Shyness);
        else
            PendQuest(quest);
    }

    void OnWindowOpened(WindowBase window)
    {
        if (!window.Settings.IsSecondary())
            Panel.SceneObject.IsOn = false;
    }

    void OnWindowClosed(WindowBase window)
    {
        if (CanShow && Quest != null)
            Panel.SceneObject.IsOn = true;
    }

    void OnTutorial(TutorialBase sequence) => Panel.SceneObject.IsOn = false;
}
