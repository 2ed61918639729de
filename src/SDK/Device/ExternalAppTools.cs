namespace Tervik.SDK.Tools;

/// <summary>Finds and launches other apps on platforms that let a game do so.</summary>
public static class ExternalAppTools
{
    static ExternalAppTools() => Statics.OnReset(() => FindApp = null);

    /// <summary>Answers whether a package is installed, or was launched when that is wanted. On the desktop nobody answers.</summary>
    public static Func<string, bool, bool>? FindApp { get; set; }

    public static bool CheckPackageAppIsPresent(string package, bool launchIfPresent) =>
        FindApp != null && FindApp(package, launchIfPresent);

    /// <summary>Ends a row of checks. The desktop keeps no list of apps that could be let go.</summary>
    public static void CheckPackageAppIsPresentFinalize() { }

    public static void OpenAppOrLink(string package, string url)
    {
        if (!CheckPackageAppIsPresent(package, launchIfPresent: true))
            NativeTools.OpenPage(url);
    }
}
