namespace Tervik.Engine.Services;

/// <summary>The service that tells from which advertisement a player came. On the desktop there is none, so events go to the log.</summary>
public static class Attribution
{
    static Attribution() => Statics.OnReset(() => Currency = "");

    /// <summary>The currency of the prices in later events.</summary>
    public static string Currency { get; set; } = "";

    public static void SendEvent(string name, IReadOnlyDictionary<string, string> values) =>
        Log.Info($"Attribution: {name}{Analytics.List(values.Select(value => (value.Key, (object)value.Value)))}");
}
