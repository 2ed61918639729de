namespace Tervik.World.OfferWall;

/// <summary>The account of a build at the offer wall. Without a key there is no wall.</summary>
public sealed class BundleDataOfferWall : BundleData
{
    [Designer] public string SDKKey { get; private set; } = "";
    [Designer] public bool UseOfferWall { get; private set; } = true;

    /// <summary>Whether a video comes by itself every few minutes.</summary>
    [Designer] public bool UseVideo { get; private set; }
}

public static class ExBundleDataOfferWall
{
    public static BundleDataOfferWall? OfferWall(this Bundle bundle) => bundle.GetData<BundleDataOfferWall>();
}
