namespace Tervik.Town.Quests;

/// <summary>Somebody peeks in who has a quest for the player. A tap accepts it and tells what it is about.</summary>
public sealed class UIQuestNotification : Component, IClickHandler
{
    /// <summary>Seconds until the first one dares to show himself.</summary>
    const float Shyness = 1;

    [Designer] MobPrefabPool Panel = null!;

    /// <summary>The one that waits to be accepted.</summary>
    QuestData? Quest;
    double shyUntil;

    static UIQuestNotification() => Statics.OnReset(() => Instance = null);

    public static UIQuestNotification? Instance { get; private set; }

    public bool CanShow => CanStay && !GUIManager.AnyWindowsOpened(ignoreSecondary: false);

    static bool CanStay => Player.Active.IsCurrent() && !GameCamera.currentRestrictions.HasFlag(GameCamera.Restrictions.Clicks) && !GUIManager.AnyWindowsOpened(ignoreSecondary: true);

    /// <summary>Most lessons begin with the game and only wait for their time, weak as they are until then.</summary>
    static bool IsPlayerTaught => UITutorialInterface.IsOpen() || Tutorials.ActiveTutorials.Exists(lesson => !lesson.IsWeak);

    public void PendQuest(QuestData? quest)
    {
        if (quest == null)
            return;
        Quest = quest;
        if (quest.GiverPrefab?.prefab?.Root is { } giver)
            Panel.Init(giver);
        else
            Panel.Deinit();
    }

    public void HideAll()
    {
        Panel.Deinit();
        Quest = null;
        Panel.SceneObject.IsOn = false;
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        var accepted = Quest;
        HideAll();
        if (accepted == null || !QuestManager.Current.QuestPendingBegin() || QuestManager.Current.GetActive(accepted) is not { } order || !UIActiveQuest.IsShown(order))
            return;
        UIActiveQuest.RemoveFromNew(accepted);
        UIActiveQuest.ResetList();
        QuestsInterface.Show(order, true);
    }

    protected override void OnWake()
    {
        Instance = this;
        Panel.SceneObject.IsOn = false;
        Player.OnBeforeLoad += OnBeforeLoad;
        QuestManager.OnQuestPending += OnPending;
    }

    /// <summary>Windows, lessons and visits come and go in any order.</summary>
    protected override void OnFrame()
    {
        if (Quest != null)
            Panel.SceneObject.IsOn = (Panel.SceneObject.IsOn ? CanStay : CanShow) && !IsPlayerTaught && Time.Now >= shyUntil;
    }

    protected override void OnDestroy()
    {
        Player.OnBeforeLoad -= OnBeforeLoad;
        QuestManager.OnQuestPending -= OnPending;
    }

    void OnBeforeLoad(Player player, bool isFirst) => HideAll();

    void OnPending(QuestData quest)
    {
        if (Quest == null)
            shyUntil = Time.Now + Shyness;
        PendQuest(quest);
    }
}
