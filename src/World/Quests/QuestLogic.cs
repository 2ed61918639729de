namespace Tervik.World.Quests;

/// <summary>
/// Something that a quest asks of the player. Most kinds <see cref="Listen"/> from the beginning of the quest until they are done, and call
/// <see cref="Progressed"/> for whatever counts; others begin with <see cref="OnStart"/>, when their turn has come.
/// </summary>
public abstract class QuestLogic : TutorialPrefab, ISerializable<JsonObject>
{
    bool isProgressReady;
    ITutorialStageController? watchedRoot;

    static QuestLogic() => Statics.OnReset(() => (OnGlobalProgressUpdate, OnGlobalProgressReady) = (null, null));

    protected QuestLogic()
    {
        OnProgressUpdate += () => OnGlobalProgressUpdate.Execute(this);
        OnProgressReady += isReady => OnGlobalProgressReady.Execute(this, isReady);
    }

    public static event Action<QuestLogic>? OnGlobalProgressUpdate;
    public static event Action<QuestLogic, bool>? OnGlobalProgressReady;

    public event Action? OnProgressUpdate { add => onProgressUpdate += value; remove => onProgressUpdate -= value; }
    public event Action<bool>? OnProgressReady;

    /// <summary>The player got past it without doing it.</summary>
    public bool IsSkipped { get; set; }

    /// <summary>The player had the choice, and has done something else.</summary>
    public bool IsNeedless =>
        Owner is TutorialParallel { AnyIsFine: true } choice && choice.Stages.OfType<QuestLogic>().Any(other => other.IsSkipped || other.IsMet());

    /// <summary>Whether it goes on from a saved game.</summary>
    public bool IsLoaded { get; set; }

    /// <summary>Whether the player can finish it now, by handing in what he holds for example.</summary>
    public bool IsProgressReady
    {
        get => isProgressReady && !IsComplete && !IsMet();
        set
        {
            if (isProgressReady == value)
                return;
            isProgressReady = value;
            OnProgressReady.Execute(value);
        }
    }

    /// <summary>The step to which it belongs.</summary>
    public QuestActions? OwnerActions => Root as QuestActions;

    public string? objective => GetObjectivesInfo()?.Text;

    /// <summary>Raised by the kind of objective whenever the progress changes.</summary>
    protected Action? onProgressUpdate { get; set; }

    /// <summary>The line in the quest's window.</summary>
    public abstract QuestActions.Objective? GetObjectivesInfo();

    /// <summary>Shows the player where to act.</summary>
    public abstract void Show();

    /// <summary>Chooses the goal; forced, another one.</summary>
    public virtual void InitObjectives(bool forced) { }

    /// <summary>Whether it can't be done at all, because nothing fits for example. Asked on the template too, before the quest begins.</summary>
    public virtual bool ShouldAbandon() => false;

    /// <summary>Whether nothing is left to do, though the objective may have missed how that came.</summary>
    public virtual bool IsMet() => false;

    /// <summary>What is wrong with the designer's settings; null when nothing is.</summary>
    public virtual string? GetObjectivesCorrect() => null;

    /// <summary>What comes on top of the quest's reward.</summary>
    public virtual Item[]? GetBonusReward() => null;

    public virtual bool Refresh() => false;

    /// <summary>Lets another objective of the same kind have the same goal.</summary>
    public virtual void CopyObjectiveTo(QuestLogic dest) { }

    public virtual JsonObject Serialize() => IsSkipped ? new() { ["skp"] = true } : [];

    public virtual void Deserialize(JsonObject? data) => (IsLoaded, IsSkipped) = (data != null, data.Get("skp", false));

    public void Skip()
    {
        if (IsSkipped)
            return;
        IsSkipped = true;
        Complete();
    }

    /// <summary>Ends the whole quest without a reward.</summary>
    public void Abandon()
    {
        OwnerActions?.Abandon();
        Complete();
    }

    /// <summary>The objective's turn has come, and there is something left to do.</summary>
    protected new virtual void OnStart() { }

    /// <summary>Whether it listens until the quest is over, instead of until it is done itself.</summary>
    protected virtual bool ListensToTheEnd => false;

    /// <summary>Subscribes to what counts.</summary>
    protected virtual void Listen() { }

    /// <summary>Drops what <see cref="Listen"/> and <see cref="OnStart"/> subscribed to.</summary>
    protected virtual void StopListening() { }

    /// <summary>Whether a reward that is claimed now is that of the objective's step. An earlier step may have one of its own.</summary>
    protected bool IsOwnReward(QuestData quest) => OwnerActions is { } step && step.OwnerQuest == quest && step.Orders?.Active == step;

    /// <summary>Something counted.</summary>
    protected void Progressed()
    {
        onProgressUpdate.Execute();
        if (IsMet())
            Complete();
    }

    /// <summary>The quest begins, perhaps at an earlier step.</summary>
    protected virtual void OnQuestBegin()
    {
        InitObjectives(false);
        StopListening();
        Listen();
    }

    /// <summary>The step is over.</summary>
    protected virtual void OnOwnerEnd() { }

    /// <summary>The quest is over.</summary>
    protected virtual void OnQuestEnd() => StopListening();

    protected override bool ContinueOnEmpty() => false;

    protected override void OnBegin()
    {
        InitObjectives(false);
        StartOrAbandon();
    }

    protected override void OnEnd()
    {
        IsProgressReady = false;
        if (!ListensToTheEnd)
            StopListening();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        watchedRoot = Root;
        watchedRoot?.OnStopEvent += OnRootStop;
        if (OwnerActions is { } step)
        {
            QuestActionsOrder.OnQuestBegin += CheckQuestBegin;
            QuestActionsOrder.OnQuestComplete += CheckQuestComplete;
            if (!(QuestManager.Current?.IsPlaying(step.OwnerQuest) ?? false))
                return;
        }
        OnQuestBegin();
    }

    protected override void OnDisable()
    {
        watchedRoot?.OnStopEvent -= OnRootStop;
        QuestActionsOrder.OnQuestBegin -= CheckQuestBegin;
        QuestActionsOrder.OnQuestComplete -= CheckQuestComplete;
        if (watchedRoot is not QuestActions)
            OnQuestEnd();
    }

    private protected void StartOrAbandon()
    {
        // One that was skipped before the game was closed has nothing left to wait for.
        if (IsSkipped || IsMet())
            Complete();
        else if (ShouldAbandon())
            Abandon();
        else
            OnStart();
    }

    void OnRootStop(ITutorialStageController root) => OnOwnerEnd();

    void CheckQuestBegin(QuestActionsOrder order)
    {
        if (order == OwnerActions?.Orders)
            OnQuestBegin();
    }

    void CheckQuestComplete(QuestActionsOrder order)
    {
        if (order == OwnerActions?.Orders)
            OnQuestEnd();
    }
}
