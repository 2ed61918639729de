namespace Tervik.Town.Visitors;

/// <summary>
/// Lives somewhere around, comes to the town square when an order can be given, waits there for the player and goes home again.
/// How many come, and how often, the <see cref="CustomerSpawner"/> decides.
/// </summary>
public partial class EntityCustomer : EntityNPC, TutorialActionMoveReactor
{
    const byte ClickPriority = 5;
    const string SavedTimer = "nxt";

    /// <summary>From when on it may come again, by the game's clock.</summary>
    Moment nextTimer;

    bool isClearing;
    Routine? animating;

    /// <summary>The id of the generator that makes its orders.</summary>
    [Designer] int generator = -1;

    /// <summary>Whether it is out of sight at home.</summary>
    [Designer] public bool AwayInvisible { get; set; } = true;

    /// <summary>When it can be seen at all, and when it begins to ask for things.</summary>
    [Designer] public UnlockConditionQuests ShowRequired { get; private set; } = new();

    /// <inheritdoc cref="ShowRequired"/>
    [Designer] public UnlockConditionQuests QuestRequired { get; private set; } = new();

    static EntityCustomer() => Statics.OnReset(Customers.Clear);

    public EntityCustomer() => FirstState = EntityState.AWAY;

    public static List<EntityCustomer> Customers { get; } = [];

    /// <summary>Seconds from one order to the next of the same customer.</summary>
    public static int QuestWaitTime => (int)Math.Round((CustomerSpawner.instance?.QuestPoolCooldown ?? 0) * 0.25);

    public TaskData? Generator { get; private set; }

    /// <summary>Where it is at home, and where it waits with its order.</summary>
    public UnitPath? walkPath { get; private set; }

    /// <inheritdoc cref="walkPath"/>
    public UnitPath? questPath { get; private set; }

    public long NextTime => nextTimer;

    public override bool IsWaitingForQuest =>
        Quest != null && CurrentEntityState is EntityState.QUEST or EntityState.ATTACK && CustomerSpawner.IsActive(this);

    public override bool CanMove => base.CanMove && CurrentEntityState != EntityState.ATTACK;

    /// <summary>Those who never ask for anything must not take the place of others.</summary>
    public bool CanTakeQuest =>
        Generator != null && IsShown && Clocks.time >= nextTimer && QuestRequired.IsUnlocked(showLockMessage: false)
        && (CustomerSpawner.IsActive(this) || CustomerSpawner.CanTakePosition(this, onlyTradeSpace: false));

    /// <summary>In the towns of friends nobody waits for the player.</summary>
    bool IsShown => Player.IsCurrent() && Player.IsCurrent(Player.Active);

    Vector3 Head => ViewObjectWorldPosition + Vector3.UnitY * (map.MapSize.Y / 2);

    public override TaskData? GetTaskGenerator() => TaskDatabase.Instance?[generator];

    /// <summary>Lets those come for whom there are orders.</summary>
    public static void GiveQuests()
    {
        foreach (var customer in Customers.OrderBy(_ => Chance.Value).ToList())
        {
            if (customer is { CanTakeQuest: true, CanMove: true } && !CustomerSpawner.IsActive(customer))
                customer.Come();
            if (CustomerSpawner.ActivePool.Count >= CustomerSpawner.instance?.MaxCustomers)
                return;
        }
    }

    public void OnTimer()
    {
        if (!IsDestroyed)
            Come();
    }

    /// <summary>Has it ask for something at once, wherever it is and whatever it was about to do.</summary>
    public override void GiveQuest(QuestInfo? order)
    {
        StopTimer();
        StopMoving();
        nextTimer = 0;
        map.IsClickableReset(this);
        // Others wait for the last place too.
        CustomerSpawner.TakePosition(this, forFree: CustomerSpawner.CurrentQuestPool <= 0);
        CancelQuest();
        CurrentEntityState = CurrentEntityState is EntityState.STATIC or EntityState.IDLE ? EntityState.ATTACK : EntityState.QUEST;
        ViewObjectCreate();
    }

    public void GenerateQuest()
    {
        if (!CanTakeQuest)
            return;
        CancelQuest();
        Quest = NewOrder(Generator);
        if (Quest != null)
            CustomerSpawner.TakePosition(this, forFree: false);
    }

    public override void CompleteQuest(bool isCanceled)
    {
        StartTimer(resetTimer: true);
        base.CompleteQuest(isCanceled);
        CustomerSpawner.FreePosition(this, redeemPoint: false);
        CurrentEntityState = CurrentEntityState == EntityState.ATTACK ? EntityState.IDLE : EntityState.MOVE_OUT;
    }

    public void StartTimer(bool resetTimer)
    {
        if (resetTimer)
            nextTimer = Clocks.time + QuestWaitTime;
        if (nextTimer > 0)
            Delay.CallInQueueAt(OnTimer, this, nextTimer, null, Delay.Priority.Normal);
    }

    public void StopTimer() => Delay.RemoveQueue(this);

    public override void StartMoving()
    {
        if (unit is not { IsMoving: false } || !CanMove)
            return;
        if (CurrentEntityState is EntityState.AWAY or EntityState.MOVE_OUT or EntityState.MOVE_OUT_SAD)
            unit.MoveAround(walkPath, null);
        else if (CurrentEntityState is EntityState.QUEST or EntityState.MOVE_IN)
            unit.MoveAround(questPath, null);
    }

    public override void PlayHello() => Play("Hello");

    public void PlayHappy() => Play("Happy");

    public void SetPath(UnitPath? questPath, UnitPath? walkPath) => (this.questPath, this.walkPath) = (questPath, walkPath);

    public void EnabledLocalAvoidance(bool isEnabled)
    {
        if (unit is TownUnit walker)
            walker.LocalAvoidaneDisabled = !isEnabled;
    }

    public virtual void TutorialMoveBegin() { }

    public virtual void TutorialMoveEnd() { }

    public override void Destroy(bool isClearing, bool removeViewObject)
    {
        if (IsDestroyed)
            return;
        this.isClearing = isClearing;
        base.Destroy(isClearing, removeViewObject);
        StopTimer();
        ShowRequired.Unsubscribe();
        QuestRequired.Unsubscribe();
        Customers.Remove(this);
    }

    public override JsonObject? Serialize()
    {
        var data = base.Serialize();
        if (nextTimer >= Clocks.time)
            data?[SavedTimer] = (long)nextTimer;
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        // The clock may have been set back since.
        nextTimer = Math.Min(Moment.Saved(data.Get(SavedTimer, Clocks.time)), Clocks.time + QuestWaitTime);
        base.Deserialize(data);
        if (Quest == null)
            return;
        nextTimer = Clocks.time;
        if (CustomerSpawner.CanTakePosition(this, onlyTradeSpace: true))
        {
            CustomerSpawner.TakePosition(this, forFree: true);
            return;
        }
        CancelQuest();
    }

    protected override void Init()
    {
        base.Init();
        Customers.Add(this);
        map.FocusOnTap = false;
        Generator ??= GetTaskGenerator();
        if (!ShowRequired.Init(Player))
            ShowRequired.OnUnlocked += Appear;
        if (!QuestRequired.Init(Player))
            QuestRequired.OnUnlocked += OnTimer;
    }

    protected override void OnViewDisable()
    {
        base.OnViewDisable();
        animating = null;
        if (!isClearing)
            CustomerSpawner.FreePosition(this, redeemPoint: false);
    }

    protected override SceneObject? ViewObjectInstantiate(EntityData definition)
    {
        if (!IsShown || !ShowRequired.IsUnlocked(showLockMessage: false))
            return null;
        if (CurrentEntityState == EntityState.MOVE_IN && !CanTakeQuest)
        {
            CurrentEntityState = EntityState.AWAY;
            StopTimer();
            return null;
        }
        return CurrentEntityState == EntityState.AWAY && AwayInvisible ? null : base.ViewObjectInstantiate(definition);
    }

    void Come()
    {
        CurrentEntityState = EntityState.MOVE_IN;
        ViewObjectCreate();
    }

    void Appear()
    {
        if (ViewObjectCreate() != null)
            Puff();
    }

    void Puff() => Effects.Play(Head, "Puff");

    void Play(string state)
    {
        if (ViewObject.OrNull() is not { } view)
            return;
        view.StopCoroutine(ref animating);
        animating = view.Run(Act(state));
    }

    IEnumerator Act(string state)
    {
        yield return null;
        StopMoving();
        yield return null;
        var animator = GetData<ComponentAnimatorData>();
        animator?.SwitchToState(state);
        yield return null;
        if (animator != null)
            yield return Wait.Seconds(animator.TimeTillAnimationEnd + 2 * animator.AnimationLength);
        animating = null;
        StartMoving();
    }
}
