namespace Tervik.SDK.Entities;

/// <summary>
/// Lets an entity produce: timed jobs that run one after another, also while the game is closed, and what they made,
/// which waits to be collected.
/// </summary>
public sealed partial class ComponentJobQueueData : ComponentData<ComponentJobQueue, ComponentJobQueueSettings>, GamePricing.IHandle
{
    readonly Queue<EntityJob> jobs = [];
    EntityJob? lastAddedJob;
    byte queueSlots;
    Moment bonusTime;

    [Designer] public List<ItemCraftData> RecipeList { get; set; } = [];

    /// <summary>How many jobs may wait behind the running one.</summary>
    [Designer] public byte queueSlotsBasic { get; set; }

    /// <summary>How many there may be after the player has bought all. Without any only the newest product is kept.</summary>
    [Designer] public byte queueSlotsMax { get; set; }

    /// <summary>Whether a gift follows every job, for those who come soon.</summary>
    [Designer] public bool UseBonusTime { get; set; }

    /// <summary>How many seconds the gift is on offer.</summary>
    [Designer(Min = 0)] public int BonusTime { get; set; }
    [Designer] public Item Bonus { get; set; } = new(-1, 0);

    /// <summary>The gift that came last.</summary>
    public EntityDrop BonusDrop { get; private set; } = new();
    public bool BonusActive { get; set; }
    public Action? OnBonusEnd { get; set; }

    int GamePricing.IHandle.Timer => GetCurrentJob()?.Timer ?? 0;
    DatabaseEntry GamePricing.IHandle.Entry => Data;

    PlayerItems Inventory => Entity.Player.Items()!;

    /// <summary>The first recipe for an item.</summary>
    public ItemCraftData? GetRecipe(int itemId) => RecipeList.Find(recipe => recipe.Item.id == itemId);

    public ItemCraftData? GetRecipe(ItemData? item) => item == null ? null : GetRecipe(item.ID);

    /// <summary>The first recipe that begins with an item.</summary>
    public ItemCraftData? GetRecipeByComponent(int itemId) => RecipeList.Find(recipe => recipe.Components is [var first, ..] && first.id == itemId);

    public bool GotRecipe(int itemId) => GetRecipe(itemId) != null;

    public bool GotRecipe(ItemData? item) => GetRecipe(item) != null;

    /// <summary>Queues a job without telling anybody; null when the queue is full.</summary>
    public EntityJob? MakeJob(int jobDuration, int jobID, double count)
    {
        if (jobs.Count > queueSlots)
        {
            Log.Info($"Jobs queue for {Owner.GetType().Name} is full!");
            return null;
        }
        var start = jobs.Count > 0 ? lastAddedJob!.endingTime : Clocks.time;
        lastAddedJob = new(jobID, count, start + jobDuration, jobDuration);
        jobs.Enqueue(lastAddedJob);
        Entity.StateChange(this, EntityState.PRODUCE);
        return lastAddedJob;
    }

    public EntityJob? AddJob(int jobDuration, int itemID, double count)
    {
        var job = MakeJob(jobDuration, itemID, count);
        if (job != null)
            Raise(OnProduceEnqueue, OnGlobalProduceEnqueue, job);
        TellBegin(job);
        return job;
    }

    public EntityJob? AddJob(ItemCraftData recipe) => AddJob(recipe.Time, recipe.Item.id, recipe.Item.Count);

    public EntityJob? AddJob(ItemData? item) => FindRecipe(item) is { } recipe ? AddJob(recipe) : null;

    public EntityJob? AddJob(ItemData? item, int count) => FindRecipe(item) is { } recipe ? AddJob(recipe.Time, item!.ID, count) : null;

    /// <summary>A plain timer.</summary>
    public EntityJob? AddJob(int jobDuration)
    {
        var job = MakeJob(jobDuration, -1, 0);
        TellBegin(job);
        return job;
    }

    /// <summary>The one that runs.</summary>
    public EntityJob? GetCurrentJob() => jobs.TryPeek(out var job) ? job : null;

    public bool GotJob() => jobs.Count > 0;

    public Queue<EntityJob> GetJobs() => jobs;

    /// <summary>Forgets all jobs without telling anybody.</summary>
    public void ClearJobs() => jobs.Clear();

    /// <summary>Finishes the running job now.</summary>
    public void DoCurrentJob()
    {
        if (GetCurrentJob() is { } job)
            Hurry(job.endingTime - Clocks.time);
    }

    /// <summary>Finishes the running job for gems; false when the player has too few.</summary>
    public bool SpeedUp()
    {
        if (!GotJob() || !Pay(GamePricing.SpeedUpPrice(this)))
            return false;
        DoCurrentJob();
        return true;
    }

    /// <summary>Brings all jobs forward, at most to the end of the running one.</summary>
    public bool SpeedUpSeconds(int seconds)
    {
        if (GetCurrentJob() is not { } job)
            return false;
        Hurry(Math.Min(seconds, job.Timer));
        return true;
    }

    /// <summary>In gems; -1 for a slot that can't be the next one to buy.</summary>
    public int SlotPrice(int slotNumber) =>
        slotNumber == queueSlots + 1 && slotNumber <= queueSlotsMax
            ? Settings.SlotPrice.EvaluateToInt(new Expression.Arg("i", slotNumber - queueSlotsBasic))
            : -1;

    public bool SlotPurchase()
    {
        var price = SlotPrice(queueSlots + 1);
        if (price <= 0 || !Pay(price))
            return false;
        queueSlots++;
        OnQueueUpdate?.Invoke();
        return true;
    }

    /// <summary>Gives the queue more slots. It never takes any.</summary>
    public void SetSlotCount(byte count) => queueSlots = Math.Max(queueSlots, count);

    public byte GetQueueSlots() => queueSlots;

    public override void UpdateSecond(float delta)
    {
        if (UseBonusTime && BonusActive && Clocks.time >= bonusTime)
            EndBonus();
        if (!GotJob())
            return;
        while (GetCurrentJob() is { } job && job.IsDone())
            Finish(job);
        if (GetCurrentJob() is { } running)
        {
            OnProduceUpdate?.Invoke(this, running);
            return;
        }
        lastAddedJob = null;
        Entity.StateReset(this);
    }

    /// <summary>Whoever shows the job learns of it when the entity comes into sight.</summary>
    public override void OnViewEnable(EntityView view)
    {
        base.OnViewEnable(view);
        TellBegin(GetCurrentJob());
    }

    protected override void OnInit()
    {
        if (queueSlots <= queueSlotsBasic)
            queueSlots = Math.Min(queueSlotsBasic, queueSlotsMax);
        BonusDrop = new(Bonus.Data, (int)Bonus.Count);
    }

    void Finish(EntityJob job)
    {
        if (job.ID >= 0)
        {
            if (queueSlotsMax == 0)
                drop.Clear();
            drop.Add(new(job));
        }
        jobs.Dequeue();
        // What others add from here on announces itself.
        var next = GetCurrentJob();
        if (UseBonusTime)
            BeginBonus();
        Raise(OnProduceFinish, OnGlobalProduceFinish, job);
        TellDropUpdate();
        TellBegin(next);
    }

    void BeginBonus()
    {
        (bonusTime, BonusActive) = (Clocks.time + BonusTime, true);
        BonusDrop = new(Bonus.Data, (int)Bonus.Count);
        drop.Add(BonusDrop);
    }

    void EndBonus()
    {
        BonusActive = false;
        if (drop.Count >= 2)
            drop.Remove(BonusDrop);
        OnBonusEnd?.Invoke();
    }

    void Hurry(long seconds)
    {
        foreach (var job in jobs)
            job.endingTime -= seconds;
        UpdateSecond(0);
    }

    bool Pay(double gems) => Inventory.RemoveItem(Item.GemID, gems, Entity.ViewGameObject, DisplayType.Normal);

    ItemCraftData? FindRecipe(ItemData? item)
    {
        var recipe = GetRecipe(item);
        if (recipe == null)
            Log.Error($"Failed to add task: receipe for item \"{item?.Name ?? "null"}\" not found for entity {Data.Name}");
        return recipe;
    }
}
