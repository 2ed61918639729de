namespace Tervik.SDK.Configuration;

/// <summary>The addresses of the maker's servers and pages.</summary>
public sealed class ServerConfig : DataAssetInstance<ServerConfig>
{
    public const int LOADING_TIMEOUT = 10;
    public const float REPEAT_TIMEOUT = 5;

    static readonly ServerConfig unconfigured = new();

    [Designer] string sole = "MillwheelBay";
    [Designer] string helpEmail = "";
    [Designer] string forumURL = "";
    [Designer] string privacyPolicyURL = "";
    [Designer] string licenceAgreementURL = "";
    [Designer] string[] bannerURLs = [""];
    [Designer] string logServer = "";
    [Designer] string contentServer = "";
    [Designer] string probeURL = "";

    /// <summary>Goes into the signature of requests to the profile server.</summary>
    public static string Sole => Current.sole;

    public static string HelpEmail => Current.helpEmail;
    public static string FormumURL => Current.forumURL;
    public static string PrivacyPolicyURL => Current.privacyPolicyURL;
    public static string LicenceAgreementURL => Current.licenceAgreementURL;

    /// <summary>Where a device asks whether its log is wanted; empty for never.</summary>
    public static string LogURL => Current.logServer == "" ? "" : Current.logServer + "/syslog/index.php";

    /// <summary>Where the news of the maker's games lie; empty when there are none.</summary>
    public static string ContentURL => Current.contentServer == "" ? "" : Current.contentServer + "/content/";

    /// <summary>A page that always answers, by which a device sees that it reaches the network; empty for none.</summary>
    public static string ProbeURL => Current.probeURL;

    /// <summary>One of the pictures for posts; null when there are none.</summary>
    public static string? BannerURL => Current.bannerURLs.GetRandom(null);

    public static void OpenForum() => NativeTools.OpenURL(FormumURL);

    static ServerConfig Current => Instance ?? unconfigured;
}
