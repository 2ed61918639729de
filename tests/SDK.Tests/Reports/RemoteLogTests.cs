/*
 * Checks when log lines are sent to a remote server. Open configures the host and starts
 * Statistics, which asks the Question address where the log should go. Lines logged before the
 * answer are held back, and a usable address sets isFirstWaveLog and has them posted there. Server
 * stands in for the network: it gives the set Answer and keeps the addresses and fields of the
 * requests. The last test uses the same switch for a report on textures.
 */
namespace Tervik.SDK.Tests.Reports;

public class RemoteLogTests : FreshRun
{
    const string Question = "https://logs.test/syslog/index.php";
    const string Wanted = "https://logs.test/lines";

    readonly Server server = new();

    public RemoteLogTests() => server.Start();

    [Fact]
    public void When_the_server_wants_the_log_it_receives_every_line_in_order()
    {
        server.Answer = Wanted;
        Open("https://logs.test");
        Log.Info("first");
        for (var i = 0; i < 300; i++)
            Log.Warning($"many {i}");
        Frames(3);
        Assert.True(Statistics.isFirstWaveLog);
        Frames(300, 0.2f);
        // No frame runs after this line, so once the held lines are out a new one has to be posted
        // at once.
        Log.Info("last");
        var lines = server.Field("data", Wanted);
        // Of the 301 lines logged early, the first 255 arrive: first and many 0 to many 253. The
        // remaining 46 are dropped, and last makes 256.
        Assert.Equal(256, lines.Count);
        Assert.Equal("level: Log\r\nMessage: first\r\nTrace: \r\n", lines[0]);
        Assert.Contains("many 253\r\n", lines[254]);
        Assert.Contains("last", lines[255]);
        Assert.Equal(DeviceId.Value, server.Field("udid", Question)[0]);
    }

    /// <summary>
    /// Nothing, plain text, a word that merely starts with http, an unencrypted address given to an
    /// encrypted question and a file address are all refused. Only the question itself may have
    /// been requested.
    /// </summary>
    [Theory]
    [InlineData("https://logs.test", "")]
    [InlineData("https://logs.test", null)]
    [InlineData("https://logs.test", "no, thanks")]
    [InlineData("https://logs.test", "httpd is down")]
    [InlineData("https://logs.test", "http://logs.test/lines")]
    [InlineData("https://logs.test", "file:///etc/passwd")]
    public void Any_other_answer_ends_it(string host, string? answer)
    {
        server.Answer = answer;
        Open(host);
        Frames(5);
        Log.Info("private");
        Frames(5);
        Assert.False(Statistics.isFirstWaveLog);
        Assert.Equal([Question], server.Urls);
    }

    [Fact]
    public void A_server_without_encryption_may_name_a_place_without_it()
    {
        server.Answer = "http://logs.test/lines";
        Open("http://logs.test");
        Frames(5);
        Assert.True(Statistics.isFirstWaveLog);
    }

    [Fact]
    public void Without_a_configured_server_nobody_is_asked()
    {
        Open("");
        Frames(5);
        Assert.Empty(server.Urls);
    }

    [Fact]
    public void A_line_logged_while_posting_is_not_posted_again()
    {
        server.Answer = Wanted;
        Open("https://logs.test");
        Frames(5);
        var carry = Http.Carry;
        // Each request now logs a warning while it is being sent. If that warning were posted too,
        // it would cause another request and so on without end. The original Carry still does the
        // sending.
        Http.Carry = (request, end) =>
        {
            Log.Warning("the line is slow");
            return carry(request, end);
        };
        Log.Exception(new InvalidOperationException("hello"));
        Assert.StartsWith("level: Exception\r\nMessage: InvalidOperationException: hello\r\n", Assert.Single(server.Field("data", Wanted)));
        Assert.Single(TakeErrors());
    }

    /// <summary>
    /// The report lists three textures but names users only for cow and hen, as the sactx picture
    /// counts as part of an atlas. Each user is written with its parent, such as yard.cow, and the
    /// renderer without a sprite is left out.
    /// </summary>
    [Theory]
    [InlineData(Wanted, "textures: 3 .. cow; sactx-0-hud-1; hen; \r\ncow: \r\nhud.cow\r\nyard.cow\r\n\r\nhen: \r\nyard.hen\r\n")]
    [InlineData("", null)]
    public void Pictures_outside_the_atlases_are_reported_while_somebody_watches(string answer, string? report)
    {
        server.Answer = answer;
        Open("https://logs.test");
        GDC.CreateCheckObject();
        new SceneObject("player").Add<Player>();
        var hud = SceneObject.NewRect("hud").Transform;
        foreach (var picture in new[] { "cow", "sactx-0-hud-1" })
            SceneObject.NewRect(picture, hud).Add<Image>().Sprite = Sprite.Whole(new Texture(8, 8) { Id = picture });
        var yard = new SceneObject("yard").Transform;
        new SceneObject("cow", yard).Add<SpriteRenderer>().Sprite = hud.GetInChildren<Image>()!.Sprite;
        new SceneObject("hen", yard).Add<SpriteRenderer>().Sprite = Sprite.Whole(new Texture(8, 8) { Id = "hen" });
        new SceneObject("nothing", yard).Add<SpriteRenderer>();
        Frames(102);
        Assert.Equal(report == null ? [] : [report], TakeErrors());
        // The check object stays only while the server wants the log.
        Assert.Equal(report != null, Scenes.Find<GDC>().IsAlive());
    }

    static void Open(string host)
    {
        TestContent.Open(
            ("DataManager", """{ "type": "DataManager", "allAssets": ["ServerConfig", { "type": "ItemDatabase" }] }"""),
            ("ServerConfig", $$"""{ "type": "ServerConfig", "logServer": "{{host}}" }"""));
        Assert.Empty(Assets.LoadAll());
        // Subscribed before the first frame, so that lines logged right after Open are held for
        // the server.
        Statistics.SubscribeHandle();
        new SceneObject("statistics").Add<Statistics>();
    }
}
