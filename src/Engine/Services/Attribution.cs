namespace Tervik.Engine.Services;

/// <summary>The service that tells from which advertisement a player came. On the desktop there is none, so events go to the log.</summary>
public static class Attribution
{
    static Attribution() => Statics.OnReset(() => Currency = "");

    /// <summary>The currency of the prices in later events.</summary>
    public static string Currency { get; set; } = "";

    public static string Version => "desktop";

    public static void SetDebug(bool isOn) { }

    /// <param name="devKey">The account of the maker.</param>
    /// <param name="onData">Takes what the service knows of the install, if that is wanted.</param>
    public static void Initialise(string devKey, Action<string>? onData) { }

    public static void Start() => Log.Info("Attribution: events go to this log only");

    public static void SendEvent(string name, IReadOnlyDictionary<string, string> values) =>
        Log.Info($"Attribution: {name}{Analytics.List(values.Select(value => (value.Key, (object)value.Value)))}");
}
