namespace Tervik.SDK.Tools;

/// <summary>What the game asks of the device.</summary>
public static class NativeTools
{
    /// <summary>The device's id, the same from run to run.</summary>
    public static string IMEI => DeviceId.Value;

    /// <summary>Hands a link to the browser or the mail program; false when the system refuses it.</summary>
    public static bool OpenURL(string url) => App.OpenLink(url);

    /// <summary>Puts the game in the background, where it goes on living.</summary>
    public static void QuitApplication() => App.Minimise();

    /// <summary>Where files lie that other programs may read. Without a shared storage it is the name alone.</summary>
    public static string GetExternalSavePath(string filename) => filename;

    public static bool HaveFile(string path) => File.Exists(path);

    /// <summary>There is no shared storage to which access could be granted.</summary>
    public static bool HaveReadPermission() => false;

    /// <inheritdoc cref="HaveReadPermission"/>
    public static bool HaveWritePermission() => false;

    public static void RequestReadPermissions() { }
    public static void RequestWritePermissions() { }
}
