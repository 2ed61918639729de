namespace Tervik.SDK.Tools;

/// <summary>What the game asks of the device.</summary>
public static class NativeTools
{
    /// <summary>The device's id, the same from run to run.</summary>
    public static string IMEI => DeviceId.Value;

    /// <summary>Hands a link to the browser or the mail program; false when the system refuses it.</summary>
    public static bool OpenURL(string url) => App.OpenLink(url);

    /// <summary>Opens a page to which a server leads; false when it is something else.</summary>
    public static bool OpenPage(string? url)
    {
        if (Uri.TryCreate(url, UriKind.Absolute, out var address) && (address.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps))
            return OpenURL(url);
        Log.Warning($"\"{url}\" is no page.");
        return false;
    }

    /// <summary>Puts the game in the background, where it goes on living.</summary>
    public static void QuitApplication() => App.Minimise();

    /// <summary>Where a file lies that other games may read.</summary>
    public static string GetExternalSavePath(string filename) => Path.Combine(DataFolder.Shared, filename);

    public static bool HaveFile(string path) => File.Exists(path);

    /// <summary>Nobody grants access to folders on the desktop: it is there or not.</summary>
    public static bool HaveReadPermission() => Directory.Exists(DataFolder.Shared);

    public static bool HaveWritePermission() => Files.HasWritePermission(DataFolder.Shared);

    public static void RequestReadPermissions() { }
    public static void RequestWritePermissions() { }
}
