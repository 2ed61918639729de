namespace Tervik.Town.Orders;

/// <summary>A board with orders. One that was done makes room for the next at once, one that was rejected only after a while.</summary>
public partial class EntityBoard : EntityUnlockable, ITaskUser
{
    [Designer] Expression questRejectWait = new("60 * L");
    [Designer] int taskGenerator;
    [Designer] Expression taskCount = new("min(9, 2 + L * 0.25)");

    /// <summary>Raised after an order was done, before the next takes its place.</summary>
    public event Action<EntityBoard, QuestInfo>? OnQuestComplete;
    public event Action<EntityBoard, QuestInfo>? OnQuestRejected;
    public event Action<EntityBoard>? OnGenerateTasks;

    /// <summary>The vehicle is back.</summary>
    public event Action? OnAvailable;
    public event Action? OnBeforeCollectReward;

    /// <summary>Told whether the player got the rewards.</summary>
    public event Action<bool>? OnCollectReward;

    /// <summary>Whether rewards wait here until the player takes them.</summary>
    [Designer] public bool DoPendRewards { get; private set; }
    [Designer] public DeliveryTarget[] PossibleTargets { get; private set; } = [];

    /// <summary>One for each place on the board; null only while it is filled.</summary>
    public QuestInfo?[] Tasks { get; private set; } = [];

    /// <summary>Those that wait to be taken.</summary>
    public List<Item> Rewards { get; private set; } = [];

    /// <summary>Takes the goods away, if the board has one.</summary>
    public Vehicle? Vehicle { get => field.OrNull(); private set; }

    public bool IsAvailable => Vehicle is not { Available: false };
    public bool GotRewards => Rewards.Count > 0;
    public virtual int TaskCount => (int)ByLevel(taskCount);

    /// <summary>How many seconds the place of a rejected order stays empty.</summary>
    public long RejectTime => (long)ByLevel(questRejectWait);

    public TaskData? TaskGenerator => TaskDatabase.Instance?[taskGenerator];

    SceneObject? Source => Vehicle?.SceneObject ?? ViewGameObject;
    Tasks Book => Player.Tasks()!;

    public virtual TaskData? GetTaskGenerator() => TaskGenerator;

    public virtual List<QuestInfo> GetTasks() => [.. Tasks.OfType<QuestInfo>()];

    /// <summary>Puts an order into every empty place.</summary>
    /// <param name="rejectPresent">Whether those that are there go first, if they may.</param>
    public void GenerateTasks(bool rejectPresent)
    {
        if (!IsRepaired)
            return;
        var places = Tasks;
        Array.Resize(ref places, TaskCount);
        Tasks = places;
        for (var i = Tasks.Length - 1; i >= 0 && rejectPresent; i--)
            if (Tasks[i] is { } present && Book.QuestReject(present))
                Tasks[i] = null;
        var isFilled = false;
        for (var i = Tasks.Length - 1; i >= 0; i--)
            if (Tasks[i] == null)
                isFilled |= (Tasks[i] = NextOrder()) != null;
        if (isFilled)
            OnGenerateTasks?.Invoke(this);
    }

    public void TryCompleteQuest(QuestInfo order, SceneObject? source)
    {
        if (DoPendRewards)
        {
            Payment.Pay(order.Tasks.ToItems(), () =>
            {
                PlayerItems.AddItemsToListWithoutDuplicates(order.Rewards.ToItems(), Rewards);
                DoCompleteQuest(order);
            }, null, Source);
            return;
        }
        OnBeforeCollectReward?.Invoke();
        // The order itself keeps its rewards as they are.
        var paid = order.Clone();
        paid.Rewards = [.. order.Rewards.OfType<QuestReward>().Select(reward => new QuestReward(reward.id, Boost(reward.Count), reward.Visibility))];
        paid.TryExchangeItems(() =>
        {
            OnCollectReward?.Invoke(true);
            DoCompleteQuest(order);
        }, Player, Source, ProcessMethod.Reject, () =>
        {
            OnCollectReward?.Invoke(false);
            // He has the goods, but no room for what he would get.
            if (PlayerItems.Current.CanRemoveItems(order.Tasks))
                PlayerItems.Current.StorageRequestUpgrade(paid.Rewards.ToItems());
        });
    }

    /// <summary>Frees a place, but not at once. False when the order can't be rejected.</summary>
    public bool TryRejectQuest(QuestInfo order)
    {
        if (!Book.QuestReject(order))
            return false;
        order.time = Clocks.time + RejectTime;
        OnQuestRejected?.Invoke(this, order);
        ViewObject.OrNull()?.Run(CheckWaits());
        return true;
    }

    /// <summary>What it costs to have the next order at once.</summary>
    public Item SpeedUpPrice(QuestInfo order) => new(Item.Gem, GamePricing.SpeedUpPrice((int)Math.Max(0, order.time - Clocks.time), EntityData));

    public void SpeedUp(QuestInfo order)
    {
        if (order.time < Clocks.time)
            return;
        Payment.Pay(SpeedUpPrice(order), () =>
        {
            Clear(order);
            GenerateTasks(false);
        }, null, Source);
    }

    /// <summary>Gives the player what waits here.</summary>
    public bool TakeRewards()
    {
        if (!GotRewards || !IsAvailable)
            return false;
        List<Item> rewards = Rewards.ConvertAll(reward => new Item(reward.Data, Boost(reward.Count)));
        var inventory = Player.Items()!;
        if (!inventory.CanAddItems(rewards, ProcessMethod.Reject))
        {
            inventory.StorageRequestUpgrade(rewards);
            return false;
        }
        OnBeforeCollectReward?.Invoke();
        var isTaken = inventory.AddItems(rewards, Source, ProcessMethod.Reject, DisplayType.Drop);
        OnCollectReward?.Invoke(isTaken);
        if (isTaken)
            Rewards.Clear();
        return isTaken;
    }

    public virtual bool Clicked(bool isOwn) => TakeRewards();

    /// <summary>Brings the first delivery, beside whatever waits here already.</summary>
    public void PlayFirstApperance(List<Item> items)
    {
        PlayerItems.AddItemsToListWithoutDuplicates(items, Rewards);
        Vehicle?.PlayFirstAppearance();
    }

    public override void Start()
    {
        base.Start();
        GenerateTasks(false);
    }

    public override void Destroy(bool isClearing, bool removeViewObject)
    {
        Player.OnLevelUp -= OnLevelUp;
        base.Destroy(isClearing, removeViewObject);
    }

    public override JsonObject? Serialize()
    {
        var data = base.Serialize();
        data?["t"] = new JsonArray([.. GetTasks().Select(order => order.Serialize())]);
        if (GotRewards)
            data?["rew"] = _ISerializeableHelpers.Serialize(Rewards);
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        Tasks = [.. (data.Get<JsonArray>("t") ?? []).Select(order => order is JsonObject saved ? Book.AddQuest(saved) : null)];
        Rewards = [.. (data.Get<JsonArray>("rew") ?? []).Select(item => new Item(item as JsonObject))];
        EndWaits();
        if (Array.Exists(Tasks, order => order == null))
            GenerateTasks(false);
    }

    protected override void Init()
    {
        base.Init();
        Player.OnLevelUp += OnLevelUp;
        Map?.OnSelectFirst += Clicked;
    }

    protected override void OnUnlocked()
    {
        base.OnUnlocked();
        GenerateTasks(true);
        Vehicle?.Summon();
    }

    protected override void OnViewEnable()
    {
        base.OnViewEnable();
        Vehicle = GetViewComponentInChildren<Vehicle>();
        Vehicle?.OnReturnEvent += () => OnAvailable?.Invoke();
        if (IsRepaired)
            Vehicle?.SummonInstant();
        ViewObject!.Run(CheckWaits());
    }

    double ByLevel(Expression formula) => Math.Round(formula.Evaluate(new Expression.Arg("L", Player.level)));

    static double Boost(double count) => count * (1 + DecorBonusAbility.PercentOf(VIP.BoosterType.IncreaseBoardReward) / 100);

    QuestInfo? NextOrder()
    {
        int[] free = [.. Enumerable.Range(0, PossibleTargets.Length).Where(IsFree)];
        var target = free.Length > 0 ? Chance.Pick(free) : -1;
        var generator = target >= 0 ? TaskDatabase.Instance?[PossibleTargets[target].TaskId] : null;
        if (Book.AddQuest(generator ?? TaskGenerator) is not { } order)
            return null;
        order.questGiver = (sbyte)target;
        return order;
    }

    bool IsFree(int target) =>
        Player.level >= PossibleTargets[target].Level && Tasks.Count(order => order?.questGiver == target) < PossibleTargets[target].MaxTasks;

    void DoCompleteQuest(QuestInfo order)
    {
        Book.QuestComplete(order, silent: false);
        OnQuestComplete?.Invoke(this, order);
        if (PossibleTargets.Get(order.questGiver) is { } target)
            Vehicle?.Send(target.Position);
        else
            Vehicle?.Send();
        Clear(order);
        GenerateTasks(false);
    }

    void Clear(QuestInfo order)
    {
        if (Array.IndexOf(Tasks, order) is >= 0 and var place)
            Tasks[place] = null;
    }

    /// <summary>Empties the places where the wait is over.</summary>
    bool EndWaits()
    {
        var isAnyOver = false;
        for (var i = 0; i < Tasks.Length; i++)
        {
            if (Tasks[i] is not { IsComplete: true } order)
                continue;
            // The clock may have been set back since.
            order.time = Math.Min(order.time, Clocks.time + RejectTime);
            if (order.time > Clocks.time)
                continue;
            (order.time, Tasks[i]) = (-1, null);
            isAnyOver = true;
        }
        return isAnyOver;
    }

    IEnumerator CheckWaits()
    {
        yield return null;
        var second = Wait.Seconds(1);
        while (true)
        {
            if (EndWaits())
                GenerateTasks(false);
            if (!Array.Exists(Tasks, order => order?.time > 0))
                yield break;
            yield return second;
        }
    }

    void OnLevelUp(Player player)
    {
        if (player == Player)
            GenerateTasks(false);
    }
}
