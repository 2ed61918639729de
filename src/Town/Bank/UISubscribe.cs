/*
 * Opens by itself only if there is a bundle to offer and a daily chest whose level requirement is
 * met; Init then fills in the bonuses, the price and the state of the subscription. Init runs
 * again after a purchase, a restore or a return to the game, and replaces what the last run set.
 * While a subscription is active the clock rewrites the time left, until the window closes.
 */
namespace Tervik.Town.Bank;

/// <summary>What a subscription brings, whether there is one and how long it lasts.</summary>
public sealed class UISubscribe : WindowBase
{
    /// <summary>From a purchase, or a return to the game, until the store has answered.</summary>
    const float StoreTime = 1.5f, ReturnTime = 0.05f;

    /// <summary>Has the looks "active", "over" and "inactive".</summary>
    [Designer] ModeSwitcher modeSwitcher = null!;

    [Designer] Button subscribeButton = null!;
    [Designer] Button unsubscribeButton = null!;
    [Designer] Text timeText = null!;
    [Designer] GUIList bonusItems = null!;
    [Designer] Text subscribeText = null!;

    /// <summary>The tag of that text, with the price as {0}.</summary>
    [Designer] StringLocale subscribeTag = new();

    /// <summary>The tag of the bundle that is offered first.</summary>
    [Designer] string goodForSale = "";

    [Designer] SceneObject restoreText = null!;
    [Designer] Button restoreButton = null!;
    [Designer] Button legalHintButton = null!;
    [Designer] StringLocale legalTextTag = new();

    /// <summary>The bundle to offer: the first that the player doesn't have yet.</summary>
    public VirtualGood? good
    {
        get
        {
            var first = BankBundles.getByTag(goodForSale);
            // The bundle for sale is offered until the store says it is subscribed. With A for
            // sale and A and B in the full list, owning A offers B, and owning both offers A
            // again. Null comes out only if the tag finds no bundle.
            return first != null && IsSubscribed(first) ? fullList.Find(other => !IsSubscribed(other)) ?? first : first;
        }
    }

    /// <summary>Every bundle that brings the subscription.</summary>
    static List<VirtualGood> fullList => (BankBundles.list ?? []).FindAll(bundle => bundle.GotBooster(VIP.BoosterType.Subscribtion));

    /// <summary>
    /// Asks VIP about the booster, whereas IsSubscribed asks the store about a single bundle.
    /// </summary>
    static bool HasSubscription => VIP.BoosterIsUnlocked(VIP.BoosterType.Subscribtion);

    public static void ShowHint(Transform row, string text) => GUIManager.GetWindow<UIItemHint>()?.Init(null, text, null, row);

    public static void HideHint() => GUIManager.CloseWindow<UIItemHint>();

    public void ShowLegalHint() => ShowHint(legalHintButton.Transform, legalTextTag.Get());

    public void Init()
    {
        // Without a bundle the window keeps what it showed before.
        if (good is not { } offered)
            return;
        bonusItems.Clear();
        // The bonuses of all the bundle's boosters form one list, so the row index runs on from
        // one booster to the next. A booster without bonuses adds no row.
        var bonuses = offered.GetBoosters().SelectMany(booster => VIP.GetBonuses(booster.BoosterType) ?? []);
        foreach (var (index, bonus) in bonuses.Index())
            bonusItems.GetItem<UISubscribeItem>(index, true)!.Init(bonus);
        subscribeText.Value = subscribeTag.Get(offered.PriceText);
        // Init may run several times while the window is open. Without this, handlers would pile
        // up, and OnClose takes off only one.
        Clocks.OnTick -= UpdateTimer;
        if (HasSubscription)
        {
            modeSwitcher.SetMode("active");
            UpdateTimer();
            Clocks.OnTick += UpdateTimer;
            // With a subscription running, the button stays only if VIP reports the next period as
            // unavailable for this bundle.
            subscribeButton.SceneObject.IsOn = VIP.NextPeriodUnavailableForBundle(offered);
        }
        else
        {
            modeSwitcher.SetMode(VIP.UnsufficientFunds ? "over" : "inactive");
            subscribeButton.SceneObject.IsOn = true;
        }
        restoreText.IsOn = restoreButton.SceneObject.IsOn = false;
    }

    public void Subscribe()
    {
        if (good is { } offered)
            Store.Buy(offered.ShopTag);
        // The purchase hands nothing back here, so the window is simply filled again after 1.5
        // seconds, if it is still open.
        Delay.CallIn(InitIfOpen, StoreTime);
    }

    /// <summary>The player ends a subscription where he pays for it.</summary>
    public void Unsuscribe() => NativeTools.OpenURL(BundleDataBilling.StoreAppLink);

    /// <summary>Asks the store once more what the player has paid.</summary>
    public void Restore() => Store.Reload(() =>
    {
        if (good is not { } offered || IsSubscribed(offered) || HasSubscription)
            return;
        VIP.StartTimer(offered);
        Init();
    });

    public void UpdateTimer() => timeText.Value = Language.SecToTime(VIP.GetLeftTime(VIP.BoosterType.Subscribtion));

    public override void Initialize()
    {
        base.Initialize();
        // These two events are static and stay subscribed while the window is closed, so OnDestroy
        // has to take them off.
        VIP.OnSubscriptionRefreshRequested += OpenQueued;
        App.Paused += OnPaused;
        subscribeButton.Clicked.Raised += Subscribe;
        unsubscribeButton.Clicked.Raised += Unsuscribe;
        legalHintButton.Clicked.Raised += ShowLegalHint;
        restoreButton.Clicked.Raised += Restore;
    }

    protected override void OnDestroy()
    {
        VIP.OnSubscriptionRefreshRequested -= OpenQueued;
        App.Paused -= OnPaused;
    }

    /// <summary>
    /// The first daily chest among the player's entities decides, and its level is the one
    /// required.
    /// </summary>
    protected override bool TryOpen() =>
        good != null && PlayerEntities.Current?.GetEntities().OfType<IDailyChest>().FirstOrDefault() is { } chest && SoaringText.RequireLevel(chest.MinLevel);

    protected override void OnOpen()
    {
        base.OnOpen();
        Init();
        legalHintButton.SceneObject.IsOn = false;
    }

    protected override void OnClose()
    {
        // The timer is attached only during a subscription; taking off a handler that isn't there
        // does nothing.
        Clocks.OnTick -= UpdateTimer;
        base.OnClose();
    }

    /// <summary>
    /// Any answer of the store other than Yes counts as not subscribed.
    /// </summary>
    static bool IsSubscribed(VirtualGood bundle) => Store.Subscribed(bundle.ShopTag) == StoreAnswer.Yes;

    static void OpenQueued() => GUIManager.OpenWindowQueued<UISubscribe>(Delay.Priority.Normal);

    void OnPaused(bool isPaused)
    {
        // The player may have ended his subscription outside the game, where Unsuscribe leads him,
        // so a return fills the window again.
        if (!isPaused && IsOpened)
            Delay.CallIn(InitIfOpen, ReturnTime);
    }

    void InitIfOpen()
    {
        // The window may have been closed during the delay, and Init would then attach the timer
        // to a closed window.
        if (IsOpened)
            Init();
    }
}
