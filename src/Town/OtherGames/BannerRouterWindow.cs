namespace Tervik.SDK.BannerRouter;

/// <summary>A window with a banner, if there is one to show.</summary>
public abstract class BannerRouterWindow : WindowBase
{
    [Designer] protected BannerButton bannerButton { get; set; } = null!;
    [Designer] Button prevButton = null!;
    [Designer] Button nextButton = null!;

    /// <summary>Has the looks "Banner" and "No banner".</summary>
    [Designer] ModeSwitcher ViewModes = null!;

    /// <summary>What is shown, or will be when the window opens; null when there is nothing.</summary>
    protected GamePromo? CurrentGame { get; private set; }

    /// <inheritdoc cref="CurrentGame"/>
    protected LoadedPromo? CurrentPromo { get; private set; }

    public void LoadBanner()
    {
        bannerButton.SceneObject.IsOn = false;
        if (!BannerRouter.Initialized)
            return;
        BannerRouter.GetRandomBanner(out var game, out var promo);
        (CurrentGame, CurrentPromo) = (game, promo);
    }

    /// <param name="clear">Whether the one that is there makes room.</param>
    public void Next(bool clear)
    {
        if (clear || CurrentPromo == null)
            LoadBanner();
        ViewModes.SetMode(CurrentPromo != null ? "Banner" : "No banner");
        bannerButton.SceneObject.IsOn = CurrentPromo != null;
        if (CurrentPromo == null)
            return;
        bannerButton.Init(CurrentGame, CurrentPromo);
        Statistics.SetEvent(StatEvent.BANNER_SHOW, CurrentPromo.Name);
    }

    public override void Initialize()
    {
        base.Initialize();
        prevButton.Clicked.Raised += () => Next(clear: true);
        nextButton.Clicked.Raised += () => Next(clear: true);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        Next(clear: false);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        CurrentPromo?.UnTexture();
        (CurrentGame, CurrentPromo) = (null, null);
    }
}
