namespace Tervik.SDK.Configuration;

/// <summary>Who this build is, and the settings of all builds.</summary>
public sealed class BundleManager : Asset
{
    static Bundle? currentBundle;

    [Designer] List<Bundle> bundles = [];

    static BundleManager() => Statics.OnReset(() => currentBundle = null);

    /// <summary>The platform to report in place of the detected one.</summary>
    [Designer] public PlatformType ForcePlatform { get; private set; }

    /// <summary>The application's identifier, as a store would know it.</summary>
    [Designer] public string DefaultIndentifier { get; private set; } = "";
    [Designer] public string ProductName { get; private set; } = "";
    [Designer] public int Revision { get; private set; }

    /// <summary>Takes the revision's place on IOS.</summary>
    [Designer] public string BuildCode { get; private set; } = "";

    public static BundleManager? Instance => DataManager.Bundles;

    /// <summary>The settings of this build; found once.</summary>
    public static Bundle? CurrentBundle => currentBundle ??= Instance?.FindBundle(Configuration.CurrentBundle.identifier);

    public static string CurrentPlatformName => Configuration.CurrentBundle.PlatformName;

    public static T? GetData<T>() where T : BundleData => CurrentBundle?.GetData<T>();

    /// <summary>The bundle of an application, best one made for this store, else for this system.</summary>
    public Bundle? FindBundle(string name)
    {
        var found = bundles.FindAll(bundle => bundle.BundleName == name);
        if (found.Count == 0)
            Log.Warning($"There is no bundles for {name}");
        return found.Find(bundle => bundle.Platform == Configuration.CurrentBundle.platform)
            ?? found.Find(bundle => bundle.Platform == Configuration.CurrentBundle.GetCommonPlatformType())
            ?? found.FirstOrDefault();
    }
}
