namespace Tervik.Town.Quests;

/// <summary>Opens the window of a running quest, and tells by its marks how the quest stands.</summary>
public sealed class UiActiveQuestButton : GUIItem
{
    const string HideClip = "HideAnimation";
    const float PulseTime = 0.5f;

    /// <summary>After so many seconds the button goes even if its animation never ends.</summary>
    const float MostHideTime = 3;

    [Designer] Image image = null!;
    [Designer] Button button = null!;
    [Designer] ResourceIndicator indicatorDone = null!;
    [Designer] ResourceIndicator indicatorUpdate = null!;
    [Designer] SceneObject indicatorNew = null!;
    [Designer] SceneObject shineAnimation = null!;

    /// <summary>Has the clip "HideAnimation".</summary>
    [Designer] ClipPlayer anim = null!;

    public QuestActionsOrder? QuestActionsOrder { get; private set; }

    /// <summary>Whether the button is on its way out.</summary>
    public bool isPlayAnim { get; internal set; }

    IEnumerable<QuestActions> Steps => QuestActionsOrder.OrNull()?.Acts ?? [];

    public void Init(QuestActionsOrder order, bool isNew)
    {
        Init();
        (QuestActionsOrder, isPlayAnim, image.Sprite) = (order, false, order.OwnerQuest!.Icon);
        // It may have left with another quest.
        anim.Stop();
        HideAllIndicators();
        if (IsComplete())
            ShowDone();
        else if (isNew)
            ShowNew();
        ShowReady(IsReady());
        button.Clicked.Clear();
        button.Clicked.Raised += OnTap;
    }

    public override void Deinit()
    {
        base.Deinit();
        Unsubscribe();
        QuestActionsOrder = null;
    }

    /// <summary>Whether everything that the quest asks for is done.</summary>
    public bool IsComplete() => QuestActionsOrder.IsAlive() && Steps.All(step => step.IsComplete());

    /// <summary>Whether the player can finish something of it right now.</summary>
    public bool IsReady() => Steps.Any(step => Array.Exists(step.logic, task => task.IsProgressReady));

    public void ShowDone()
    {
        LookedAt();
        indicatorUpdate.SceneObject.IsOn = false;
        indicatorDone.SceneObject.IsOn = shineAnimation.IsOn = true;
        indicatorDone.FinalPulse(PulseTime);
    }

    public void ShowUpdate()
    {
        LookedAt();
        indicatorUpdate.SceneObject.IsOn = true;
        indicatorDone.SceneObject.IsOn = false;
        indicatorUpdate.FinalPulse(PulseTime);
    }

    public void ShowNew() => indicatorNew.IsOn = shineAnimation.IsOn = true;

    public void ShowReady(bool isReady) => shineAnimation.IsOn |= isReady;

    public void HideIndicators()
    {
        LookedAt();
        indicatorUpdate.SceneObject.IsOn = shineAnimation.IsOn = false;
    }

    public void HideAllIndicators() =>
        indicatorNew.IsOn = shineAnimation.IsOn = indicatorUpdate.SceneObject.IsOn = indicatorDone.SceneObject.IsOn = false;

    public void HideAnim()
    {
        if (!IsActive || isPlayAnim || anim.IsPlaying)
            return;
        isPlayAnim = true;
        anim.Play(HideClip);
    }

    /// <summary>Called at the end of the animation.</summary>
    public void HideAnimEnd()
    {
        var pixel = Canvas.ToScreen((RectTransform)Transform, Vector2.Zero);
        Effects.Play(GameCamera.PointScreen2World(pixel), "WhitePuff");
        isPlayAnim = false;
        UIActiveQuest.ResetList();
    }

    protected override void OnEnable()
    {
        Unsubscribe();
        QuestManager.OnQuestUpdateProgress += OnProgress;
        QuestManager.OnQuestProgressReady += OnProgressReady;
        QuestManager.OnQuestWaitForClaim += OnWaitForClaim;
        Run(Watch());
    }

    protected override void OnDisable() => isPlayAnim = false;

    protected override void OnDestroy() => Unsubscribe();

    void Unsubscribe()
    {
        QuestManager.OnQuestUpdateProgress -= OnProgress;
        QuestManager.OnQuestProgressReady -= OnProgressReady;
        QuestManager.OnQuestWaitForClaim -= OnWaitForClaim;
    }

    /// <summary>A quest that ended while the button was out of sight takes its leave when it is seen again.</summary>
    IEnumerator Watch()
    {
        while (!isPlayAnim)
        {
            if (QuestActionsOrder is { } order && (!order.IsAlive() || order.IsComplete))
                HideAnim();
            yield return null;
        }
        yield return Wait.Seconds(MostHideTime);
        if (!isPlayAnim)
            yield break;
        isPlayAnim = false;
        UIActiveQuest.ResetList();
    }

    void OnTap()
    {
        HideIndicators();
        if (!IsComplete() || !isPlayAnim)
            QuestsInterface.Show(QuestActionsOrder, true);
        else
        {
            isPlayAnim = false;
            UIActiveQuest.ResetList();
        }
    }

    void LookedAt()
    {
        indicatorNew.IsOn = false;
        UIActiveQuest.RemoveFromNew(QuestActionsOrder?.OwnerQuest);
    }

    void OnProgress(QuestActions? step, QuestLogic objective)
    {
        if (step == null || step != QuestActionsOrder?.Active)
            return;
        if (IsComplete())
            ShowDone();
        else
            ShowUpdate();
    }

    /// <summary>The reward may have to wait for room, and not every objective tells of its end.</summary>
    void OnWaitForClaim(QuestData quest)
    {
        if (quest == QuestActionsOrder?.OwnerQuest && IsComplete())
            ShowDone();
    }

    void OnProgressReady(QuestActions? step, QuestLogic objective, bool isReady)
    {
        if (step != null && step == QuestActionsOrder?.Active)
            ShowReady(IsReady());
    }
}
