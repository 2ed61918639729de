/*
 * Runs the fixed interface: parts that slide away by name, the shop's count of new things, and the
 * buttons that depend on whose town is shown. OnWake indexes the parts and subscribes to the
 * window manager, level, town and booster events until the object is destroyed. Loading is heard
 * only while the component is enabled, and leads to Init when the loaded player is the current
 * one.
 */
namespace Tervik.Town.HUD;

/// <summary>What always lies over the town. Parts of it hide while a window wants the room.</summary>
public sealed class UIMainInterface : Component
{
    /// <summary>A part that hides and comes back as a whole.</summary>
    public sealed class UIPart
    {
        /// <summary>One of the names that the window manager knows.</summary>
        [Designer] public string name { get; set; } = "";

        /// <summary>Shows the part forward and hides it backward.</summary>
        [Designer] public Tween tweener { get; set; } = null!;

        /// <summary>
        /// Must run once for each part, or a hidden part would never be switched off.
        /// </summary>
        public void Init() => tweener.Finished += OnFinished;

        public void SetVisible(bool show)
        {
            // A finished hide has switched the object off, so it has to be on before the tween can
            // play.
            tweener.SceneObject.IsOn = true;
            tweener.Play(show);
        }

        static void OnFinished(Tween tween)
        {
            // Only the backward run ends in hiding. A part called back halfway finishes forward
            // and stays on.
            if (!tween.IsForward)
                tween.SceneObject.IsOn = false;
        }
    }

    /// <summary>
    /// Names must be unique, as Add throws on a second part with the same name.
    /// </summary>
    readonly Dictionary<string, UIPart> hideAnimationIndex = [];

    [Designer] Button? fbButton;
    [Designer] Button subscribtionButton = null!;
    [Designer] Button subscribtionIndicator = null!;
    [Designer] List<UIPart> hideAnimation = [];

    static UIMainInterface() => Statics.OnReset(() => MainInterface = null);

    public static UIMainInterface? MainInterface { get; private set; }

    public Canvas? myCanvas => GetInParents<Canvas>(withInactive: true);

    public void Init()
    {
        SetCountOfNewInShop();
        ShowFBButton(Player.FBAvailible);
        ShowSubscribtionButtons();
    }

    public void SetCountOfNewInShop() => ShopButton.Instance?.RefreshNewCount();

    public void ShowFBButton(bool active) => fbButton?.SceneObject.SetActive(active && Player.Active.IsCurrent());

    public void ShowSubscribtionButtons()
    {
        // Needs the own town and an unlocked chest. Only the first chest found is looked at.
        var isOffered = Player.Active.IsCurrent() && PlayerEntities.Current?.GetEntities().OfType<ISubscriptionChest>().FirstOrDefault() is { IsUnlocked: true };
        var isActive = VIP.BoosterIsUnlocked(VIP.BoosterType.Subscribtion);
        // At most one of the two is on: the indicator while the subscription booster is active,
        // the button while it is not.
        subscribtionIndicator.SceneObject.IsOn = isOffered && isActive;
        subscribtionButton.SceneObject.IsOn = isOffered && !isActive;
    }

    public void FreeCrystal() => OfferWallTervik.ShowOffers();

    public void UpdateMainUI()
    {
        // Inactive buttons are included, so those in hidden parts have the right scale when they
        // come back.
        foreach (var button in SceneObject.GetAllInChildren<EnhancedButton>(withInactive: true))
            button.UpdateScale();
    }

    protected override void OnWake()
    {
        foreach (var part in hideAnimation)
        {
            hideAnimationIndex.Add(part.name, part);
            part.Init();
        }
        MainInterface = this;
        // These stay subscribed while the component is disabled, so it can still react to a call
        // to show its parts.
        GUIManager.OnDimentionChangeGlobal += UpdateMainUI;
        GUIManager.OnUIVisibilityChanged += NeedShowMainUi;
        Player.OnLevelUpAnimation += OnLevelUp;
        Player.OnActiveChanged += PlayerOnOnActiveChanged;
        VIP.OnVIPBoosterActiveChanged += OnVipBoosterActiveChanged;
    }

    protected override void OnEnable()
    {
        Player.OnLoaded += OnLoad;
        UpdateMainUI();
    }

    protected override void OnDisable() => Player.OnLoaded -= OnLoad;

    protected override void OnDestroy()
    {
        GUIManager.OnDimentionChangeGlobal -= UpdateMainUI;
        GUIManager.OnUIVisibilityChanged -= NeedShowMainUi;
        Player.OnLevelUpAnimation -= OnLevelUp;
        Player.OnActiveChanged -= PlayerOnOnActiveChanged;
        VIP.OnVIPBoosterActiveChanged -= OnVipBoosterActiveChanged;
    }

    /// <summary>
    /// Names without a part here are ignored.
    /// </summary>
    void NeedShowMainUi(string name, bool show) => hideAnimationIndex.GetValueOrDefault(name)?.SetVisible(show);

    void OnLevelUp(Player player, int level)
    {
        ShowFBButton(Player.FBAvailible);
        ShowSubscribtionButtons();
    }

    void PlayerOnOnActiveChanged(Player player)
    {
        SetCountOfNewInShop();
        // Hidden at each change of town, and shown again by Init after a load or by a level-up.
        ShowFBButton(false);
        ShowSubscribtionButtons();
    }

    void OnVipBoosterActiveChanged(VIP.BoosterType type, bool isActive) => ShowSubscribtionButtons();

    void OnLoad(Player player, bool firstLoad)
    {
        // Comes first because it hides the button that Init may then show for the own town.
        PlayerOnOnActiveChanged(player);
        if (player.IsCurrent())
            Init();
    }
}
