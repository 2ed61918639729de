/*
 * Checks the friend list: how accounts from the network are merged into it, which ids are refused,
 * what of it survives a restart, and how pictures and invitations work. Each test starts in a
 * running game that has one more achievement, added as a content file through the base
 * constructor. Most feed accounts as JSON text straight to SocialManager through Load; those that
 * need a network switch on the LocalNetwork of the scene first. ComeBack starts the game again
 * from its save, so scene objects must be looked up anew after it.
 */
using System.Text;

namespace Tervik.Town.Tests.Friends;

public class SocialTests : TownRun
{
    /// <summary>
    /// Counts actions of the type "friend". The test of deeds reads it as the last achievement, so
    /// it has to be added behind those of the game.
    /// </summary>
    const string Deed = """
        { "addTo": "player", "children": [{ "name": "Achievements", "components": [{ "type": "AchievementManager", "achivements": [{ "name": "deed_friends", "actionType": "friend", "levels": [{ "goal": 3 }] }] }] }] }
        """;

    public SocialTests() : base(("zz/deed.json", Encoding.UTF8.GetBytes(Deed))) => Enter();

    static IEnumerable<string> Ids => SocialManager.Friends.Select(friend => friend.Id);

    [Fact]
    public void Friends_are_added_or_brought_up_to_date_and_the_neighbour_stays_the_first()
    {
        Load("""[{ "id": "anna", "name": " Anna " }, { "\"id": "boris", "first_name": "Boris", "level": 4 }, { "uid": 17 }, { "name": "nobody" }, 5]""");
        Load("""[{ "id": "boris", "name": "u0411u043eu0440u0438u0441 II" }]""");
        // The number 17 under "uid" serves as an id and becomes text, while the entry without an
        // id and the bare 5 are dropped. Friends that the second list does not mention stay.
        Assert.Equal(["bot_friend", "anna", "boris", "17"], Ids);
        Assert.Equal(["Friendly Neighbour", "Anna", "Борис II", ""], SocialManager.Friends.Select(friend => friend.Name));
        Assert.Equal(4, SocialManager.Friends[2].Level);
    }

    [Theory]
    [InlineData("../preferences")]
    [InlineData("a/b")]
    [InlineData("..")]
    [InlineData("data_0")]
    [InlineData("data_0.old")]
    public void Nobody_gets_the_name_of_something_that_is_kept(string id)
    {
        // With two dollar signs only the doubled braces are filled in, and the single ones remain
        // part of the JSON.
        Load($$"""[{ "id": "{{id}}" }]""");
        Assert.Equal(["bot_friend"], Ids);
    }

    [Fact]
    public void Whatever_the_game_keeps_no_friend_can_take_its_place()
    {
        // Each step up to Play makes some part of the game store something, so that the keys tried
        // below are those really in use. Whatever begins to store under a new kind of key should
        // get a step here.
        SoundManager.ToggleSound(false);
        SoundManager.ToggleMusic(false);
        Language.CurrentLanguage = LanguageCode.RU;
        GameCamera.Instance.TargetFPS = 30;
        VirtualGood.Purchase(BankBundles.list![0].ShopTag);
        ProfileUploader.Hold("me");
        Player.Current.Save(forced: true);
        var online = new PlayerProfileServer();
        online.Init(Player.Current);
        online.Save(Player.param);
        Statistics.SetEvent(StatEvent.EVENT, "something");
        Play(200);
        // Without this the test would pass on a nearly empty set of keys.
        Assert.True(Preferences.Keys.Count > 6);
        Load($"[{string.Join(',', Preferences.Keys.Select(key => $$"""{ "id": "{{key}}" }"""))}]");
        Assert.Equal(["bot_friend"], Ids);
    }

    [Fact]
    public void The_list_comes_back_with_the_saved_game()
    {
        Load("""[{ "id": "anna", "name": "Anna", "level": 4 }, { "id": "boris", "name": "Boris" }]""");
        SocialManager.Friends[1].LastLoadTime = Clocks.time - 100;
        SocialManager.Friends[2].LastLoadTime = Clocks.time - 86400;
        Player.Current.Save(forced: true);
        ComeBack();
        Assert.Equal(["bot_friend", "anna", "boris"], Ids);
        // A load 100 seconds ago is remembered, one a day ago comes back as 0. The neighbour, who
        // comes first, was not loaded at all.
        Assert.Equal([false, true, false], SocialManager.Friends.Select(friend => friend.LastLoadTime > 0));
    }

    [Fact]
    public void Every_friend_counts_as_a_deed_once_however_often_the_list_comes()
    {
        Scenes.Find<Players>()!.Get<LocalNetwork>()!.IsEnabled = true;
        SocialManager.SocialLogin(null);
        Play(0.6);
        Click("Find friends");
        Play(0.6);
        SocialManager.GetFriends();
        Assert.True(SocialManager.Friends.Count > 1);
        // The neighbour is in the list and counts too, so progress equals the full length even
        // though the list came twice.
        Assert.Equal(SocialManager.Friends.Count, AchievementManager.Instance!.Achivements[^1].progress);
    }

    [Fact]
    public void A_picture_is_fetched_once_and_again_only_when_its_file_is_damaged()
    {
        var network = Scenes.Find<Players>()!.Get<LocalNetwork>()!;
        network.IsEnabled = true;
        Load("""[{ "id": "anna", "name": "Anna" }, { "id": "stranger", "name": "Stranger" }]""");
        var file = Path.Combine(DataFolder.Path, "FriendPictures", "anna.png");
        Show("stranger", isThere: false);
        Show("anna", isThere: true);
        var anna = SocialManager.Friends.Single(friend => friend.Id == "anna");
        anna.ReleasePhotoReference();
        Assert.Null(anna.Photo);
        var kept = File.ReadAllBytes(file);
        // The first 300 bytes are left, so the file exists but cannot be read as a whole picture.
        // With the network still off after the restart nothing may be shown; once it is on, the
        // picture is fetched and the file restored.
        File.WriteAllBytes(file, kept[..300]);
        Player.Current.Save(forced: true);
        ComeBack();
        network = Scenes.Find<Players>()!.Get<LocalNetwork>()!;
        Show("anna", isThere: false);
        network.IsEnabled = true;
        Show("anna", isThere: true);
        Assert.Equal(kept, File.ReadAllBytes(file));
    }

    [Fact]
    public void The_last_of_many_friends_can_be_reached_and_asked_to_play_when_he_has_no_town()
    {
        var network = Scenes.Find<Players>()!.Get<LocalNetwork>()!;
        network.IsEnabled = true;
        Player.Current.level = Player.FBLevel;
        SocialManager.SocialLogin(null);
        Play(0.6);
        Click("Find friends");
        Load($"[{string.Join(',', Enumerable.Range(1, 20).Select(i => $$"""{ "id": "f{{i}}", "name": "Friend {{i}}" }"""))}]");
        UIFriendsInterface.Show();
        Play(1);
        Assert.DoesNotContain("Friend 20", TextsInSight());
        Wheel(UIProbe.PixelOf(UIProbe.Find("Friend 2")!), -60);
        Play(2);
        Click("Friend 20");
        Play(2);
        Assert.NotNull(UIProbe.Find("Friend 20"));
        Click("Call your friend");
        Assert.Equal("f20", network.Posts.Single().To);
    }

    /// <summary>
    /// Waits in real time as well as game time, because pictures are not made by the game's clock.
    /// An expected picture gets up to 3000 turns of 20 ms, about a minute, and the loop ends as
    /// soon as it comes. Absence is believed after 100 turns of 2 ms.
    /// </summary>
    void Show(string id, bool isThere)
    {
        Sprite? shown = null;
        SocialManager.Current.LoadIcon(SocialManager.Friends.Single(friend => friend.Id == id), picture => shown = picture);
        // A picture comes as soon as the device has painted and read it, however busy it is.
        for (var i = 0; i < (isThere ? 3000 : 100) && shown == null; i++)
        {
            Thread.Sleep(isThere ? 20 : 2);
            Play(0.05);
        }
        Assert.Equal(isThere, shown != null);
    }

    static void Load(string accounts) => SocialManager.Load((JsonArray)JSONHelper.Parse(accounts)!);
}
