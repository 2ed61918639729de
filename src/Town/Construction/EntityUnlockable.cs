/*
 * Waits for a level and quests, then opens once, at no price. Init sets up the conditions and, if
 * they don't hold yet, adds listeners for the conditions, for taps and for the end of loading.
 * Unlock or a saved flag sets isRepaired and takes the listeners away through StopWaiting. Only
 * Unlock tells others: a building that is open in Init or by its save raises no event.
 */
namespace Tervik.Town.Construction;

/// <summary>A building that stands there from the beginning and opens by itself when the player has come far enough.</summary>
public class EntityUnlockable : EntityBase, IUnlockable, ILeveled
{
    const string UnlockedKey = "_rp";

    UnlockConditionQuests required = null!;
    bool isRepaired;

    /// <summary>
    /// Handlers of the static event would otherwise survive the reset.
    /// </summary>
    static EntityUnlockable() => Statics.OnReset(() => OnEntityRepaired = null);

    public static event Action<EntityBase>? OnEntityRepaired;

    public event Action<IUnlockable>? OnRepaired;

    [Designer] public int RequiredLevel { get; private set; } = 1;

    /// <summary>By id.</summary>
    [Designer] public int[] QuestsComplete { get; private set; } = [];
    [Designer] public StringLocale QuestsCompleteTag { get; private set; } = UnlockConditionQuests.defaultCompleteTag;

    /// <inheritdoc cref="QuestsComplete"/>
    [Designer] public int[] QuestsStarted { get; private set; } = [];
    [Designer] public StringLocale QuestsStartedeTag { get; private set; } = UnlockConditionQuests.defaultBeginTag;

    /// <summary>Whether nobody sees it before.</summary>
    [Designer] public bool HideIfUnavailable { get; private set; }

    public ComponentMapObjectData? Map { get; private set; }

    /// <summary>Whether it is open. It never closes again.</summary>
    public bool IsRepaired => isRepaired;

    public int Level => RequiredLevel;

    public int GetUnlockLevel() => RequiredLevel;

    /// <summary>
    /// Null tells QuestLogicRepairEntity that there are no items to watch.
    /// </summary>
    public List<Item>? GetPrice() => null;

    public void TryUnlock() => required.TryUnlock();

    public override void Destroy(bool isClearing, bool removeViewObject)
    {
        StopWaiting();
        base.Destroy(isClearing, removeViewObject);
    }

    public override JsonObject? Serialize()
    {
        var data = base.Serialize();
        // Written only when open, and a missing key reads as closed. The base may give no data at
        // all.
        if (isRepaired)
            data?[UnlockedKey] = true;
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        // The save can only open: one without the flag leaves a building open whose conditions
        // held in Init.
        if (isRepaired || !data.Get(UnlockedKey, false))
            return;
        isRepaired = true;
        StopWaiting();
    }

    protected override void Init()
    {
        base.Init();
        Map = GetData<ComponentMapObjectData>();
        // The tags aren't handed over here; LockedMessage passes them at a tap.
        required = new() { RequiredLevel = RequiredLevel, QuestsComplete = QuestsComplete, QuestsStarted = QuestsStarted };
        isRepaired = required.Init(Player);
        if (isRepaired)
            return;
        required.OnUnlocked += Unlock;
        Map?.OnSelectFirst += LockedMessage;
        Player.OnAfterLoaded += CheckAfterLoad;
    }

    /// <summary>Called when it opens.</summary>
    protected virtual void OnUnlocked() { }

    protected override SceneObject? ViewObjectInstantiate(EntityData definition) =>
        HideIfUnavailable && !isRepaired ? null : base.ViewObjectInstantiate(definition);

    void Unlock()
    {
        if (isRepaired)
            return;
        // Set before the view is created, as ViewObjectInstantiate gives null for a hidden
        // building while this is false.
        isRepaired = true;
        StopWaiting();
        if (HideIfUnavailable)
            ViewObjectCreate();
        OnUnlocked();
        OnRepaired?.Invoke(this);
        OnEntityRepaired?.Invoke(this);
    }

    /// <summary>
    /// May run again, as from Destroy after an opening, since removing a handler that isn't there
    /// does nothing.
    /// </summary>
    void StopWaiting()
    {
        required.OnUnlocked -= Unlock;
        required.Unsubscribe();
        Map?.OnSelectFirst -= LockedMessage;
        Player.OnAfterLoaded -= CheckAfterLoad;
    }

    /// <summary>Quests are read after the town, and tell nobody then what was done before.</summary>
    void CheckAfterLoad(Player player, bool firstLoad)
    {
        if (player == Player)
            TryUnlock();
    }

    /// <summary>Tells the player of his own town what is missing.</summary>
    bool LockedMessage(bool isOwn) => !isOwn || !required.IsUnlocked(true, QuestsCompleteTag.Tag, QuestsStartedeTag.Tag);
}
