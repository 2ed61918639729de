/*
 * Shows the current picture of the static Banners in a window, with buttons to follow it or turn
 * to another. ShowBanner runs at each opening and after each turn, and picks the look by whether
 * there is a picture.
 */
namespace Tervik.Town.Settings;

/// <summary>A window with a banner, if there is one to show.</summary>
public abstract class BannerRouterWindow : WindowBase
{
    [Designer] protected Button bannerButton { get; set; } = null!;
    [Designer] Image bannerImage = null!;
    [Designer] Button prevButton = null!;
    [Designer] Button nextButton = null!;

    /// <summary>Has the looks "Banner" and "No banner".</summary>
    [Designer] ModeSwitcher ViewModes = null!;

    static BannerRouterWindow() => Statics.OnReset(() => Banners = null);

    public static IBanners? Banners { get; set; }

    protected static bool HasBanner => Banners?.Current != null;

    public override void Initialize()
    {
        base.Initialize();
        bannerButton.Clicked.Raised += () => Banners?.Follow();
        // Banners is read at the click, not here, so it may be set after the window was
        // initialized. A turn needs it to be there.
        prevButton.Clicked.Raised += () => Turn(Banners!.Previous);
        nextButton.Clicked.Raised += () => Turn(Banners!.Next);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        ShowBanner();
    }

    void Turn(Action turn)
    {
        turn();
        ShowBanner();
    }

    void ShowBanner()
    {
        bannerImage.Sprite = Banners?.Current;
        ViewModes.SetMode(HasBanner ? "Banner" : "No banner");
    }
}
