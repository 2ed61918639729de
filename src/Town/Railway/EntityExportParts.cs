namespace Tervik.Town.Railway;

/// <summary>
/// A station from which goods are sent away. When the player has filled all of its orders, its vehicle leaves, and brings the rewards when it comes
/// back. Without a vehicle only the time passes.
/// </summary>
public sealed partial class EntityExportParts : EntityUnlockable, ITaskUser, PushNotifications.ISender
{
    const float MessageTime = 1;

    /// <summary>From the last order to the departure.</summary>
    const float DepartureDelay = 2;

    [Designer] int requestGenerator;

    /// <summary>Whether it opens with rewards.</summary>
    [Designer] bool PlaceRewardOnRepair;

    /// <summary>Whether the vehicle comes for the first time when it opens.</summary>
    [Designer] bool AutoCallVehicle = true;

    /// <summary>In seconds, by the trips so far, C, and those of today, c.</summary>
    [Designer] Expression cooldown = new("min( 60 + C * 60, 18000)");

    Routine? waitRoutine;

    /// <summary>Everything is loaded, and the vehicle leaves in a moment.</summary>
    bool isDeparting;

    /// <summary>There are new orders.</summary>
    public event Action? OnGenerate;

    /// <summary>An order was paid. Whoever shows it plays the losses.</summary>
    public event Action<QuestInfo, PlayerItems.EffectStack>? OnRequestComplete;
    public event Action? OnShipSend;

    /// <summary>The trip is over.</summary>
    public event Action? OnShipReturn;

    /// <summary>Raised around the rewards of each order, with its number.</summary>
    public event Action<int>? OnBeforeRewardPartTaken;

    /// <inheritdoc cref="OnBeforeRewardPartTaken"/>
    public event Action<int>? OnRewardPartTaken;

    /// <summary>All rewards were taken, and the next orders are there.</summary>
    public event Action? OnRewardTaken;

    [Designer(Min = 1)] public int BoxCount { get; private set; } = 3;

    public QuestInfo[] Requests { get; private set; } = [];
    public Trips Trips { get; } = new();

    /// <summary>What the last trip would have taken without boosters.</summary>
    public int CurrentCooldown { get; private set; }

    public Vehicle? Vehicle { get => field.OrNull(); private set; }

    /// <summary>Whether the last trip has nothing left to collect.</summary>
    public bool IsCollected { get; private set; }

    public TaskData? RequestGenerator => TaskDatabase.Instance?[requestGenerator];

    public int Cooldown => CooldownAfter(Trips.SendCount);

    /// <summary>Whether there are rewards to take, now or when the vehicle is back.</summary>
    public bool GotRewards => HaveCompleteQuests() && IsAllCompleted();

    public bool IsAvailible => IsRepaired && Player.level >= RequiredLevel;

    public bool IsVehicleAvailible => IsAvailible && (Vehicle?.Available ?? !Trips.IsUnderway);

    Tasks Book => Player.Tasks()!;

    public TaskData? GetTaskGenerator() => RequestGenerator;

    public List<QuestInfo> GetTasks() => [.. Requests];

    public bool IsAllCompleted() => Array.TrueForAll(Requests, order => order.IsComplete);

    public bool HaveCompleteQuests() => Array.Exists(Requests, order => order.IsComplete);

    /// <summary>Asks for other things.</summary>
    /// <param name="_forced">Also while the station can't be used.</param>
    public void Generate(bool _forced)
    {
        if (!_forced && !IsAvailible)
            return;
        // Those that were filled are on record.
        foreach (var order in Requests)
            if (!order.IsComplete)
                Book.QuestCancel(order);
        Trips.Clear();
        Requests = [.. Book.AddQuests(RequestGenerator, BoxCount) ?? []];
        OnGenerate?.Invoke();
    }

    public bool TryCompleteRequest(QuestInfo order) => TryCompleteRequest(Array.LastIndexOf(Requests, order));

    /// <summary>Lets the player pay for an order.</summary>
    public bool TryCompleteRequest(int index)
    {
        if (Requests.Get(index) is not { IsComplete: false } order)
            return false;
        var goods = order.Tasks.ToItems();
        if (!Player.Items()!.CanRemoveItems(goods))
        {
            Payment.Pay(goods, () => CompleteRequest(order, new()), null, ViewGameObject);
            return true;
        }
        PlayerItems.EffectDelayBegin();
        Player.Items()!.RemoveItems(goods, ViewGameObject, DisplayType.Normal);
        CompleteRequest(order, PlayerItems.EffectDelayEnd());
        return true;
    }

    /// <summary>Sends the vehicle off if everything is loaded.</summary>
    public bool TrySendShip() => IsAllCompleted() && SendShip();

    /// <summary>Lets the vehicle leave in a moment.</summary>
    public bool SendShip()
    {
        if (isDeparting || Trips.IsUnderway)
            return false;
        isDeparting = true;
        if (ViewObject.CallTimeout(Depart, DepartureDelay) == null)
            Depart();
        return true;
    }

    /// <summary>What all orders pay together.</summary>
    public List<Item> GetRewardList() =>
        PlayerItems.AddItemsToListWithoutDuplicates(Requests.SelectMany(order => order.Rewards.ToItems()), new List<Item>());

    /// <summary>Gives the player what has come back.</summary>
    public bool TakeRewards()
    {
        if (IsCollected || !GotRewards || isDeparting || Trips.IsUnderway)
            return false;
        var inventory = Player.Items()!;
        if (GetRewardList() is var rewards && !inventory.CanAddItems(rewards, ProcessMethod.Reject))
        {
            inventory.StorageRequestUpgrade(rewards);
            return false;
        }
        var filled = Requests;
        (IsCollected, Requests) = (true, []);
        for (var i = 0; i < filled.Length; i++)
        {
            OnBeforeRewardPartTaken?.Invoke(i);
            inventory.AddItems(filled[i].Rewards.ToItems(), ViewGameObject, ProcessMethod.NoCheck, DisplayType.Drop);
            OnRewardPartTaken?.Invoke(i);
        }
        Generate(false);
        OnRewardTaken?.Invoke();
        return true;
    }

    public Item GetSpeedUpPrice() => new(Item.Gem, GamePricing.SpeedUpPrice((int)Trips.SecondsTillArrival));

    /// <summary>Ends the trip for gems.</summary>
    public void TrySpeedUp() => Payment.Pay(GetSpeedUpPrice(), () => SpeedUp(), null, ViewGameObject);

    /// <summary>Ends the trip now.</summary>
    public bool SpeedUp()
    {
        if (Trips.SecondsTillArrival < 1)
            return false;
        Trips.ArriveIn(0);
        HurryHome();
        return true;
    }

    /// <summary>Makes the trip a little shorter. Returns when it is over now.</summary>
    public long TryTapTapSpeedup()
    {
        if (Trips.SecondsTillArrival < 1)
            return Trips.NextArriveTime;
        Trips.ArriveIn(Math.Max(0, Trips.SecondsTillArrival - GamePricing.TapSpeedUpTime(Cooldown)));
        if (Trips.SecondsTillArrival < 1)
            HurryHome();
        return Trips.NextArriveTime;
    }

    public void ForceStart() => Vehicle?.SpeedUp(-1);

    public PushNotifications.Message[]? PushMessage() => Trips.Announce("notif_port");

    /// <summary>Nobody waits two seconds for what is saved.</summary>
    public override void BeforeSerialize()
    {
        base.BeforeSerialize();
        Depart();
    }

    /// <summary>A town may be farther than this when it gets its station.</summary>
    public override void Start()
    {
        base.Start();
        FindDriver();
        if (IsRepaired && Requests.Length == 0)
            Generate(true);
    }

    public override JsonObject? Serialize()
    {
        if (base.Serialize() is not { } data)
            return null;
        data["rew"] = new JsonArray([.. Requests.Select(order => order.Serialize())]);
        Trips.Serialize(data, Player);
        if (CurrentCooldown > 0)
            data["cd"] = CurrentCooldown;
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        Trips.Deserialize(data, Player, () => CooldownAfter(Trips.SendCount));
        CurrentCooldown = data.Get("cd", 0);
        Requests = SavedRequests.Check(
            [.. (data.Get<JsonArray>("rew") ?? []).OfType<JsonObject>().Select(Book.AddQuest).OfType<QuestInfo>()],
            BoxCount, order => order.IsComplete, order => order.IsValid, order => Book.QuestCancel(order));
        if (Requests.Length == 0)
            Generate(true);
    }

    protected override void Init()
    {
        base.Init();
        Map!.IsDraggable = false;
        Map.OnSelectFirst += OnSelect;
    }

    /// <summary>It is only open or not. What is saved in the place of a state is the number of trips.</summary>
    protected override EntityState OnStateChanged(EntityState newState) => EntityState.NONE;

    protected override SceneObject? ViewObjectInstantiate(EntityData definition)
    {
        var view = base.ViewObjectInstantiate(definition);
        Vehicle = view?.GetInChildren<Vehicle>(withInactive: true);
        return view;
    }

    protected override void OnViewEnable()
    {
        base.OnViewEnable();
        Vehicle?.SceneObject.IsOn = IsRepaired;
        Vehicle?.OnReturnEvent += ShipReturn;
        if (!IsAvailible)
            return;
        if (Trips.IsUnderway)
            StartWaitTimer();
        else
            Vehicle?.Summon();
    }

    protected override void OnViewDisable()
    {
        Depart();
        StopWaitTimer();
        base.OnViewDisable();
    }

    protected override void OnUnlocked()
    {
        base.OnUnlocked();
        if (AutoCallVehicle)
            Vehicle?.SceneObject.IsOn = true;
        Generate(true);
        foreach (var order in Requests)
            if (PlaceRewardOnRepair)
                Book.QuestComplete(order, silent: true);
        if (!AutoCallVehicle)
            OnShipReturn?.Invoke();
        else
            Vehicle?.PlayFirstAppearance();
    }

    int CooldownAfter(int trips) => cooldown.EvaluateToInt(new("C", trips), new("c", Trips.SendCountToday));

    IEnumerable<string> MissingGoods() =>
        Requests.Where(order => !order.IsComplete).SelectMany(order => order.Tasks).Select(item => item.Name.Localize()).Distinct();

    void CompleteRequest(QuestInfo order, PlayerItems.EffectStack losses)
    {
        Book.QuestComplete(order, silent: false);
        OnRequestComplete?.Invoke(order, losses);
        TrySendShip();
    }

    void Depart()
    {
        if (!isDeparting)
            return;
        isDeparting = false;
        Trips.Count();
        CurrentCooldown = Cooldown;
        var share = 1 - DecorBonusAbility.PercentOf(VIP.BoosterType.ReduceDeliveryTime) / 100;
        Trips.ArriveIn((long)MathF.Ceiling(share * CurrentCooldown));
        Vehicle?.Send();
        OnShipSend?.Invoke();
        StartWaitTimer();
        HideDriver();
    }

    void StartWaitTimer() => ViewObject.OrNull()?.StartCoroutine(Trips.Await(CallVehicle), ref waitRoutine);

    void StopWaitTimer() => ViewObject.StopCoroutine(ref waitRoutine);

    void CallVehicle()
    {
        waitRoutine = null;
        if (Vehicle == null)
            ShipReturn();
        else
            Vehicle.Summon();
    }

    void HurryHome()
    {
        StopWaitTimer();
        if (Vehicle == null)
            ShipReturn();
        else
            ForceStart();
    }

    void ShipReturn()
    {
        // It came home from an earlier trip only now.
        if (Trips.IsUnderway)
        {
            Vehicle?.Send();
            return;
        }
        IsCollected = false;
        OnShipReturn?.Invoke();
        ShowDriver();
    }

    bool OnSelect(bool isCurrent)
    {
        if (!isCurrent || !IsRepaired || isDeparting)
            return true;
        if (!IsAvailible)
            SoaringText.Show(RequiredLevel, MessageTime);
        else if (IsVehicleAvailible && IsAllCompleted())
            TakeRewards();
        else if (IsVehicleAvailible)
            SoaringText.Show(Language.Get("still_to_load", string.Join(", ", MissingGoods())), MessageTime);
        else if (Trips.IsUnderway)
            GUIManager.GetWindow<UIProgressInterface>()?.Open(
                this, Trips.NextArriveTime, Cooldown, name.CapitalLocalize(), TrySpeedUp, null, TryTapTapSpeedup);
        else
            SoaringText.Show("submarine_back".Localize(), MessageTime);
        return true;
    }
}
