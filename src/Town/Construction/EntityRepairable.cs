namespace Tervik.Town.Construction;

/// <summary>A broken building that the player has repaired, for a price and perhaps some time under a tent.</summary>
public class EntityRepairable : EntityBase, TentViewController.ITent, IUnlockable, ILeveled
{
    const byte OpeningPriority = 200;
    const float MessageTime = 1;
    const string RepairedKey = "r", RepairingKey = "rp", BubbleKey = "repaired";

    /// <summary>Shown when a quest is missing that the repair requires.</summary>
    [Designer] StringLocale uncompletedQuestTag = new();

    [Designer] bool isRepaired;

    static EntityRepairable() => Statics.OnReset(() => OnEntityRepaired = null);

    public static event Action<EntityBase>? OnEntityRepaired;

    /// <summary>A repair that takes its time begins.</summary>
    public event Action<bool>? OnConfirm;

    /// <summary>The player has the tent opened.</summary>
    public event Action? OnFinalClick;

    public event Action<IUnlockable>? OnRepaired;

    /// <summary>The tent is open.</summary>
    public event Action? OnBoxOpen;

    /// <summary>What the player must have reached before.</summary>
    [Designer] public UnlockConditionQuests RepairedRequired { get; private set; } = new();

    /// <summary>Whether a tent covers the building meanwhile, which the player opens.</summary>
    [Designer] public bool UseTent { get; protected set; } = true;

    /// <summary>Each "yes" is told to everybody, also when it is none the first time or comes out of a saved game.</summary>
    public bool IsRepaired
    {
        get => isRepaired;
        set
        {
            var isChanged = isRepaired != value;
            isRepaired = value;
            if (isChanged)
                Refresh();
            if (value)
                TellRepaired();
        }
    }

    /// <summary>Whether it was paid for and isn't done yet.</summary>
    public bool IsRepairing { get; private set; }

    /// <summary>The price, the time and what the player gets for it.</summary>
    public ItemCraftData? RepairInfo { get; set; }

    /// <summary>The land on which it stands.</summary>
    public Area? Area { get; private set; }

    public ComponentJobQueueData Job { get; private set; } = null!;
    public ComponentMapObjectData Map { get; private set; } = null!;
    public ComponentAnimatorData? Anim { get; private set; }

    /// <summary>The highest level that one of its conditions asks for.</summary>
    public int Level => RepairedRequired.QuestsComplete.Concat(RepairedRequired.QuestsStarted)
        .Select(id => QuestDatabase.Instance?[id]?.Level ?? -1).Append(RepairedRequired.RequiredLevel).Max();

    bool IsUnderTent => IsRepairing && UseTent;

    public int GetUnlockLevel() => Area == null ? RepairInfo?.Level ?? 1 : Math.Max(Area.Level, RepairInfo?.Level ?? 0);

    public List<Item>? GetPrice() => RepairInfo?.Components;

    /// <summary>Begins the repair, or finishes one that takes no time. What the player lacks is offered to him; then it happens later, or never, and the answer is "no".</summary>
    /// <param name="forced">Whether it is paid for already.</param>
    public virtual bool TryRepair(bool forced)
    {
        if (IsRepaired || IsRepairing || RepairInfo is not { } repair)
            return false;
        if (!forced && !Player.Items()!.RemoveItems(repair.Components, ViewGameObject, DisplayType.Normal))
        {
            Payment.Pay(repair.Components, () => TryRepair(true), null, ViewGameObject);
            return false;
        }
        if (repair.Time < 1)
        {
            Player.Items()!.AddItem(repair.Item, ViewGameObject, ProcessMethod.NoCheck, DisplayType.Normal);
            IsRepaired = true;
            return true;
        }
        Begin(repair);
        return true;
    }

    /// <summary>The building comes out of its tent.</summary>
    public void Build()
    {
        if (IsDestroyed || IsRepaired)
            return;
        (isRepaired, IsRepairing) = (true, false);
        Map.mapObject.OrNull()?.IsEnabled = false;
        ViewObjectAbandon();
        ViewObjectCreate();
        Map.IsClickableReset(this);
        OnBoxOpen?.Invoke();
        TellRepaired();
    }

    /// <summary>Shows on the view how it stands.</summary>
    public void Refresh()
    {
        if (!ViewObject.IsAlive())
            return;
        GetViewComponentInChildren<ModeSwitcher>()?.Mode = isRepaired ? 1 : 0;
        Anim?.SetBool("IsRepaired", isRepaired);
        Anim?.SetBool("IsRepairing", IsRepairing);
    }

    public override void Destroy(bool isClearing, bool removeViewObject)
    {
        RepairedRequired.Unsubscribe();
        base.Destroy(isClearing, removeViewObject);
    }

    public override JsonObject? Serialize()
    {
        if (base.Serialize() is not { } data)
            return null;
        if (isRepaired)
            data[RepairedKey] = true;
        data[RepairingKey] = IsRepairing;
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        IsRepaired = data.Get(RepairedKey, false);
        IsRepairing = data.Get(RepairingKey, !isRepaired && (Job.GotJob() || Job.GotDrop()));
    }

    protected override void Init()
    {
        base.Init();
        RepairedRequired.Init(Player);
        Anim = GetData<ComponentAnimatorData>();
        Job = GetData<ComponentJobQueueData>()!;
        Map = GetData<ComponentMapObjectData>()!;
        RepairInfo = Job.GetRecipe(Item.ExperienceID) ?? Job.RecipeList.FirstOrDefault();
        Map.IsDraggable = false;
        if (isRepaired)
            return;
        Job.OnProduceFinish += OnRepairFinished;
        Map.OnSelectFirst += RepairTap;
    }

    /// <summary>It can be used from now on.</summary>
    protected virtual void OnUnlocked() { }

    protected override SceneObject? ViewObjectInstantiate(EntityData definition) =>
        base.ViewObjectInstantiate(IsUnderTent ? EntityBuilder.DatabaseEntry ?? definition : definition);

    protected override void OnViewEnable()
    {
        Area = AreaManager.FindArea(ViewObjectWorldPosition);
        if (IsUnderTent && GetViewComponentInChildren<TentViewController>() is { } tent)
        {
            tent.Size = Map.WorldSize;
            ShowProgress(tent);
        }
        else
            Refresh();
    }

    /// <summary>A tent that went out of sight half open is opened anew.</summary>
    protected override void OnViewDisable() => Map.IsClickableReset(this);

    void Begin(ItemCraftData repair)
    {
        IsRepairing = true;
        Job.AddJob(repair);
        if (ViewObject.IsAlive())
        {
            if (UseTent)
            {
                ViewObjectDestroy();
                ViewObjectCreate();
            }
            else
                Refresh();
            OnConfirm?.Invoke(true);
        }
        Map.OnObjectSelect();
    }

    /// <summary>Nothing else happens at a tap until it is repaired.</summary>
    bool RepairTap(bool isOwn)
    {
        if (!isOwn || RepairInfo is not { } repair)
            return true;
        if (IsRepairing)
            Open();
        else if (MayBeRepaired(repair) && repair.Components.Count > 0)
            Offer(repair);
        return true;
    }

    void Open()
    {
        if (Job.GotJob())
        {
            EntityWindowBase.Open<UIProgressInterface>(this);
            return;
        }
        ClaimReward();
        if (!UseTent)
        {
            Finish();
            return;
        }
        Bubbles.Hide(BubbleNode, BubbleKey, 0);
        Map.IsClickableSet(this, false, OpeningPriority);
        OnFinalClick?.Invoke();
    }

    /// <summary>Whether the tent hides work or something that waits for the player, which he can tell from afar.</summary>
    void ShowProgress(TentViewController tent)
    {
        tent.IsComplete = !Job.GotJob();
        if (tent.IsComplete && Player.IsCurrent())
            BubbleNode?.GroupAdd(BubbleKey, 0, true).Icon(EntityData.Icon, BubbleType.Drop)?.AddOnClick(Map.OnObjectSelect);
    }

    bool MayBeRepaired(ItemCraftData repair)
    {
        if (repair.Level > PlayerExperience.Maxlevel)
        {
            SoaringText.Show("coming_soon".Localize(), MessageTime);
            return false;
        }
        var isLandOpen = Area?.Unlocked ?? true;
        if (!isLandOpen && !Area!.IsClickable)
            return false;
        if (!isLandOpen)
            AreaManager.SelectArea(Area!);
        else if (!RepairedRequired.IsUnlocked(true, uncompletedQuestTag.Tag, uncompletedQuestTag.Tag))
            return false;
        var level = GetUnlockLevel();
        if (Player.level >= level)
            return isLandOpen;
        SoaringText.Show(level, MessageTime);
        return false;
    }

    void Offer(ItemCraftData repair) => UIDialog.Show(name.CapitalLocalize(),
    [
        new UIDialog.ItemListBuy(repair.Components, Language.Get($"{name}_info")),
        .. UIDialog.OfferVideo(PlayerItems.Current.NotEnought(repair.Components), "item_repair"),
        new UIDialog.ButtonBlue("repair".CapitalLocalize(), () => TryRepair(false)),
        new UIDialog.ButtonRed("cancel".CapitalLocalize()),
    ]);

    void OnRepairFinished(ComponentJobQueueData queue, EntityJob job)
    {
        if (UseTent)
        {
            if (GetViewComponentInChildren<TentViewController>() is { } tent)
                ShowProgress(tent);
            return;
        }
        ClaimReward();
        Finish();
    }

    /// <summary>It was earned, so there is always room for it.</summary>
    void ClaimReward() => Job.ClaimDropAll(true, null, DisplayType.Normal, ProcessMethod.NoCheck);

    void Finish()
    {
        IsRepairing = false;
        IsRepaired = true;
    }

    void TellRepaired()
    {
        Map.OnSelectFirst -= RepairTap;
        Job.OnProduceFinish -= OnRepairFinished;
        OnUnlocked();
        OnRepaired?.Invoke(this);
        OnEntityRepaired?.Invoke(this);
    }
}
