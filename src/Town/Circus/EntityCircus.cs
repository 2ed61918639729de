namespace Tervik.Town.Circus;

/// <summary>A circus that needs something in each of its boxes. When all are full there is a show, and the next day it needs something else.</summary>
public sealed class EntityCircus : EntityBase, PushNotifications.ISender, ILeveled
{
    /// <summary>What the circus gives when so many boxes are full.</summary>
    public sealed class RewardSetting
    {
        [Designer(Min = 1)] public int CompleteCount { get; private set; } = 1;

        /// <summary>The id of the generator whose orders name the goods.</summary>
        [Designer] public int RewardGenerator { get; private set; }
    }

    const byte ClickPriority = 99;
    const int Day = 86400;

    /// <summary>The player's level from which it is open.</summary>
    [Designer] public int Level { get; private set; } = 1;

    /// <summary>The id of the generator that fills the boxes.</summary>
    [Designer] int TaskGenerator;

    /// <summary>In the order of their counts. The last one tells how many boxes there are.</summary>
    [Designer] public RewardSetting[] RewardSettings { get; private set; } = [];

    /// <summary>Whether the boxes are already those of a day that began after the last save.</summary>
    bool isRenewed;

    /// <summary>When the last box was filled.</summary>
    Moment lastComplete;

    /// <summary>Tells whether all boxes are full, whenever that may have changed.</summary>
    public event Action<EntityCircus, bool>? OnComplete;
    public event Action<EntityCircus>? OnGenerate;
    public event Action<EntityCircus, QuestInfo>? OnBeforeTaskComplete;
    public event Action<EntityCircus, QuestInfo>? OnTaskComplete;

    /// <summary>When there may be another show on the same day; 0 if there is none.</summary>
    public Moment NextAvailable { get; set; }

    /// <summary>One for each box.</summary>
    public QuestInfo[] Tasks { get; private set; } = [];

    /// <summary>Each asks for what the circus gives, in the order of the settings.</summary>
    public QuestInfo[] Rewards { get; private set; } = [];

    public bool IsUnlocked => Player.level >= Level;
    public int TasksComplete => Tasks.Count(task => task.IsComplete);
    public bool IsAllComplete => IsUnlocked && TasksComplete == Tasks.Length;

    bool IsNewDay => Player.IsDateChangedNow && !isRenewed;
    bool IsCooldownOver => NextAvailable > 0 && NextAvailable <= Clocks.time;
    IEnumerable<int> TaskGenerators => Enumerable.Repeat(TaskGenerator, RewardSettings.LastOrDefault()?.CompleteCount ?? 0);
    IEnumerable<int> RewardGenerators => RewardSettings.Select(setting => setting.RewardGenerator);
    Tasks Book => Player.Tasks()!;
    PlayerItems Inventory => Player.Items()!;
    ComponentMapObjectData? Map => GetData<ComponentMapObjectData>();

    public override IEnumerable<string> FindMistakes(EntityData definition) =>
        RewardSettings.Length == 0 ? ["a circus needs \"rewardSettings\""]
        : RewardSettings.Select(setting => setting.RewardGenerator).Append(TaskGenerator).Where(id => TaskDatabase.Instance?[id] == null)
            .Select(id => $"there is no generator with the id {id}");

    /// <summary>Asks for other things.</summary>
    public void Generate()
    {
        if (!IsUnlocked)
            return;
        if (RewardSettings.Length == 0)
            Log.Error($"{name} has no boxes");
        foreach (var order in Tasks.Concat(Rewards).Where(order => !order.IsComplete))
            Book.QuestCancel(order);
        (Tasks, Rewards) = (Read([], TaskGenerators), Read([], RewardGenerators));
        (NextAvailable, isRenewed) = (0, Player.IsDateChangedNow);
        OnGenerate?.Invoke(this);
    }

    /// <summary>Fills a box. What the player lacks he may buy.</summary>
    public void CompleteTask(QuestInfo? task, bool takeItems, bool giveRewards) =>
        CompleteTask(task, takeItems, giveRewards, () => CompleteTask(task, true, true, null));

    public bool OnTap(bool isOwn)
    {
        if (!IsUnlocked)
            SoaringText.Show(Level, 1);
        else if (!IsAllComplete)
            return true;
        else if (IsNewDay || IsCooldownOver)
            Generate();
        else if (NextAvailable > 0)
            SoaringText.Show(Language.Get("circus_soon", $"{Math.Ceiling((NextAvailable - Clocks.time) / 60.0)}"), 1);
        else
            SoaringText.Show(Language.Get("circus_next"), 1);
        return true;
    }

    /// <summary>As long as boxes are open they take the taps.</summary>
    public void RefreshClickable()
    {
        if (TasksComplete == Tasks.Length)
            Map?.IsClickableReset(this);
        else
            Map?.IsClickableSet(this, false, ClickPriority);
        OnComplete?.Invoke(this, IsAllComplete);
    }

    public PushNotifications.Message[]? PushMessage()
    {
        if (NextAvailable > Clocks.time)
            return [new("circus", NextAvailable - Clocks.time, "NOTIF_CIRCUS", true)];
        var left = lastComplete + Day - Clocks.time;
        return left > 0 ? [new("circus", left, "NOTIF_CIRCUS")] : null;
    }

    public override void Start()
    {
        base.Start();
        if (!IsUnlocked)
            Player.OnLevelUp += OnLevelUp;
        if (Tasks.Length == 0)
            Generate();
    }

    public override void Destroy(bool isClearing, bool removeViewObject)
    {
        base.Destroy(isClearing, removeViewObject);
        Player.OnLevelUp -= OnLevelUp;
    }

    public override JsonObject? Serialize()
    {
        if (IsNewDay || IsCooldownOver)
            Generate();
        isRenewed = false;
        var data = base.Serialize();
        if (data == null)
            return null;
        (data["t"], data["r"]) = (_ISerializeableHelpers.Serialize(Tasks), _ISerializeableHelpers.Serialize(Rewards));
        if (NextAvailable > 0)
            data["n"] = (long)NextAvailable;
        data["l"] = lastComplete * TimeSpan.TicksPerSecond;
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        (NextAvailable, lastComplete) = (Moment.Saved(data.Get("n", 0L)), Moment.Saved(data.Get("l", 0L) / TimeSpan.TicksPerSecond));
        if (Player.IsDateChanged || IsCooldownOver || data.Get<JsonArray>("t") is not { Count: > 0 } tasks)
        {
            Generate();
            return;
        }
        Tasks = Read(tasks, TaskGenerators);
        Rewards = Read(data.Get<JsonArray>("r") ?? [], RewardGenerators);
        RefreshClickable();
    }

    protected override void Init()
    {
        base.Init();
        Map?.IsDraggable = false;
        Map?.OnSelectFirst += OnTap;
        OnTaskComplete += (_, _) => RefreshClickable();
        OnGenerate += _ => RefreshClickable();
        RefreshClickable();
    }

    /// <param name="onBought">What to do when the player has bought what he lacks; null if he can't.</param>
    void CompleteTask(QuestInfo? task, bool takeItems, bool giveRewards, Action? onBought)
    {
        if (task is not { IsComplete: false })
            return;
        if (takeItems && !Inventory.CanRemoveItems(task.Tasks))
        {
            if (onBought != null)
                Payment.PurchaseShortage(task.Tasks, onBought, null, ViewGameObject, showBuyDialog: true);
            return;
        }
        OnBeforeTaskComplete?.Invoke(this, task);
        Book.QuestComplete(task, silent: false);
        if (takeItems)
            Inventory.RemoveItems(task.Tasks, ViewGameObject, DisplayType.Normal);
        if (giveRewards)
            Give(task.Rewards.ToItems());
        foreach (var (setting, reward) in RewardSettings.Zip(Rewards))
            if (!reward.IsComplete && setting.CompleteCount <= TasksComplete)
            {
                Book.QuestComplete(reward, silent: false);
                if (giveRewards)
                    Give(reward.Tasks.ToItems());
            }
        lastComplete = Clocks.time;
        OnTaskComplete?.Invoke(this, task);
    }

    void Give(Item[] items) => Inventory.AddItems(items, ViewGameObject, ProcessMethod.NoCheck, DisplayType.Normal);

    /// <summary>Takes back saved orders, each in its place. Only what is missing, or asks for what there isn't any more, gives way to a new one.</summary>
    QuestInfo[] Read(JsonArray saved, IEnumerable<int> generators) => [.. generators.Select((generator, i) => Read(saved.ElementAtOrDefault(i)) ?? Order(generator)).OfType<QuestInfo>()];

    QuestInfo? Read(JsonNode? saved)
    {
        if (saved is not JsonObject data || Book.AddQuest(data) is not { } order)
            return null;
        if (order.IsComplete || order.IsValid)
            return order;
        Book.QuestCancel(order);
        return null;
    }

    QuestInfo? Order(int generator) => Book.AddQuest(TaskDatabase.Instance?[generator]);

    void OnLevelUp(Player player)
    {
        if (player != Player || !IsUnlocked)
            return;
        Player.OnLevelUp -= OnLevelUp;
        if (Tasks.Length == 0)
            Generate();
    }
}
