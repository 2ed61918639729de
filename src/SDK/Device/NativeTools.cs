using System.Runtime.InteropServices;

namespace Tervik.SDK.Tools;

/// <summary>What the game asks of the device.</summary>
public static class NativeTools
{
    /// <summary>The device's id, the same from run to run.</summary>
    public static string IMEI => DeviceId.Value;

    /// <summary>The version in what a system says of itself, usually this one; all of that when it names none.</summary>
    public static string getVersion(string? system = null)
    {
        system ??= RuntimeInformation.OSDescription;
        return Array.Find(system.Split('/')[0].Split(' '), word => word.All(letter => letter is '.' or (>= '0' and <= '9'))) ?? system;
    }

    /// <summary>The same for the level of its interface: 29 for "API-29".</summary>
    public static string getNumVersion(string? system = null)
    {
        system ??= RuntimeInformation.OSDescription;
        return system.Split(' ').Select(word => word.Split('-')).FirstOrDefault(parts => parts is ["API", _])?[1] ?? system;
    }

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
