/*
 * Tests how the settings of a build are chosen by platform and what other code reads from them.
 * Open writes the settings as content, and the assertions read them through BundleManager and
 * CurrentBundle. A test that opens a second set has to reset the statics in between.
 */
namespace Tervik.SDK.Tests.Configuration;

public class BundleTests : FreshRun
{
    [Fact]
    public void A_build_uses_the_settings_made_for_its_store()
    {
        Open("AMAZON", "ANDROID", "AMAZON");
        // The listener offers another platform, but the forced one still decides which bundle is
        // used.
        CurrentBundle.ModifyPlatform += (ref PlatformType platform) => platform = PlatformType.IOS;
        Assert.Equal(PlatformType.AMAZON, BundleManager.CurrentBundle!.Platform);
        Assert.Equal("Amazon Appstore", CurrentBundle.PlatformName);
        Assert.Equal("7", CurrentBundle.revision);
    }

    [Fact]
    public void Settings_made_for_another_store_are_better_than_none()
    {
        Open("NONE", "XIAOMI");
        Assert.Equal(PlatformType.XIAOMI, BundleManager.CurrentBundle!.Platform);
    }

    [Fact]
    public void Without_settings_everybody_keeps_to_defaults()
    {
        Open("NONE");
        // Without a bundle the answer is null, not an exception, so callers must bring their own
        // defaults.
        Assert.Null(BundleManager.GetData<BundleDataApps>());
    }

    [Fact]
    public void Only_IOS_restricts_which_apps_may_be_looked_for()
    {
        Open("IOS", "IOS");
        var apps = BundleManager.GetData<BundleDataApps>()!;
        // One app is known from the settings, one is added while running, and the third is in
        // neither list and is refused on IOS.
        apps.RegisterRotatingApp("com.other");
        Assert.Equal((true, true, false), (apps.CanCheckApp("com.known"), apps.CanCheckApp("com.other"), apps.CanCheckApp("com.foreign")));
        // On IOS the revision is the build code; the first test shows the plain number 7 for
        // another store.
        Assert.Equal("build 7", CurrentBundle.revision);
        // Drops the IOS settings, which would otherwise still be held when the second set is
        // opened.
        Statics.Reset();
        Open("ANDROID", "ANDROID");
        Assert.True(BundleManager.CurrentBundle!.Applications()!.CanCheckApp("com.foreign"));
    }

    [Fact]
    public void Support_gets_what_others_add()
    {
        Open("WIN");
        CurrentBundle.InfoCollector += (ref string info) => info += "\r\nbank: 3";
        var lines = CurrentBundle.fullInfo.Split("\r\n");
        Assert.Equal("bank: 3", lines[^1]);
        // No bundle is given here, so the name com.test comes from the manager's default
        // identifier.
        Assert.StartsWith($"bundle: com.test v.{App.Version}(7) for WIN u", lines[3]);
    }

    /// <summary>
    /// Each platform becomes one bundle, and none gives an empty list. DataManager points to the
    /// manager by the name "Builds", so the two names must match.
    /// </summary>
    static void Open(string force, params string[] platforms)
    {
        var bundles = platforms.Select(platform => $$"""
            { "bundleName": "com.test", "platform": "{{platform}}", "data": [{ "type": "BundleDataApps", "rotatingBundles": ["com.known"] }] }
            """);
        TestContent.Open(
            ("DataManager", """{ "type": "DataManager", "bundles": "Builds" }"""),
            ("Builds", $$"""
                {
                    "type": "BundleManager", "forcePlatform": "{{force}}", "defaultIndentifier": "com.test",
                    "revision": 7, "buildCode": "build 7", "bundles": [{{string.Join(',', bundles)}}]
                }
                """));
    }
}
