namespace Tervik.SDK.IAP;

/// <summary>What a build says about the store from which it comes.</summary>
public sealed class BundleDataBilling : BundleData
{
    /// <summary>The app's id in the store of IOS.</summary>
    [Designer] public string MarketKey { get; private set; } = "";

    /// <summary>The app's page in its store; "" when there is none.</summary>
    public static string StoreAppLink => CurrentBundle.platform switch
    {
        PlatformType.AMAZON => "amzn://apps/android?p=" + CurrentBundle.identifier,
        PlatformType.IOS => "https://apps.apple.com/app/id" + BundleManager.GetData<BundleDataBilling>()?.MarketKey,
        PlatformType.WEB or PlatformType.WIN => ServerConfig.FormumURL,
        PlatformType.BAZAAR => "bazaar://details?id=" + CurrentBundle.identifier,
        _ => "market://details?id=" + CurrentBundle.identifier,
    };
}

public static class ExBundleDataBilling
{
    public static BundleDataBilling? Store(this Bundle bundle) => bundle.GetData<BundleDataBilling>();
}
