namespace Tervik.Town.Visitors;

/// <summary>Rations the orders of customers: how many the player can fill in a row, and how many customers wait at once. It also knows where they live and wait.</summary>
public sealed partial class CustomerSpawner : Component, IChecked
{
    /// <summary>Where a customer walks.</summary>
    public sealed class UnitPathInfo
    {
        [Designer] public EntityData Unit { get; private set; } = null!;

        /// <summary>Its home.</summary>
        [Designer] public UnitPath Path { get; private set; } = new();

        /// <summary>Where it waits, if not with the others.</summary>
        [Designer] public UnitPath? CustomQuestPoint { get; private set; }
    }

    /// <summary>The longest that the next order may take to come after a new level.</summary>
    const int LevelUpWait = 60;

    static int currentQuestPool;

    /// <summary>When there will be one order more.</summary>
    Moment questPoolUpdateTime;

    Routine? cooldownRoutine;

    /// <summary>For the player's level L: how many orders there are at most, and the seconds until one comes back.</summary>
    [Designer] Expression questPoolSize = new("floor(3 + L*0.1)");

    /// <inheritdoc cref="questPoolSize"/>
    [Designer] Expression questPoolCooldown = new("300");

    /// <summary>Where customers wait.</summary>
    [Designer] UnitPath PlayerBase = new();
    [Designer] List<UnitPathInfo> Pathes = [];

    static CustomerSpawner() => Statics.OnReset(() =>
    {
        (instance, OnQuestPoolChanged, currentQuestPool) = (null, null, 0);
        ActivePool.Clear();
    });

    public static CustomerSpawner? instance { get; private set; }

    /// <summary>How many orders are left has changed, or a place is free.</summary>
    public static event Action<int>? OnQuestPoolChanged;

    /// <summary>Those who wait with an order or are on their way to it.</summary>
    public static List<EntityBase> ActivePool { get; } = [];

    /// <summary>How many customers may wait at once.</summary>
    [Designer] public byte MaxCustomers { get; private set; } = 2;

    /// <summary>How many orders are left.</summary>
    public static int CurrentQuestPool
    {
        get => currentQuestPool;
        set
        {
            if (currentQuestPool == value)
                return;
            currentQuestPool = value;
            OnQuestPoolChanged?.Invoke(value);
        }
    }

    public int QuestPoolSize => ByLevel(questPoolSize);
    public int QuestPoolCooldown => ByLevel(questPoolCooldown);

    /// <summary>-1 while none is on its way.</summary>
    public long QuestPoolUpdateTime => cooldownRoutine is { IsRunning: true } ? questPoolUpdateTime : -1;

    /// <param name="onlyTradeSpace">Whether only the place counts, and not how many orders are left.</param>
    public static bool CanTakePosition(EntityBase customer, bool onlyTradeSpace) =>
        instance.IsAlive() && (onlyTradeSpace || currentQuestPool > 0) && ActivePool.Count < instance.MaxCustomers && !IsActive(customer);

    public static void TakePosition(EntityBase customer, bool forFree)
    {
        if (IsActive(customer) || customer.Player != Player.Active)
            return;
        ActivePool.Add(customer);
        if (!forFree)
            CurrentQuestPool--;
    }

    /// <param name="redeemPoint">Whether its order counts as never given.</param>
    public static void FreePosition(EntityBase customer, bool redeemPoint)
    {
        if (!ActivePool.Remove(customer))
            return;
        if (redeemPoint)
            CurrentQuestPool++;
        else
            OnQuestPoolChanged?.Invoke(currentQuestPool);
    }

    public static new bool IsActive(EntityBase customer) => ActivePool.Contains(customer);

    /// <summary>Makes sure that the next order comes when some are lacking.</summary>
    public void StartCooldown(int pool)
    {
        if (!IsLacking(pool))
            return;
        if (questPoolUpdateTime <= Clocks.time)
            questPoolUpdateTime = Clocks.time + QuestPoolCooldown;
        this.StartCoroutine(Cooldown(), ref cooldownRoutine);
    }

    protected override void OnWake()
    {
        instance = this;
        PlayerBase.Init();
        foreach (var info in Pathes)
        {
            info.Path.Init();
            info.CustomQuestPoint?.Init();
        }
        OnQuestPoolChanged += StartCooldown;
        OnQuestPoolChanged += LetCome;
        Player.OnLoaded += RestoreNPC;
        Player.OnAfterLoaded += LetCome;
    }

    protected override void OnEnable()
    {
        EntityBase.OnEntityCreate += FillData;
        Player.OnLevelUp += OnPlayerLeveled;
        PlayerData.SerializationSubscribe<JsonObject>(SavedKey, Serialize, Deserialize, callBeforeDeserialize: true);
    }

    protected override void OnDisable()
    {
        EntityBase.OnEntityCreate -= FillData;
        Player.OnLevelUp -= OnPlayerLeveled;
        PlayerData.SerializationUnsubscribe(SavedKey);
    }

    protected override void OnDestroy()
    {
        OnQuestPoolChanged -= StartCooldown;
        OnQuestPoolChanged -= LetCome;
        Player.OnLoaded -= RestoreNPC;
        Player.OnAfterLoaded -= LetCome;
    }

    static int ByLevel(Expression formula) => (int)Math.Round(formula.Evaluate(new Expression.Arg("L", Player.Active.level)));

    static void LetCome(int pool) => EntityCustomer.GiveQuests();

    static void LetCome(Player player, bool isFirst) => EntityCustomer.GiveQuests();

    /// <summary>Orders that are being waited for come back only when they are filled.</summary>
    bool IsLacking(int pool) => pool < QuestPoolSize - ActivePool.Count;

    IEnumerator Cooldown()
    {
        yield return null;
        var second = Wait.Seconds(1);
        while (Clocks.time < questPoolUpdateTime)
        {
            // The clock may have been set back.
            questPoolUpdateTime = Math.Min(questPoolUpdateTime, Clocks.time + QuestPoolCooldown);
            yield return second;
        }
        cooldownRoutine = null;
        if (IsLacking(currentQuestPool))
            CurrentQuestPool++;
    }

    void OnPlayerLeveled(Player player)
    {
        if (currentQuestPool < QuestPoolSize)
            CurrentQuestPool++;
        if (currentQuestPool < QuestPoolSize)
            questPoolUpdateTime = Math.Min(questPoolUpdateTime, Clocks.time + LevelUpWait);
        StartCooldown(currentQuestPool);
    }

    void FillData(EntityBase entity)
    {
        if (entity is EntityCustomer customer && Pathes.Find(info => info.Unit == entity.EntityDataActual) is { } info)
            customer.SetPath(info.CustomQuestPoint is { } own && !own.IsEmtpy() ? own : PlayerBase, info.Path);
    }

    IEnumerable<string> IChecked.FindMistakes() =>
        Pathes.Where(info => info.Unit != null && info.Path.IsEmtpy()).Select(info => $"\"{info.Unit.Name}\" has no home to come from");
}
