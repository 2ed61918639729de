namespace Tervik.Town.Visitors;

/// <summary>Somebody who walks about in the town and may hold an order, which the player fills for a reward.</summary>
public abstract class EntityNPC : EntityBase, ITaskUser
{
    const string PoolName = "Mobs";
    const string SavedQuest = "qst";

    [Designer(Names = typeof(AudioClip))] string voice = "";

    QuestInfo? quest;

    /// <summary>Whether it goes for good.</summary>
    bool isLeaving;

    static EntityNPC() => Statics.OnReset(() =>
    {
        (OnNPCCreate, OnNPCDestroy, OnGlobalArrived) = (null, null, null);
        (OnGlobalQuestChanged, OnGlobalQuestComplete, OnQuestRemind) = (null, null, null);
    });

    public static event Action<EntityNPC>? OnNPCCreate;
    public static event Action<EntityNPC>? OnNPCDestroy;

    /// <summary>Somebody has another order now, or none.</summary>
    public static event Action<EntityNPC, QuestInfo?>? OnGlobalQuestChanged;

    /// <summary>An order was filled, or else rejected.</summary>
    public static event Action<EntityNPC, QuestInfo, bool>? OnGlobalQuestComplete;

    /// <summary>Somebody is where he waits for the player.</summary>
    public static event Action<EntityNPC>? OnGlobalArrived;

    /// <summary>Somebody would like his order to be seen.</summary>
    public static event Action<EntityNPC, QuestInfo?>? OnQuestRemind;

    /// <inheritdoc cref="OnGlobalQuestComplete"/>
    public event Action<EntityNPC, QuestInfo, bool>? OnQuestComplete;

    /// <inheritdoc cref="OnGlobalArrived"/>
    public event Action<EntityNPC>? OnArrived;

    public QuestInfo? Quest
    {
        get => quest;
        set
        {
            if (quest == value)
                return;
            quest = value;
            OnGlobalQuestChanged?.Invoke(this, value);
        }
    }

    public ComponentMapObjectData map { get; set; } = null!;

    public virtual bool IsWaitingForQuest => quest != null && CurrentEntityState == EntityState.QUEST;
    public virtual bool CanMove => CurrentEntityState is not (EntityState.STATIC or EntityState.IDLE);

    /// <summary>Lets the present view walk; kept when that is gone.</summary>
    protected Unit? unit { get; private set; }

    /// <summary>An order that somebody took back is as good as none.</summary>
    protected bool HasOrder => quest is { State: QuestState.Active };

    protected Tasks Book => Player.Tasks()!;

    public virtual TaskData? GetTaskGenerator() => null;

    /// <summary>Null without an order.</summary>
    public virtual List<QuestInfo>? GetTasks() => quest == null ? null : [quest];

    /// <summary>Hands the order in and pays its reward. What it asks for, the caller has taken already.</summary>
    public bool TryCompleteQuest()
    {
        if (quest is not { } order || !Book.QuestComplete(order, silent: false))
            return false;
        foreach (var reward in order.Rewards.OfType<QuestReward>())
            PlayerItems.Current.AddItem(reward.id, reward.Count, ViewGameObject, ProcessMethod.NoCheck, reward.Visibility == QuestRewardVisibility.Mystery ? DisplayType.Drop : DisplayType.Normal);
        CompleteQuest(isCanceled: false);
        OnQuestComplete?.Invoke(this, order, true);
        return true;
    }

    public bool TryRejectQuest()
    {
        if (quest is not { } order)
            return false;
        Book.QuestCancel(order);
        CompleteQuest(isCanceled: true);
        OnQuestComplete?.Invoke(this, order, false);
        return true;
    }

    /// <summary>Takes the order back, without another word.</summary>
    public void CancelQuest()
    {
        if (Book.QuestCancel(quest))
            Quest = null;
    }

    public virtual void CompleteQuest(bool isCanceled) => Quest = null;

    /// <summary>Has somebody ask for something now; without an order for something of his own choice.</summary>
    public virtual void GiveQuest(QuestInfo? order) { }

    public virtual void StartMoving()
    {
        if (unit is { IsMoving: false } && CanMove && quest != null && ViewObject.IsAlive())
            Remind();
    }

    public virtual void StopMoving() => unit.OrNull()?.Stop();

    public void Speak()
    {
        if (voice != "")
            AudioController.Play(voice, 0.8f);
    }

    /// <summary>Greets the player.</summary>
    public virtual void PlayHello() { }

    public override void Destroy(bool isClearing, bool removeViewObject)
    {
        if (IsDestroyed)
            return;
        isLeaving = !isClearing;
        if (isLeaving)
            TryRejectQuest();
        OnNPCDestroy?.Invoke(this);
        base.Destroy(isClearing, removeViewObject);
    }

    public override JsonObject? Serialize()
    {
        var data = base.Serialize();
        if (quest != null)
            data?[SavedQuest] = quest.Serialize();
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        if (data.Get<JsonObject>(SavedQuest) is { } saved)
            Quest = Restore(saved);
        base.Deserialize(data);
    }

    protected override void Init()
    {
        base.Init();
        map = GetData<ComponentMapObjectData>()!;
        (map.IsDynamic, map.IsDraggable) = (true, false);
        OnNPCCreate?.Invoke(this);
        OnQuestComplete += static (npc, order, isFilled) => OnGlobalQuestComplete?.Invoke(npc, order, isFilled);
        OnArrived += static npc => OnGlobalArrived?.Invoke(npc);
    }

    /// <summary>Null when there is nothing to ask for: an order for nothing would be paid too.</summary>
    protected QuestInfo? NewOrder(TaskData? generator)
    {
        if (Book.AddQuest(generator) is not { } order)
            return null;
        if (order.Tasks.Count > 0)
            return order;
        Book.QuestCancel(order);
        return null;
    }

    /// <summary>Called at every stop on the way.</summary>
    protected virtual void OnStop(Unit walker)
    {
        if (IsWaitingForQuest)
            Remind();
    }

    protected void Remind() => OnQuestRemind?.Invoke(this, quest);

    protected void Arrive() => OnArrived?.Invoke(this);

    /// <summary>People come and go, so their looks are used again.</summary>
    protected override SceneObject? ViewObjectInstantiate(EntityData definition)
    {
        if (definition.prefab?.Root is not { } template)
            return null;
        var pool = Pool.FindOrMake(PoolName);
        var wasOn = template.IsOn;
        template.IsOn = false;
        pool.Register(template);
        var made = pool.Spawn(template.Name, Controller.Transform);
        template.IsOn = wasOn;
        if (made == null)
            return null;
        (made.Transform.LocalPosition, made.Transform.LocalRotation) = (ViewObjectPosition, Quaternion.Identity);
        unit = made.Get<Unit>() ?? made.Add<TownUnit>();
        return made;
    }

    protected override void ViewObjectDestructor()
    {
        var view = ViewObject!;
        view.Entity = null;
        if (view.GetInChildren<BubbleNode>(withInactive: true) is { Count: > 0 } bubbles)
            foreach (var group in bubbles.ToList())
                group.RemoveGroupForced();
        // The map lets go of whoever is gone for good, so that nobody else could be tapped in his looks.
        if (isLeaving)
            view.SceneObject.DestroyNow();
        else
            Pool.Despawn(view.SceneObject);
    }

    protected override void OnViewEnable()
    {
        base.OnViewEnable();
        // Whoever stands before a house is found before the house.
        map.mapObject!.SceneObject.Layer = LayersManager.clickerLayer;
        unit?.OnStop += OnStop;
    }

    protected override void OnViewDisable()
    {
        unit?.OnStop -= OnStop;
        base.OnViewDisable();
    }

    /// <summary>Another version may have asked for what there isn't any more. What a designer wrote, the book knows itself.</summary>
    QuestInfo? Restore(JsonObject saved)
    {
        var order = new QuestInfo();
        order.Deserialize(saved);
        return order.ID >= 0 || order is { IsValid: true, Tasks.Count: > 0 } ? Book.AddQuest(saved) : null;
    }
}
