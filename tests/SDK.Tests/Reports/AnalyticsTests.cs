/*
 * Checks the exact lines that the statistics handlers write for events, payments and the build
 * variant. The constructor collects the text of each log entry in told, then loads the content
 * from which the first test copies its handler. The other tests add handlers to plain scene
 * objects.
 */
namespace Tervik.SDK.Tests.Reports;

public class AnalyticsTests : FreshRun
{
    readonly List<string> told = [];

    public AnalyticsTests()
    {
        Log.Written += entry => told.Add(entry.Text);
        TestContent.Open(
            ("DataManager", """{ "type": "DataManager", "bundles": "BundleManager" }"""),
            ("BundleManager", """{ "type": "BundleManager", "ForcePlatform": "FAKE", "Revision": 102 }"""),
            ("analytics", """{ "type": "Template", "components": [{ "type": "StatisticsHandleFirebase", "separateLevelEvents": true }] }"""));
        Assert.Empty(Assets.LoadAll());
    }

    /// <summary>
    /// The first item becomes the value, the second the source and further ones numbered
    /// parameters, followed by the level. For EVENT the first item is the event's own name, and the
    /// level is only sent if a value follows it. LEVEL 10 sends a second event, level_got_10, while
    /// 12 does not.
    /// </summary>
    [Theory]
    [InlineData("AD", 3, "fair,wheel,late", "AD ad_value=fair ad_source=wheel ad_parameter_0=late ad_level=3")]
    [InlineData("EVENT", 3, "buy_item", "buy_item")]
    [InlineData("EVENT", 3, "buy_item,cup", "buy_item buy_item_value=cup buy_item_level=3")]
    [InlineData("LEVEL", 12, "12", "LEVEL level_value=12 level_level=12")]
    [InlineData("LEVEL", 10, "10", "LEVEL level_value=10 level_level=10", "level_got_10")]
    public void Analytics_names_each_parameter_for_its_event(string name, int level, string data, params string[] expected)
    {
        Assets.Get<Template>("analytics").Copy<StatisticsHandleFirebase>().SetEvent(name, level, data.Split(','));
        Assert.Equal(expected.Select(text => "Analytics: " + text), told);
    }

    [Fact]
    public void Payments_reach_each_service_in_its_own_form()
    {
        // German writes a decimal comma, so the expected lines show which service's text follows
        // the culture: two get 1.5 and the attribution gets 1,5.
        using var german = new Culture("de-DE");
        var services = new SceneObject("services");
        services.Add<StatisticsHandleFirebase>();
        services.Add<StatisticsHandleFacebook>();
        services.Add<StatisticsHandleAppsflyer>();
        Frames(1);
        foreach (var service in services.GetAll<StatisticsHandle>())
            service.SetEventPayment("inapp_valid", 7, "EUR", 1.5f);
        Assert.Equal(
        [
            "Analytics: purchase currency=EUR value=1.5 level=7",
            "Social network: bought for 1.5 EUR",
            "Attribution: af_add_payment_info af_level=7 af_param_1=inapp_valid af_price=1,5",
        ], told);
        Assert.Equal("EUR", Attribution.Currency);
    }

    [Fact]
    public void An_event_without_a_name_is_an_error_and_the_build_is_told_after_a_while()
    {
        var analytics = new SceneObject("analytics").Add<StatisticsHandleFirebase>();
        analytics.SetEvent("EVENT", 1, null);
        Assert.StartsWith("StatEvent.EVENT is used", Assert.Single(TakeErrors()));
        // 70 frames of 0.25 seconds make 17.5 seconds, enough for the delayed line to be the last
        // one.
        Frames(70, 0.25f);
        Assert.Equal("Analytics: the player's build_variant is High", told[^1]);
    }
}
