/*
 * Fills a banner place through a MediationUnit, used here only to begin, to ask for readiness and
 * to show. The unit's Listen isn't called, so the service's events don't reach this source; it
 * reports shown and hidden itself, right after asking the service.
 */
namespace Tervik.World.Advertising;

/// <summary>Banners from the mediation service.</summary>
public sealed class MediationBanners : BannersWrapper
{
    static readonly Vector2 phoneSize = new(320, 50), tabletSize = new(768, 90);

    readonly MediationUnit unit;

    public MediationBanners() => unit = new(this, AdFormat.Banner, _ => { });

    public override string ProviderName => MediationUnit.Name;
    public override string ProviderNameShort => MediationUnit.ShortName;
    public override bool IsReady => unit.IsReady;
    public override Vector2 Size => AdMediation.Current is { IsTablet: true } ? tabletSize : phoneSize;

    /// <summary>The service loads banners by itself.</summary>
    public override void LoadAd(float maxDelay) => Delay.CallIn(() => Loaded?.Invoke(IsReady), 1);

    protected override void Display()
    {
        unit.Show();
        BannerShown?.Invoke(Size.Y);
    }

    public override void Hide()
    {
        AdMediation.Current?.HideBanner(data.placementID);
        // Raised even when there is no service, so that the manager still queues its next banner.
        BannerHidden?.Invoke();
    }

    protected override void Init() => unit.Begin(() => AdMediation.Current?.CreateBanner(data.placementID, BannersTervik.BackgroundColor));
}
