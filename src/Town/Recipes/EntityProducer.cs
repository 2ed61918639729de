namespace Tervik.SDK.Entities;

/// <summary>Turns goods into others: takes what a recipe needs, works on it, and keeps the product until somebody collects it.</summary>
public partial class EntityProducer : EntityBase, IEntityProducer, IWorker
{
    public enum ExtraDropMode { Item, Task }

    static EntityProducer() => Statics.OnReset(() =>
        (OnTryCollect, OnReady, OnCollect, OnIdle, OnStart, OnBonusEnd) = (null, null, null, null, null, null));

    /// <summary>Asked before a collect; one "yes" is enough.</summary>
    public static event Func<EntityProducer, bool>? OnTryCollect;

    /// <summary>A job is finished, or the producer has come into sight with something to collect.</summary>
    public static event Action<EntityProducer>? OnReady;
    public static event Action<EntityProducer>? OnCollect;

    /// <summary>It was collected from, or has come into sight with nothing to do.</summary>
    public static event Action<EntityProducer>? OnIdle;
    public static event Action<EntityProducer>? OnStart;
    public static event Action<EntityProducer>? OnBonusEnd;

    /// <summary>A job began with goods from the player's stock.</summary>
    public virtual event Action? OnStartJob;

    public ComponentJobQueueData jobs { get; set; } = null!;

    public ComponentMapObjectData Map { get; private set; } = null!;

    /// <summary>What the number of the extra drop stands for.</summary>
    [Designer] public ExtraDropMode Mode { get; private set; } = ExtraDropMode.Task;

    /// <summary>The item, or the order whose goods and rewards, every collect brings along; -1 for none.</summary>
    [Designer] public int ExtraDropData { get; private set; } = -1;

    public virtual bool IsField => false;

    public virtual VIP.BoosterType TimeBooster => VIP.BoosterType.ReduceRecipeTime;

    protected bool HasRoom => jobs.GetJobs().Count <= jobs.GetQueueSlots();

    PlayerItems Inventory => Player.Items()!;

    public bool IsReady() => jobs.GotDrop();

    public virtual bool IsIdle() => !IsWorking() && !IsReady();

    public bool IsWorking() => jobs.GotJob();

    public virtual bool DropIsFull() => IsReady() && jobs.GetJobs().Count + jobs.GetDrop().Length >= jobs.GetQueueSlots();

    public EntityDrop[] GetDrop() => jobs.GetDrop();

    /// <summary>Whether the player has what the recipe takes.</summary>
    public virtual bool CanStart(ItemCraftData? recipe) => recipe != null && Inventory.CanRemoveItems(recipe.Components);

    /// <summary>Begins a job if there is room for it. What the player lacks is offered for gems; then the job begins later and the answer is "no".</summary>
    public virtual bool StartJob(ItemCraftData? recipe)
    {
        if (recipe == null)
        {
            Log.Error($"Recipe is null for {EntityData}");
            return false;
        }
        if (!HasRoom)
            return false;
        if (!RemoveComponents(recipe))
        {
            Payment.Pay(recipe.Components, () => AddPaidJob(recipe), null, ViewGameObject);
            return false;
        }
        Map.Pump();
        AddJob(recipe);
        OnStartJob?.Invoke();
        return true;
    }

    /// <summary>Begins the first recipe.</summary>
    public bool StartJob() => StartJob(jobs.RecipeList.FirstOrDefault());

    public virtual bool StartJob(ItemData? item)
    {
        if (item != null)
            return StartJob(EntityData.GetRecipe(item));
        Log.Error("Item does not exists");
        return false;
    }

    /// <summary>Begins a job whose goods are paid for. Should there be no room any more, the player has them back.</summary>
    public virtual void AddPaidJob(ItemCraftData recipe)
    {
        if (AddJob(recipe) == null)
            GiveBack(recipe);
    }

    protected virtual bool RemoveComponents(ItemCraftData recipe) =>
        Inventory.RemoveItems(recipe.Components, ViewGameObject, DisplayType.Normal);

    protected override void Init()
    {
        base.Init();
        jobs = GetData<ComponentJobQueueData>()!;
        Map = GetData<ComponentMapObjectData>()!;
        if (jobs.UseBonusTime)
            jobs.OnBonusEnd += () => OnBonusEnd?.Invoke(this);
        jobs.OnProduceBegin += (_, _) => OnStart?.Invoke(this);
        jobs.OnProduceFinish += (_, _) => OnReady?.Invoke(this);
    }

    protected override void OnViewEnable()
    {
        if (IsReady())
            OnReady?.Invoke(this);
        if (IsIdle())
            OnIdle?.Invoke(this);
    }

    protected void GiveBack(ItemCraftData recipe) =>
        Inventory.AddItems(recipe.Components, ViewGameObject, ProcessMethod.NoCheck, DisplayType.Normal);

    EntityJob? AddJob(ItemCraftData recipe) => jobs.AddJob(DecorBonusAbility.Shorten(recipe.Time, TimeBooster), recipe.Item.id, recipe.Item.Count);
}
