namespace Tervik.Town.Harbour;

/// <summary>
/// A harbour with a ship. Once the player has repaired it, he fills its crates with what is asked for, the ship carries them away, and brings
/// them back with rewards.
/// </summary>
public sealed partial class EntityPort : EntityRepairable, PushNotifications.ISender
{
    const byte CratesPriority = 99;
    const float MessageTime = 1, EngineTime = 8;
    const string EngineSound = "car_engine", IsEnabledKey = "IsEnabled";

    /// <summary>From the last reward to the next requests.</summary>
    const float RenewalTime = 2;

    /// <summary>Votes against taps on the building while its crates take them.</summary>
    readonly object crates = new();

    [Designer] int requestGenerator;

    /// <summary>In seconds, by the trips so far, C, those of today, c, and the crates left empty, I.</summary>
    [Designer] Expression cooldown = new("min( 60 + C * 60 + I * 300, 18000)");

    bool isSent;
    Routine? waitRoutine;
    DeskShipController? shipController;
    Animator? anim;

    public EntityPort() => UseTent = true;

    /// <summary>There are new requests.</summary>
    public event Action? OnGenerate;
    public event Action? OnRequestFilled;
    public event Action? OnShipSend;
    public event Action? OnShipReturn;
    public event Action? OnRewardTaken;

    /// <summary>The next requests follow on rewards that were taken.</summary>
    public event Action? OnGotReward;

    [Designer(Min = 1)] public int BoxCount { get; private set; } = 3;

    /// <summary>None until it is repaired, and for a moment after the rewards were taken.</summary>
    public Request[] Requests { get; private set; } = [];
    public Trips Trips { get; } = new();
    public Vehicle? Ship { get => field.OrNull(); private set; }

    /// <summary>Whether the last trip has nothing left to collect.</summary>
    public bool IsCollected { get; private set; }

    /// <summary>Whether the crates are away, or back with rewards. Until then they take all taps instead of the building.</summary>
    public bool IsSent
    {
        get => isSent;
        private set
        {
            isSent = value;
            if (value)
                Map.IsClickableReset(crates);
            else
                Map.IsClickableSet(crates, false, CratesPriority);
        }
    }

    public TaskData? RequestGenerator => TaskDatabase.Instance?[requestGenerator];

    public int Cooldown => CooldownWith(Requests.Length - CompleteRequests);
    public int CompleteRequests => Requests.Count(request => request.IsComplete);
    public bool IsAvailible => IsRepaired && Player.level >= GetUnlockLevel();

    Tasks Book => Player.Tasks()!;

    public bool IsAllCompleted() => Array.TrueForAll(Requests, request => request.IsComplete);

    public bool HaveCompleteQuests() => CompleteRequests > 0;

    /// <summary>Asks for other things.</summary>
    /// <param name="_forced">Also while the port can't be used.</param>
    public void Generate(bool _forced)
    {
        if (!_forced && !IsAvailible)
            return;
        CancelOpen();
        Trips.Clear();
        Requests = [.. Enumerable.Range(0, BoxCount).Select(_ => Book.AddQuest(RequestGenerator)).OfType<QuestInfo>().Select(order => new Request(order))];
        OnGenerate?.Invoke();
    }

    /// <summary>The player has paid for a crate. The ship leaves with the last one.</summary>
    public void Fill(Request request)
    {
        request.IsComplete = true;
        Book.QuestComplete(request.BaseQuest, silent: false);
        OnRequestFilled?.Invoke();
        TrySendShip();
    }

    public bool TrySendShip() => IsAllCompleted() && SendShip();

    /// <summary>Lets the ship leave with what there is.</summary>
    public bool SendShip()
    {
        if (Trips.NextArriveTime > 0)
            return false;
        IsSent = true;
        if (!HaveCompleteQuests())
            Generate(false);
        Trips.ArriveIn(Cooldown);
        Trips.Count();
        Ship?.Send();
        OnShipSend?.Invoke();
        StartWaitTimer();
        Ship?.Run(PlayEngine());
        anim?.SetBool(IsEnabledKey, true);
        return true;
    }

    /// <summary>Gives the player what has come back in the crates.</summary>
    public bool TakeRewards()
    {
        if (IsCollected || !IsSent || Trips.IsUnderway)
            return false;
        var filled = Array.FindAll(Requests, request => request.IsComplete);
        var rewards = PlayerItems.AddItemsToListWithoutDuplicates(filled.SelectMany(request => request.Rewards), new List<Item>());
        var inventory = Player.Items()!;
        if (!inventory.CanAddItems(rewards, ProcessMethod.Reject))
        {
            inventory.StorageRequestUpgrade(rewards);
            return false;
        }
        CancelOpen();
        (IsSent, IsCollected, Requests) = (false, true, []);
        foreach (var request in filled)
            Give(request, inventory);
        OnRewardTaken?.Invoke();
        if (ViewObject.CallTimeout(Renew, RenewalTime) == null)
            Renew();
        return true;
    }

    /// <summary>Ends the trip now.</summary>
    public bool SpeedUp()
    {
        if (Trips.SecondsTillArrival < 1)
            return false;
        StopWaitTimer();
        Trips.Notice();
        ForceStart();
        Sound.Stop(EngineSound);
        return true;
    }

    public void ForceStart() => Ship?.SpeedUp(-1);

    public PushNotifications.Message[]? PushMessage() => Trips.Announce("NOTIF_train");

    public override void Start()
    {
        base.Start();
        ListenToRepair();
    }

    public override JsonObject? Serialize()
    {
        if (base.Serialize() is not { } data)
            return null;
        // Otherwise they are made when the game is loaded.
        if (Requests.Length > 0)
            data["rew"] = new JsonArray([.. Requests.Select(request => request.Serialize())]);
        Trips.Serialize(data, Player);
        if (IsSent)
            data["snt"] = true;
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        // It isn't repaired now, but was long ago.
        OnRepaired -= DidRepaired;
        base.Deserialize(data);
        ListenToRepair();
        Requests = SavedRequests.Check(
            [.. (data.Get<JsonArray>("rew") ?? []).Select(request => new Request(request as JsonObject, Player))],
            BoxCount, request => request.IsComplete, request => request.Item?.Data != null, request => Book.QuestCancel(request.BaseQuest));
        Trips.Deserialize(data, Player, () => CooldownWith(BoxCount));
        if (IsRepaired && Requests.Length == 0)
            Generate(true);
        IsSent = data.Get("snt", IsAllCompleted());
    }

    protected override void Init()
    {
        base.Init();
        Map.OnSelectFirst += OnSelect;
        Map.OnSelectSecond += ShowTrip;
    }

    /// <summary>It is only repaired or not. What is saved in the place of a state is the number of trips.</summary>
    protected override EntityState OnStateChanged(EntityState newState) => EntityState.NONE;

    protected override void OnViewEnable()
    {
        base.OnViewEnable();
        shipController = GetViewComponentInChildren<DeskShipController>();
        anim = GetViewComponentInChildren<Animator>();
        anim?.SetBool(IsEnabledKey, IsAvailible && Trips.IsUnderway);
        Ship = GetViewComponentInChildren<Vehicle>();
        Ship?.OnReturnEvent += ShipReturn;
        if (Ship == null || !IsAvailible)
            return;
        if (Trips.IsUnderway)
            StartWaitTimer();
        else
            ForceStart();
    }

    protected override void OnViewDisable()
    {
        Renew();
        StopWaitTimer();
        (shipController, anim) = (null, null);
        base.OnViewDisable();
    }

    /// <param name="latest">How many of the latest trips don't count yet.</param>
    int CooldownWith(int empty, int latest = 0) =>
        cooldown.EvaluateToInt(new("C", Trips.SendCount - latest), new("c", Math.Max(0, Trips.SendCountToday - latest)), new("I", empty));

    /// <summary>Ends the trip for gems.</summary>
    void TrySpeedUp() =>
        Payment.Pay(new Item(Item.Gem, GamePricing.SpeedUpPrice((int)Trips.SecondsTillArrival)), () => SpeedUp(), null, ViewGameObject);

    /// <summary>Those that were filled are on record.</summary>
    void CancelOpen()
    {
        foreach (var request in Requests)
            if (!request.IsComplete)
                Book.QuestCancel(request.BaseQuest);
    }

    void ListenToRepair()
    {
        OnRepaired -= DidRepaired;
        OnRepaired += DidRepaired;
    }

    /// <summary>The ship comes with the first rewards.</summary>
    void DidRepaired(IUnlockable port)
    {
        if (!IsRepaired || IsRepairing)
            return;
        Generate(true);
        foreach (var request in Requests)
        {
            request.IsComplete = true;
            Book.QuestComplete(request.BaseQuest, silent: false);
        }
        (IsSent, IsCollected) = (true, false);
        Ship?.Summon();
    }

    void Give(Request request, PlayerItems inventory)
    {
        var source = shipController?.GetBox(request)?.SceneObject ?? Ship?.SceneObject;
        foreach (var reward in request.Rewards)
            inventory.AddItem(reward, source, ProcessMethod.NoCheck, DisplayType.Drop);
        if (request.ExpReward > 0)
            inventory.AddItem(Item.ExperienceID, request.ExpReward, source, ProcessMethod.NoCheck, DisplayType.Normal);
    }

    void Renew()
    {
        if (!IsRepaired || Requests.Length > 0)
            return;
        Generate(false);
        OnGotReward?.Invoke();
    }

    void StartWaitTimer() => ViewObject.OrNull()?.StartCoroutine(Trips.Await(CallShip), ref waitRoutine);

    void StopWaitTimer() => ViewObject.StopCoroutine(ref waitRoutine);

    void CallShip()
    {
        waitRoutine = null;
        Trips.Notice();
        Ship?.Summon();
    }

    void ShipReturn()
    {
        // It came home from an earlier trip only now.
        if (Trips.IsUnderway)
        {
            Ship!.Send();
            return;
        }
        Trips.Notice();
        anim?.SetBool(IsEnabledKey, false);
        IsCollected = !HaveCompleteQuests();
        if (IsCollected)
            IsSent = false;
        OnShipReturn?.Invoke();
    }

    static IEnumerator PlayEngine()
    {
        try
        {
            Sound.Play(EngineSound);
            yield return Wait.Seconds(EngineTime);
        }
        finally
        {
            Sound.Stop(EngineSound);
        }
    }

    bool OnSelect(bool isCurrent)
    {
        if (!isCurrent || !IsRepaired || Ship == null)
            return false;
        if (Player.level < GetUnlockLevel())
        {
            SoaringText.Show(GetUnlockLevel(), MessageTime);
            return false;
        }
        if (!Ship.Available)
            return !Trips.IsUnderway && TellToWait();
        if (IsSent)
            TakeRewards();
        else if (Requests.Length > 0 && Array.TrueForAll(Requests, request => request.IsComplete || request.BaseQuest is { IsSkipable: true }))
            OfferToSend();
        return true;
    }

    void ShowTrip(bool isCurrent)
    {
        if (isCurrent && IsAvailible && Trips.IsUnderway)
            GUIManager.GetWindow<UIProgressInterface>()?.Open(Trips.NextArriveTime, CooldownWith(Requests.Length - CompleteRequests, latest: 1), name.CapitalLocalize(), TrySpeedUp, null, null);
    }

    static bool TellToWait()
    {
        SoaringText.Show("heli_wait".Localize(), MessageTime);
        return true;
    }

    void OfferToSend() => UIDialog.Show("sendheli_title".Localize(),
    [
        new UIDialog.ItemList(
            Requests.Where(request => request.IsComplete).Select(request => request.Highlight).OfType<Item>(),
            Language.Get("sendheli_text", $"{CompleteRequests}", $"{Requests.Length}", Language.SecToTime(Cooldown))),
        new UIDialog.ButtonBlue("sendheli".Localize(), () => SendShip()),
        new UIDialog.ButtonRed("cancel".Localize()),
    ]);
}
