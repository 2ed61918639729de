/*
 * Checks the service's dependencies when the first such component starts, and enables counting
 * only if they are there.
 */
namespace Tervik.SDK.Plugins;

/// <summary>Starts the service that counts what players do, once.</summary>
public sealed class AnalyticsInit : Component
{
    static bool _initialized;

    static AnalyticsInit() => Statics.OnReset(() => _initialized = false);

    public static async void Initialize()
    {
        Log.Info("Analytics: starting");
        // Set before the await, so a component starting during the check doesn't begin another. It
        // stays set after a failed check too, so OnStart won't retry until statics are reset.
        _initialized = true;
        if (await Analytics.CheckDependencies())
            InitializeAnalytics();
        else
            Log.Error("Analytics: what the service needs is not available");
    }

    public static void InitializeAnalytics()
    {
        Log.Info("Analytics: started");
        Analytics.Enable();
        Analytics.SetUserProperty("sign_up_method", "Google");
    }

    protected override void OnStart()
    {
        if (!_initialized)
            Initialize();
    }
}
