namespace Tervik.World.Offers;

/// <summary>Shows one offer at a time, in turns, with a pause after each.</summary>
public sealed class SpecialOffers : Component
{
    const string SaveKey = "offers";

    /// <summary>Seconds that the player has for himself before an offer comes.</summary>
    const float Patience = 5;

    /// <summary>The next one in turn.</summary>
    static OfferType? nextOffer;

    /// <summary>What the player has to reach first.</summary>
    [Designer] UnlockCondition Conditions = null!;

    /// <summary>Seconds.</summary>
    [Designer] int OfferCooldown = 86400;
    [Designer] public List<OfferType> Offers { get; private set; } = [];

    static Moment timeout = -1;

    static SpecialOffers() => Statics.OnReset(() =>
    {
        (Timeout, Offer, nextOffer) = (-1, null, null);
        (OnOfferBegin, OnOfferRefresh, OnOfferEnd) = (null, null, null);
    });

    /// <summary>An offer has begun, and when it ends.</summary>
    public static event Action<OfferType, long>? OnOfferBegin;

    /// <summary>An offer goes on.</summary>
    public static event Action<OfferType, long>? OnOfferRefresh;

    /// <summary>There is no offer, until at least this time.</summary>
    public static event Action<long>? OnOfferEnd;

    /// <summary>The time of the game clock at which the offer ends, or at which the next one may begin.</summary>
    public static long Timeout { get => timeout; private set => timeout = value; }
    public static OfferType? Offer { get; private set; }
    public static new bool IsActive => Offer != null;

    protected override void OnWake()
    {
        Player.OnLoaded += OnLoaded;
        Player.OnLevelUp += OnLevelUp;
        VirtualGood.OnGlobalPurchased += OnPurchased;
        App.Paused += Announce;
        PlayerData.SerializationSubscribeOwn<JsonObject>(SaveKey, Save, Load, callBeforeDeserialize: false);
    }

    /// <summary>By now there is a player on whom the conditions can look.</summary>
    protected override void OnStart()
    {
        Conditions.Init();
        Conditions.OnUnlocked += TryTakeOffer;
        Store.CatalogLoaded += AwaitTimeout;
    }

    protected override void OnDestroy()
    {
        Conditions.OnUnlocked -= TryTakeOffer;
        Conditions.Unsubscribe();
        Store.CatalogLoaded -= AwaitTimeout;
        Player.OnLoaded -= OnLoaded;
        Player.OnLevelUp -= OnLevelUp;
        VirtualGood.OnGlobalPurchased -= OnPurchased;
        App.Paused -= Announce;
        PlayerData.SerializationUnsubscribe(SaveKey);
        Delay.RemoveQueue(this);
    }

    void OnLoaded(Player player, bool firstLoad) => Announce(false);

    void Announce(bool isPaused)
    {
        AwaitTimeout();
        if (Offer != null)
            OnOfferRefresh?.Invoke(Offer, Timeout);
        else
            OnOfferEnd?.Invoke(Timeout);
    }

    void AwaitTimeout() => Delay.CallInQueueAt(CheckTimeout, this, Timeout, null, Delay.Priority.Normal);

    void CheckTimeout()
    {
        if (Clocks.time < Timeout)
            return;
        if (IsActive)
            StopOffer();
        else
            TryTakeOffer();
    }

    void StopOffer()
    {
        Timeout += OfferCooldown;
        Offer = null;
        AwaitTimeout();
        OnOfferEnd?.Invoke(Timeout);
    }

    void TryTakeOffer()
    {
        if (IsActive || Clocks.time < Timeout || !Conditions.IsUnlocked(showLockMessage: false))
            return;
        this.CallTimeout(() =>
        {
            if (Delay.Queue.CheckQueueValid())
                TakeOffer();
            else
                Delay.Queue.CallInQueue(TryTakeOffer, Delay.Priority.Normal);
        }, Patience);
    }

    void TakeOffer()
    {
        var candidates = Offers.FindAll(MatchCondition);
        if (IsActive || candidates.Count == 0)
            return;
        for (var i = 0; i < Offers.Count && nextOffer != null && !candidates.Contains(nextOffer); i++)
            nextOffer = Offers.GetNext(nextOffer);
        var chosen = nextOffer ?? candidates[0];
        nextOffer = candidates.GetNext(chosen);
        Begin(chosen);
    }

    /// <summary>Shows an offer from now on, whoever it is meant for.</summary>
    public void Begin(OfferType offer)
    {
        (Offer, Timeout) = (offer, Clocks.time + offer.OfferTime);
        AwaitTimeout();
        OnOfferBegin?.Invoke(offer, Timeout);
    }

    /// <summary>Whether the player may see it now, and could buy it.</summary>
    static bool MatchCondition(OfferType offer) =>
        offer.MainGood is { CanPurchase: true }
        && Array.TrueForAll(offer.QuestsRequired, QuestManager.Current.IsComplete)
        && Player.Current.level >= offer.Level
        && offer.GetSumBuyCount() < offer.MaxBuyCount;

    void OnLevelUp(Player player)
    {
        if (!player.IsCurrent())
            return;
        nextOffer = Offers.Find(offer => offer.Level == player.level && MatchCondition(offer)) ?? nextOffer;
        TryTakeOffer();
    }

    void OnPurchased(VirtualGood good)
    {
        if (Offer != null && good == Offer.MainGood)
            StopOffer();
    }

    static JsonObject? Save(Player player)
    {
        var data = new JsonObject();
        if (Offer?.OfferName is { } running)
            data["o"] = running;
        if (nextOffer?.OfferName is { } next)
            data["n"] = next;
        if (Timeout > 0)
            data["t"] = Timeout;
        return data;
    }

    void Load(Player player, JsonObject? data)
    {
        Delay.RemoveQueue(this);
        timeout = Moment.Saved(data.Get("t", -1L));
        Offer = Find("o");
        nextOffer = Find("n");
        if (Offer == null || Timeout >= Clocks.time)
            return;
        Timeout += OfferCooldown;
        Offer = null;

        OfferType? Find(string key) => data.Get<string>(key) is { } tag ? Offers.FindLast(offer => offer.Sells(tag)) : null;
    }
}
