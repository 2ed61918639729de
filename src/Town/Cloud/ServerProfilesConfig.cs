namespace Tervik.Town.Cloud;

/// <summary>Where copies of the players' towns are kept online, and whose. Without an address nothing leaves the device.</summary>
public sealed class ServerProfilesConfig : DataAssetInstance<ServerProfilesConfig>
{
    /// <summary>The address for some platforms.</summary>
    public sealed class URLByPlatform
    {
        [Designer] public string URL { get; private set; } = "";
        [Designer] public List<PlatformType> Platforms { get; private set; } = [];
    }

    static readonly ServerProfilesConfig unconfigured = new();
    static string? cachedProfileURL;

    [Designer] string defaultProfileURL = "";
    [Designer] List<URLByPlatform> overrideProfileURL = [];

    /// <summary>Whether the platforms of the list are those that keep their towns to themselves, instead of the only ones that don't.</summary>
    [Designer] bool anyPlatform = true;
    [Designer] PlatformType[] uploadProfiles = [PlatformType.WEB];

    /// <summary>Signs requests together with <see cref="ServerConfig.Sole"/>. The server knows it too.</summary>
    [Designer] string salt = "BarleyBrookSeven-19";

    static ServerProfilesConfig() => Statics.OnReset(() => cachedProfileURL = null);

    /// <summary>Settled when first asked for; empty when there is no server.</summary>
    public static string ProfileURL => cachedProfileURL ??= Current.FindURL();

    public static bool IsProfileUploadEnabled => Current.uploadProfiles.Contains(CurrentBundle.platform) ^ Current.anyPlatform;

    internal static string Salt => Current.salt;

    static ServerProfilesConfig Current => Instance ?? unconfigured;

    string FindURL()
    {
        var url = overrideProfileURL.Find(entry => entry.Platforms.Contains(CurrentBundle.platform))?.URL ?? defaultProfileURL;
        if (url == "" || Uri.TryCreate(url, UriKind.Absolute, out var address) && Http.IsPrivate(address))
            return url;
        Log.Error("The profile server needs an https address, so it isn't used.");
        return "";
    }
}
