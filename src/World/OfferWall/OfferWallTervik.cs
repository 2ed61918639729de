/*
 * Connects to the offer wall service, loads its placements and turns earned currency into gems.
 * OnWake() subscribes and connects; Connected leads to Init(), which asks for the balance and
 * creates the placements, and CheckPlacementsReady() then polls on clock ticks until it can raise
 * OnOffersChanged. Earned currency and balance answers both go through OnCurrency() to AddItems().
 * Service has to be set before OnWake(), which otherwise does nothing more than set instance.
 */
namespace Tervik.World.OfferWall;

/// <summary>Connects the game to the offer wall and gives the player a gem for each coin earned there.</summary>
public sealed partial class OfferWallTervik : Component
{
    const int RefreshPause = 10, AddPause = 3;
    const float RetryDelay = 5, ReconnectDelay = 1;

    static IOfferPlacement? offers;

    /// <summary>From this level of the player on there is a wall.</summary>
    [Designer] int minLevel = 5;
    [Designer] string OfferWallPlacementName = "Default";

    BundleDataOfferWall? settings;
    long lastRefresh, lastTimeAdd;

    /// <summary>
    /// The placements and the video timer are static and outlive the component, so they go back to
    /// their starting values on a reset.
    /// </summary>
    static OfferWallTervik() => Statics.OnReset(() =>
    {
        (instance, Service, offers, video) = (null, null, null, null);
        (timer, OnOffersChanged) = (FirstVideo, null);
    });

    public static OfferWallTervik? instance { get; private set; }

    /// <summary>The service behind the wall; null where there is none.</summary>
    public static IOfferWall? Service { get; set; }

    /// <summary>What can be offered may have changed.</summary>
    public static event Action? OnOffersChanged;

    public bool IsConnected { get; private set; }

    /// <summary>Whether the wall can be opened.</summary>
    public static bool OffersCached =>
        instance != null && offers is { IsContentReady: true } && Player.Current?.level >= instance.minLevel;

    public static void ShowOffers()
    {
        // There are no offers until Init() has run, so the player is told about the connection
        // instead.
        if (offers == null)
        {
            Messages.Show("no_internet".Localize(), 1);
            return;
        }
        if (offers.IsContentReady)
            offers.ShowContent();
        // Asks for new content after showing, and also when there was none to show.
        instance?.RefreshPlacements();
    }

    protected override void OnWake()
    {
        instance = this;
        if (Service is not { } service)
            return;
        settings = BundleManager.GetData<BundleDataOfferWall>();
        if (settings is not { SDKKey: not "" })
        {
            Log.Error("The key of the offer wall is not set");
            return;
        }
        // All handlers are attached before Connect(), so even an immediate answer is heard.
        service.Connected += Init;
        service.ConnectFailed += Reconnect;
        service.BalanceReceived += OnCurrency;
        service.BalanceFailed += Reconnect;
        service.CurrencyEarned += OnCurrency;
        Player.OnLevelUp += OnLevelUp;
        App.Paused += OnPaused;
        if (settings.UseVideo)
            Clocks.OnTick += TryLaunchVideo;
        service.Connect(settings.SDKKey);
    }

    protected override void OnDestroy()
    {
        // OnWake() may have returned before subscribing; removing absent handlers is harmless, so
        // no check is needed.
        Player.OnLevelUp -= OnLevelUp;
        Player.OnAfterLoaded -= OnGameLoaded;
        App.Paused -= OnPaused;
        Clocks.OnTick -= TryLaunchVideo;
        Clocks.OnTick -= CheckPlacementsReady;
        if (Service is not { } service)
            return;
        service.Connected -= Init;
        service.ConnectFailed -= Reconnect;
        service.BalanceReceived -= OnCurrency;
        service.BalanceFailed -= Reconnect;
        service.CurrencyEarned -= OnCurrency;
    }

    void Init()
    {
        // Keeps a repeated Connected from creating the placements twice. Reconnect() clears the
        // flag, so after it the whole setup runs again.
        if (IsConnected)
            return;
        IsConnected = true;
        Service!.RequestBalance();
        video = settings!.UseVideo ? Fill(VideoPlacementName) : null;
        offers = settings.UseOfferWall ? Fill(OfferWallPlacementName) : null;
        AwaitPlacements();
        // An earlier Init() may still be waiting for the player, and a reconnect must not add a
        // second handler.
        Player.OnAfterLoaded -= OnGameLoaded;
        // If loading is already over, the handler is called directly rather than left waiting for
        // the event.
        if (Player.Current is { LoadingPhase: Player.LoadPhase.AfterLoad or Player.LoadPhase.Success or Player.LoadPhase.Failed } player)
            OnGameLoaded(player, false);
        else
            Player.OnAfterLoaded += OnGameLoaded;
    }

    static IOfferPlacement Fill(string name)
    {
        var placement = Service!.CreatePlacement(name);
        placement.RequestContent();
        return placement;
    }

    void OnGameLoaded(Player player, bool firstLoad)
    {
        // Another player's loading is ignored and the subscription stays until the current one
        // arrives.
        if (!player.IsCurrent())
            return;
        OnLevelUp(player);
        Player.OnAfterLoaded -= OnGameLoaded;
    }

    void OnLevelUp(Player player)
    {
        if (IsConnected)
            Service!.SetUserLevel(Player.Current.level);
        else if (Player.Current.level >= minLevel)
            Init();
    }

    void AwaitPlacements()
    {
        Clocks.OnTick -= CheckPlacementsReady;
        Clocks.OnTick += CheckPlacementsReady;
    }

    void CheckPlacementsReady()
    {
        // A placement that is switched off is null and does not hold up the other one.
        if (video is { IsContentReady: false } || offers is { IsContentReady: false })
            return;
        GCF.Collect();
        Clocks.OnTick -= CheckPlacementsReady;
        OnOffersChanged?.Invoke();
    }

    void RefreshPlacements()
    {
        // Calls that come too soon are put off, not dropped. After a refresh at 100, a call at 104
        // is tried again at 109, where 9 is still less than 10, and goes through at 114.
        if (Clocks.time - lastRefresh < RefreshPause)
        {
            Delay.CallIn(RefreshPlacements, RetryDelay);
            return;
        }
        lastRefresh = Clocks.time;
        foreach (var placement in new[] { video, offers })
        {
            // Skips placements that are absent or still have content.
            if (placement is not { IsContentReady: false })
                continue;
            placement.RequestContent();
            AwaitPlacements();
        }
        OnOffersChanged?.Invoke();
    }

    void OnCurrency(string currencyName, int amount)
    {
        // A balance of zero is also reported here and gives nothing.
        if (amount > 0)
            Delay.Call(() => AddItems(amount));
    }

    /// <summary>Changes the currency for gems. What is told twice is given once, and nothing to a town that may not stay.</summary>
    void AddItems(int amount)
    {
        // The same coins can arrive both as earned and as a balance. If they are given at 50 and
        // told again at 51, the second report only asks for the balance later, and by then the
        // spent coins are gone from it. Coins that come while the player isn't loaded or is on
        // trial stay at the service in the same way.
        if (Clocks.time - lastTimeAdd < AddPause || Player.Current is not { Loaded: true, IsOnTrial: false })
        {
            Delay.CallIn(Service!.RequestBalance, RetryDelay);
            return;
        }
        lastTimeAdd = Clocks.time;
        // The coins are taken from the service before the gems are given, so a later balance
        // doesn't count them again.
        Service!.Spend(amount);
        var gems = new Item(Item.GemID, amount);
        // The gems are added at once, while their effects are collected and played from the
        // dialog's callback.
        PlayerItems.EffectDelayBegin();
        PlayerItems.Current.AddItem(gems, SceneObject, ProcessMethod.NoCheck, DisplayType.Normal);
        var effects = PlayerItems.EffectDelayEnd();
        Messages.ShowDialogQueued(
            "gift_default_title".Localize(), _ => PlayerItems.EffectDelayExecute(effects, -1), "gift_text".Localize(), [gems], "collect".Localize());
        GCF.Collect();
    }

    void OnPaused(bool isPaused)
    {
        // Coming back to the game connects anew, and Init() then asks for whatever was earned
        // meanwhile.
        if (!isPaused)
            Reconnect();
    }

    void Reconnect()
    {
        // Has to be cleared before connecting, or Init() would return at once and no balance would
        // be requested.
        IsConnected = false;
        Delay.CallIn(() => Service?.Connect(settings!.SDKKey), ReconnectDelay);
    }
}
