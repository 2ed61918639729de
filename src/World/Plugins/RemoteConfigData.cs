namespace Tervik.SDK.Plugins;

/// <summary>Settings that a server may change. None does so far.</summary>
public static class RemoteConfigData
{
    static RemoteConfigData() => Statics.OnReset(RemoteValues.Clear);

    public static Dictionary<string, string> RemoteValues { get; } = [];

    public static bool GetRemoteBool(string key, bool fallback) => RemoteValues.GetValueOrDefault(key) switch
    {
        "true" => true,
        "false" => false,
        _ => fallback,
    };
}
