/*
 * Configures and starts the attribution service from the account data in the bundle. OnWake
 * publishes the component as instance, and OnStart does the rest in order: debug mode, checks of
 * both keys, initialisation, start. A missing key ends it with an error in the log, before the
 * service is initialised.
 */
namespace Tervik.SDK.Plugins;

/// <summary>Starts the service that tells from which advertisement a player came.</summary>
public sealed class AttributionTervik : Component
{
    [Designer] bool isDebug;

    /// <summary>Whether to ask what the service knows of the install.</summary>
    [Designer] bool getConversionData;

    static AttributionTervik() => Statics.OnReset(() => instance = null);

    public static AttributionTervik? instance { get; private set; }

    protected override void OnWake() => instance = this;

    protected override void OnStart()
    {
        Attribution.SetDebug(isDebug);
        var keys = BundleManager.GetData<BundleDataAttribution>();
        // Missing bundle data fails this pattern as well, so keys isn't null below.
        if (keys is not { devKey: not "" })
        {
            Log.Error("Attribution: the developer key is not set");
            return;
        }
        if (keys.appID == "")
        {
            Log.Error("Attribution: the application id is not set");
            return;
        }
        Log.Info($"Attribution: version {Attribution.Version} for {keys.appID}");
        Attribution.Initialise(keys.devKey, getConversionData ? TakeConversionData : null);
        Attribution.Start();
    }

    static void TakeConversionData(string data) => Log.Info($"Attribution: {data}");
}
