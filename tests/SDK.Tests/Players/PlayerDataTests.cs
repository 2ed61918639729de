/*
 * Checks the store in which features keep their own sections of the save under a key. A feature
 * subscribes with a function that gives its value and one that receives the saved value, and the
 * tests restart the game to see what comes back. Other tests cover global values, which outlive
 * the player, and the vault with copies of saves from earlier versions.
 */
namespace Tervik.SDK.Tests.Players;

public class PlayerDataTests : TownRun
{
    [Fact]
    public void Each_feature_gets_its_own_section_back_and_those_of_absent_features_stay()
    {
        Open(() =>
        {
            Keep("offers", new JsonArray(1, 2), out _);
            Keep("wheel", 5, out _);
        });
        // The key is already taken, so the second subscription is refused.
        Assert.False(PlayerData.SerializationSubscribe<int>("wheel", _ => 9, null, false));
        Restart();

        var offers = new List<string>();
        // Wheel does not subscribe in this run, yet its 5 must be carried into the next save.
        Open(() => Keep("offers", new JsonArray(3), out offers));
        Assert.Equal(["[1,2]"], offers);
        Restart();

        var wheel = new List<string>();
        var player = Open(() => Keep("other", "x", out _));
        // Subscribed after loading, wheel is handed its saved 5 at once.
        Keep("wheel", 6, out wheel);
        Assert.Equal(["5"], wheel);
        // Without refresh the stored 5 is returned; refresh asks the subscriber, who gives 6.
        Assert.Equal((5, 6, 0), (PlayerData.Get<int>("wheel"), PlayerData.Get<int>("wheel", refresh: true), PlayerData.Get<int>("nothing")));
        Assert.Equal("[3]", PlayerData.Get<JsonArray>("offers")!.ToJsonString());
        PlayerData.ClearData("offers", player);
        Assert.Null(PlayerData.Get<JsonArray>("offers"));
    }

    [Fact]
    public void A_save_holds_the_sections_as_they_were_whatever_happens_while_it_is_written()
    {
        var player = Open();
        for (var round = 0; round < 20; round++)
        {
            PlayerData.Set("many", new JsonArray([.. Enumerable.Repeat(round, 5000).Select(number => (JsonNode)number)]), player);
            player.Save(forced: true);
            var many = PlayerData.Get<JsonArray>("many")!;
            // Changes the live array right after the save. A writer still reading it would store
            // some -1 instead of the round's number.
            for (var i = 0; i < many.Count; i++)
                many[i] = -1;
            var saved = (JsonArray)JSONHelper.Parse(Player.GetLastLoadedProfile()[PlayerData.NameShort])!["many"]!;
            Assert.All(saved, number => Assert.Equal(round, (long)number!));
        }
    }

    [Fact]
    public void Some_features_are_restored_before_the_others_and_a_broken_one_protects_the_game()
    {
        var told = new List<string>();
        var player = Open(() =>
        {
            PlayerData.SerializationSubscribe<string>("late", null, (_, _) => told.Add("late"), callBeforeDeserialize: false);
            PlayerData.SerializationSubscribe<string>("broken", null, (_, _) => throw new InvalidOperationException("oops"), false);
            PlayerData.SerializationSubscribe<string>("last", null, (_, _) => told.Add("last"), callBeforeDeserialize: false);
            PlayerData.SerializationSubscribe<string>("early", null, (_, _) => told.Add("early"), callBeforeDeserialize: true);
        });
        // Early subscribed last but asked to be called first; last still gets its turn after
        // broken has thrown.
        Assert.Equal(["early", "late", "last"], told);
        Assert.Equal(Player.LoadPhase.Failed, player.LoadingPhase);
        Assert.Contains("Custom Data: Error deserializing broken: oops\n", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void What_belongs_to_the_device_outlasts_the_player()
    {
        var player = Open();
        PlayerData.SetGlobal("seen", 3);
        // Nothing is stored yet, so the default 0 comes back and not the getter's 0.5.
        Assert.Equal(0, PlayerData.GlobalSerializationSubscribe("sound", () => 0.5f));
        player.Delete();
        player.Save(forced: false);
        player.Delete();
        Restart();

        Open();
        Assert.Equal((3, 0.5f), (PlayerData.GetGlobal<int>("seen"), PlayerData.GlobalSerializationSubscribe<float>("sound", null)));
    }

    [Fact]
    public void Copies_of_older_versions_stay_few_and_never_hold_each_other()
    {
        var sizes = new List<int>();
        for (var version = 1; version <= 7; version++)
        {
            OpenVersion(version);
            sizes.Add(Preferences.GetText("data_0").Length);
            Restart();
        }
        // Opening the same version again adds no copy.
        OpenVersion(7);
        var vault = SaveVault.Instance!.Vault;
        Assert.Equal(["4.0 => 5.0", "5.0 => 6.0", "6.0 => 7.0"], vault.Select(save => $"{save.gameVersion} => {save.gameVersionNew}"));
        // Copies that contained earlier copies would grow with each version, so the newest may be
        // at most a tenth longer than the oldest.
        Assert.InRange(vault[^1].data!.Length, 1, vault[0].data!.Length * 1.1);

        // Any of them can be put back in place.
        var copy = vault[0].data!;
        StartAnew();
        // The oldest copy left is from 4.0, whose level was 4 * 10.
        Assert.Equal(40, Open(() => Preferences.Set("data_0", copy)).level);
    }

    void OpenVersion(int version)
    {
        var player = Open(() =>
        {
            App.Version = $"{version}.0";
            new SceneObject("vault").Add<SaveVault>();
        });
        player.level = version * 10;
        player.Save(forced: false);
    }

    static void Keep<T>(string key, T value, out List<string> restored)
    {
        // A lambda cannot capture an out parameter, so the list goes through a local.
        var told = restored = [];
        PlayerData.SerializationSubscribe<T>(key, _ => value, (_, saved) => told.Add(saved is JsonNode node ? node.ToJsonString() : $"{saved}"), false);
    }
}
