namespace Tervik.SDK.Tests.Reports;

public class StatisticsTests : FreshRun
{
    const string Address = "https://town.test/content/FAKE/com.town/stat.php";

    readonly Server server = new();

    public StatisticsTests()
    {
        server.Start();
        Open();
        Listener.Told(0).Clear();
        Listener.Told(1).Clear();
    }

    [Fact]
    public void An_event_goes_to_those_who_name_it_and_otherwise_to_all()
    {
        Statistics.PlayerLevel = 7;
        Statistics.SetEvent(StatEvent.SHARE, "mail");
        Statistics.SetEvent("crash", ["a", "b"]);
        Statistics.SetEventPayment(StatPurchaseEvent.inapp_valid, "EUR", 1.5f);
        Assert.Equal(["SHARE 7 mail", "crash 7 a,b", "inapp_valid 7 EUR 1.5"], Listener.Told(0));
        Assert.Equal(["crash 7 a,b", "inapp_valid 7 EUR 1.5"], Listener.Told(1));
        Statistics.SetEvent("", ["a"]);
        Assert.Equal(3, Listener.Told(0).Count);
        Statistics.SetEvent(StatEvent.AD, ["fair", "wheel"]);
        Assert.Equal("AD 7 fair,wheel", Listener.Told(0)[^1]);
    }

    [Fact]
    public void Events_are_sent_five_minutes_after_the_last_one_and_some_at_once()
    {
        Statistics.SetEvent(StatEvent.LEVEL, "5");
        Pass(200);
        Statistics.SetEvent(StatEvent.AD, "fair");
        Pass(299);
        Assert.DoesNotContain("send", Listener.Told(0));
        Pass(2);
        Assert.Equal("send", Listener.Told(0)[^1]);

        Statistics.SetEvent(StatEvent.LEVEL, "6");
        Statistics.SetEvent(StatEvent.LOGIN, null);
        Assert.Equal("send", Listener.Told(0)[^1]);
        Assert.True(Delay.Queue.IsEmpty);
    }

    [Fact]
    public void A_service_that_fails_holds_up_no_other()
    {
        Listener.Fails = true;
        Statistics.SetEvent("crash", null);
        Assert.Equal(2, TakeErrors().Count);
        Assert.False(Delay.Queue.IsEmpty);
        Listener.Fails = false;
    }

    [Fact]
    public void The_makers_server_receives_events_in_batches_of_twenty()
    {
        for (var i = 0; i < 45; i++)
            Statistics.SetEvent("LEVEL", [$"{i}", "say \"hi\"", null]);
        foreach (var expected in new[] { 20, 20, 5 })
        {
            Statistics.SendEvents();
            Frames(4);
            var batch = server.Field("events", Address)[^1]!;
            Assert.Equal(new string(' ', 99), batch[^99..]);
            Assert.Equal(expected, JsonNode.Parse(batch)!.AsArray().Count);
        }
        Assert.Equal("""["LEVEL","0","say \"hi\"",""]""", JsonNode.Parse(server.Field("events", Address)[0]!)![0]!.ToJsonString(new() { Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping }));
        Assert.Equal((DeviceId.Value, App.Version, "0"), (server.Field("udid", Address)[0], server.Field("ver", Address)[0], server.Field("lev", Address)[0]));
    }

    [Fact]
    public void What_the_server_did_not_take_comes_again_after_newer_events()
    {
        server.Answer = null;
        Statistics.SetEvent("old", null);
        Statistics.SendEvents();
        Frames(1);
        Statistics.SetEvent("new", null);
        Frames(3);
        server.Answer = "";
        Statistics.SendEvents();
        Frames(3);
        Assert.StartsWith("""[["new"],["old"]]""", server.Field("events", Address)[^1]);
    }

    [Fact]
    public void Events_outlast_the_program_even_on_their_way()
    {
        var neverAnswers = new TaskCompletionSource<HttpResponseMessage>();
        Http.Carry = (_, _) => neverAnswers.Task;
        Statistics.SetEvent("on its way", null);
        Statistics.SendEvents();
        Frames(3);
        Statistics.SetEvent("waiting", null);
        Restart();

        server.Start();
        Open();
        Frames(3);
        Assert.StartsWith("""[["on its way"],["waiting"]]""", Assert.Single(server.Field("events", Address)));
        Assert.Equal(["restored 3", "send"], Listener.Told(0));
    }

    [Fact]
    public void A_second_dispatcher_gives_way_to_the_first_which_outlives_its_scene()
    {
        var second = Assets.Get<Template>("statistics").Copy();
        Assert.True(second.IsDestroyed);
        Scenes.Unload(Scenes.Active);
        Statistics.SetEvent(StatEvent.PRELOAD, null);
        Assert.Contains("PRELOAD_STARTED 0 ", Listener.Told(0));
    }

    void Pass(int seconds)
    {
        Clock.Advance(seconds);
        Frames(3);
    }

    static void Open()
    {
        TestContent.Open(
            ("DataManager", """{ "type": "DataManager", "bundles": "BundleManager" }"""),
            ("BundleManager", """{ "type": "BundleManager", "DefaultIndentifier": "com.town", "ForcePlatform": "FAKE" }"""),
            ("statistics", """
                {
                  "type": "Template",
                  "components": [
                    { "type": "Listener", "supportedTags": ["SHARE"] },
                    { "type": "Listener" },
                    { "type": "StatisticsHandleTervik", "serverURL": "https://town.test/content/" },
                    { "type": "Statistics" }
                  ]
                }
                """));
        Assert.Empty(Assets.LoadAll());
        var town = new SceneObject("town");
        town.Add<Clocks>();
        town.Add<Delay>();
        Assets.Get<Template>("statistics").Copy();
    }

    sealed class Listener : StatisticsHandle
    {
        readonly List<string> told = [];

        public static bool Fails { get; set; }

        public override string GetKey => IsTagSupported("SHARE") ? "shares" : "all";

        public static List<string> Told(int index) => Scenes.FindAll<Listener>()[index].told;

        public override void SetEvent(string eventName, int level, string?[]? eventData)
        {
            told.Add($"{eventName} {level} {string.Join(',', eventData ?? [])}");
            if (Fails)
                throw new InvalidOperationException("no line");
        }

        public override void SetEventPayment(string eventName, int level, string type, float price) =>
            told.Add(FormattableString.Invariant($"{eventName} {level} {type} {price}"));

        public override void SendEvents() => told.Add("send");

        public override JsonObject Serialize() => new() { ["told"] = told.Count };

        public override void Deserialize(JsonObject data) => told.Add($"restored {data["told"]}");
    }
}
