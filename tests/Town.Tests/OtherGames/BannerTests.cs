/*
 * Tests the banners for other games against a local server. The constructor publishes one picture
 * and, through Tell, the news that name it; both must be there before a CloudRun starts, as that
 * is when the device fetches them. Tests then wait until BannerRouter is initialized and go on
 * through taps, passing time or direct calls. Installed games are simulated by replacing
 * ExternalAppTools.FindApp.
 */
using System.Text;
using Tervik.SDK.BannerRouter;
using Tervik.Town.Tests.Cloud;

namespace Tervik.Town.Tests.OtherGames;

public sealed class BannerTests : IDisposable
{
    readonly ProfileServer server = new();

    public BannerTests()
    {
        // The size matters later: the damaged picture test works out the length of the stored file
        // from 220 by 80.
        var picture = new Texture(220, 80);
        Array.Fill(picture.Pixels, (byte)200);
        server.Pages["/pictures/boats.jpg"] = PictureFile.WritePng(picture);
        // The second landscape, "../boats", would lead out of the folder. It must be dropped, as a
        // test below expects a single landscape.
        Tell("""{ "game_id": 4, "bundle": "com.tervik.boats", "name": "Boats", "percent": 50, "store_link": "https://example.org/boats", "landscape": [{ "filecode": "boats", "percent": 9 }, { "filecode": "../boats", "percent": 9 }], "icon": [{ "filecode": "boats", "percent": 9 }] }""");
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void Whoever_installs_another_game_after_seeing_its_banner_is_rewarded_once()
    {
        using var device = new CloudRun(server);
        Player.Current.level = 4;
        CloudRun.WaitFor(() => BannerRouter.Initialized);
        var opened = "";
        App.LinkRequested += link => opened = link;
        HeadlessRun.Press(Key.Escape);
        device.Wait(1);
        device.Tap("Banner");
        // The game isn't installed yet, so the tap leads to its store page.
        Assert.Equal("https://example.org/boats", opened);
        HeadlessRun.Press(Key.Escape);
        ExternalAppTools.FindApp = (package, _) => package == "com.tervik.boats";
        BannerRouter.Instance!.CheckRewards();
        device.Wait(1.05);
        // The game ends before the player could be told.
        device.Again();
        // Set again for the restarted game, which must still know of the reward it owes.
        ExternalAppTools.FindApp = (package, _) => package == "com.tervik.boats";
        BannerRouter.Instance!.CheckRewards();
        device.Tap("Collect");
        Assert.Equal(25, PlayerItems.Current.ItemCount(Item.GemID));
        device.Rest();
        device.Wait(5);
        var launched = "";
        // Notes the package when a launch is asked for and answers whether one has been noted. A
        // mere question, with isLaunched false, is therefore answered "not there" until then.
        ExternalAppTools.FindApp = (package, isLaunched) => (launched = isLaunched ? package : launched) != "";
        BannerRouter.Click(BannerRouter.Instance.GetGame(4, create: false), null);
        Assert.Equal("com.tervik.boats", launched);
        // Still 25: a click on a game already rewarded launches it and pays nothing.
        Assert.Equal(25, PlayerItems.Current.ItemCount(Item.GemID));
    }

    [Fact]
    public void Another_game_looks_in_for_a_while_and_comes_again()
    {
        using var device = new CloudRun(server);
        Player.Current.level = 4;
        CloudRun.WaitFor(() => BannerRouter.Initialized);
        // In the first round the visitor comes within 18 seconds and in the second within 31. The
        // check at the start of the second round also proves that it left within the 9 seconds
        // before.
        for (var times = 0; times < 2; times++)
        {
            Assert.Null(UIProbe.Find("Game"));
            device.Wait(times == 0 ? 18 : 31);
            Assert.NotNull(UIProbe.Find("Game"));
            device.Wait(9);
        }
    }

    [Fact]
    public async Task A_damaged_picture_makes_room_for_a_new_one()
    {
        using var device = new CloudRun(server);
        Player.Current.level = 4;
        CloudRun.WaitFor(() => BannerRouter.Initialized);
        var promo = BannerRouter.Instance!.GetGame(4, create: false)!.Landscape.Single();
        // Three bytes for each pixel and four more: 17600 * 3 + 4 = 52804.
        Assert.Equal(220 * 80 * 3 + 4, new FileInfo(promo.FullPath).Length);
        // 40004 bytes in place of 52804, so the picture can't be read.
        File.WriteAllBytes(promo.FullPath, [.. new byte[40000], 255, 255, 255, 255]);
        var reading = promo.GetTextureAsync();
        CloudRun.WaitFor(() => reading.IsCompleted);
        Assert.Null(await reading);
        Assert.False(promo.IsLoaded);
        // Having lost its loaded state, the picture is fetched again by the next round of loading.
        BannerRouter.Instance!.LoadBanners();
        CloudRun.WaitFor(() => promo.IsLoaded);
    }

    /// <summary>
    /// A weight of 0 removes the picture and its file. News of the game without any pictures empty
    /// the list but keep the file, and news of another game change nothing here.
    /// </summary>
    [Theory]
    [InlineData("""{ "game_id": 4, "name": "Boats", "landscape": [{ "filecode": "boats", "percent": 0 }] }""", 0, false)]
    [InlineData("""{ "game_id": 4, "name": "Boats" }""", 0, true)]
    [InlineData("""{ "game_id": 5, "name": "Trains" }""", 1, true)]
    public void News_decide_which_pictures_stay(string news, int pictures, bool isFileKept)
    {
        using var device = new CloudRun(server);
        Player.Current.level = 4;
        CloudRun.WaitFor(() => BannerRouter.Initialized);
        var game = BannerRouter.Instance!.GetGame(4, create: false)!;
        // Read before the news arrive, since the list may be empty afterwards.
        var file = game.Landscape[0].FullPath;
        BannerRouter.Instance.Deserialize((JsonObject)JSONHelper.Parse($$"""{ "data": [{{news}}] }""")!);
        Assert.Equal((pictures, isFileKept), (game.Landscape.Count, File.Exists(file)));
    }

    /// <summary>
    /// A weight of 0 and a missing one must come to the same. The server has no picture called
    /// "old", so waiting for it would hold up "boats" forever.
    /// </summary>
    [Theory]
    [InlineData("""{ "filecode": "old", "percent": 0 }""")]
    [InlineData("""{ "filecode": "old" }""")]
    public void A_picture_without_weight_keeps_no_other_from_a_new_device(string picture)
    {
        Tell($$"""{ "game_id": 4, "landscape": [{{picture}}, { "filecode": "boats", "percent": 9 }] }""");
        using var device = new CloudRun(server);
        Player.Current.level = 4;
        // Matches a list of exactly one loaded picture, so "old" must be gone as well.
        CloudRun.WaitFor(() => BannerRouter.Instance!.GetGame(4, create: false)?.Landscape is [{ Name: "boats", IsLoaded: true }]);
    }

    /// <summary>
    /// Replaces the page, so a later call wins over the constructor's. With two dollar signs,
    /// double braces are filled in here, while {0} stays in the text as the place for the file
    /// code.
    /// </summary>
    void Tell(string game) =>
        server.Pages["/content/WIN/com.tervik.town/art.json"] = Encoding.UTF8.GetBytes($$"""{ "store": "{{server.Address}}/pictures/{0}.jpg", "data": [{{game}}] }""");
}
