namespace Tervik.SDK.Configuration;

/// <summary>The maker's other apps that a build may look for on the device.</summary>
public sealed class BundleDataApps : BundleData
{
    [Designer] public List<string> RotatingBundles { get; private set; } = [];

    public void RegisterRotatingApp(string id) => RotatingBundles.AddOnce(id);

    /// <summary>IOS lets a build ask only for the apps that it names.</summary>
    public bool CanCheckApp(string id) => Owner.Platform != PlatformType.IOS || RotatingBundles.Contains(id);
}

public static class ExBundleDataApps
{
    public static BundleDataApps? Applications(this Bundle bundle) => bundle.GetData<BundleDataApps>();
}
