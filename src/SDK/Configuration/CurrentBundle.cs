/*
 * Answers which build is running and on which platform, reading names and numbers from
 * BundleManager and falling back to empty text or 0 while there is none. The platform is worked
 * out on first use and kept in a static field, on which revision, PlatformName and fullInfo then
 * rely. Handlers of ModifyPlatform must therefore be attached before anything asks for the
 * platform. The reset action clears that field together with both events, so handlers have to be
 * attached again afterwards.
 */
using System.Globalization;
using System.Runtime.InteropServices;

namespace Tervik.SDK.Configuration;

/// <summary>Tells which build this is and where it runs.</summary>
public static class CurrentBundle
{
    public delegate void TextChange(ref string text);
    public delegate void PlatformChange(ref PlatformType platform);

    static PlatformType _platform;

    static CurrentBundle() => Statics.OnReset(() => (_platform, InfoCollector, ModifyPlatform) = (PlatformType.NONE, null, null));

    /// <summary>Lets others add to <see cref="fullInfo"/>.</summary>
    public static event TextChange? InfoCollector;

    /// <summary>Lets others correct the detected platform.</summary>
    public static event PlatformChange? ModifyPlatform;

    public static string identifier => BundleManager.Instance?.DefaultIndentifier ?? "";
    public static string version => App.Version;
    public static string name => BundleManager.Instance?.ProductName ?? "";

    /// <summary>
    /// Asking for this also settles the platform. The invariant culture keeps the number's format
    /// independent of the device's language.
    /// </summary>
    public static string revision => platform == PlatformType.IOS
        ? BundleManager.Instance?.BuildCode ?? ""
        : (BundleManager.Instance?.Revision ?? 0).ToString(CultureInfo.InvariantCulture);

    /// <summary>The store or system of this build; settled when first asked for.</summary>
    public static PlatformType platform
    {
        get
        {
            // A forced platform wins and skips both detection and ModifyPlatform; NONE, the enum's
            // zero value, means that nothing is forced.
            if (_platform == PlatformType.NONE)
                _platform = BundleManager.Instance?.ForcePlatform ?? PlatformType.NONE;
            if (_platform == PlatformType.NONE)
            {
                _platform = GetCommonPlatformType();
                // The field already holds the detected value here, so a handler that reads the
                // platform gets that value instead of starting detection again.
                ModifyPlatform?.Invoke(ref _platform);
            }
            return _platform;
        }
    }

    public static string PlatformName => platform switch
    {
        PlatformType.AMAZON => "Amazon Appstore",
        PlatformType.SAMSUNG => "Galaxy Store",
        PlatformType.XIAOMI => "MI App Store",
        PlatformType.IOS => "App Store",
        PlatformType.WEB => "Facebook",
        PlatformType.BAZAAR => "Cafe Bazaar",
        _ => "Google Play",
    };

    /// <summary>What support needs to know about the device and the build.</summary>
    public static string fullInfo
    {
        get
        {
            var processor = Environment.GetEnvironmentVariable("PROCESSOR_IDENTIFIER") ?? $"{RuntimeInformation.ProcessArchitecture}";
            // Shifting right by 20 bits turns bytes into mebibytes: 8,589,934,592 becomes 8192.
            var memory = GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20;
            // The desktop tells neither graphics memory nor processor frequency nor installer.
            var info = string.Join("\r\n",
                $"device: {RuntimeInformation.RuntimeIdentifier} {Environment.MachineName} Desktop proc: {processor}",
                $"memory: base {memory} video 0",
                $"proc: 0 MHz os: {RuntimeInformation.OSDescription}",
                $"bundle: {identifier} v.{version}({revision}) for {platform} u{Environment.Version}",
                $"inst:  - Unknown  {identifier}",
                $"UDID: {DeviceId.Value}",
                $"IMEI: {NativeTools.IMEI}",
                $"lang: device: {CultureInfo.CurrentUICulture.EnglishName}");
            // Handlers run in turn on the same text, so each sees what the one before left and may
            // append to it or replace it.
            InfoCollector?.Invoke(ref info);
            return info;
        }
    }

    /// <summary>
    /// Knows systems, not stores: an Android build for AMAZON still yields ANDROID here, which lets
    /// FindBundle fall back to the system's bundle. A system without a branch, such as Linux,
    /// yields FAKE.
    /// </summary>
    public static PlatformType GetCommonPlatformType() =>
        OperatingSystem.IsAndroid() ? PlatformType.ANDROID
        : OperatingSystem.IsIOS() || OperatingSystem.IsTvOS() ? PlatformType.IOS
        : OperatingSystem.IsMacOS() ? PlatformType.MAC
        : OperatingSystem.IsWindows() ? PlatformType.WIN
        : OperatingSystem.IsBrowser() ? PlatformType.WEB
        : PlatformType.FAKE;
}
