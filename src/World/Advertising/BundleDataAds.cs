namespace Tervik.World.Advertising;

/// <summary>The places for advertisements in a build. Without any, none is ever shown.</summary>
public sealed class BundleDataAds : BundleData
{
    [Designer] public AdPlacementData[] VideoAdPlacements { get; private set; } = [];
    [Designer] public AdPlacementData[] InterstitialAdPlacements { get; private set; } = [];
    [Designer] public AdPlacementData[] BannerAdPlacements { get; private set; } = [];
}

public static class ExBundleDataAds
{
    public static BundleDataAds? Ads(this Bundle bundle) => bundle.GetData<BundleDataAds>();
}
