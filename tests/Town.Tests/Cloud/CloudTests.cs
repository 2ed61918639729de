namespace Tervik.Town.Tests.Cloud;

public sealed class CloudTests : IDisposable
{
    readonly ProfileServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_town_follows_its_player_to_another_device()
    {
        using (var old = new CloudRun(server))
        {
            Player.Current.level = 6;
            old.LogIn();
            CloudRun.WaitFor(() => !ProfileUploader.IsHeld("me"));
            old.Rest();
            CloudRun.WaitFor(() => server["me"] != null);
        }
        using var other = new CloudRun(server);
        other.LogIn();
        other.Tap("Have a look");
        CloudRun.WaitFor(() => Player.Current.level == 6);
        Assert.Equal("ProfileLoadedPreview", Player.GetSaveBlockerList().Split('\n')[^1]);
        other.Rest();
        other.Tap("Keep this one");
        CloudRun.WaitFor(() => !ProfileUploader.IsHeld("me"));
        Assert.Equal("6", Player.param["lvl"]);
    }

    [Fact]
    public void Nothing_takes_the_place_of_a_town_online_before_the_player_was_asked()
    {
        server["me"] = [1, 2, 3];
        using var device = new CloudRun(server);
        server.Trouble = context =>
        {
            context.Abort();
            return Task.FromResult(true);
        };
        device.LogIn();
        device.Rest();
        device.Wait(30);
        server.Trouble = null;
        device.Rest();
        device.Again();
        CloudRun.WaitFor(() => !ProfileUploader.IsHeld("me"));
        Assert.Equal(["CLOUD me"], server.Requests);
        device.Rest();
        CloudRun.WaitFor(() => server["me"]!.Length > 3);
    }

    [Fact]
    public void Whoever_goes_back_to_his_own_town_finds_it_as_it_was()
    {
        using (var old = new CloudRun(server))
        {
            Player.Current.level = 6;
            old.LogIn();
            CloudRun.WaitFor(() => !ProfileUploader.IsHeld("me"));
            old.Rest();
            CloudRun.WaitFor(() => server["me"] != null);
        }
        var online = server["me"];
        using var other = new CloudRun(server);
        Player.Current.level = 3;
        PlayerItems.Current.AddItem(Item.CoinID, 77, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        other.LogIn();
        other.Tap("Have a look");
        CloudRun.WaitFor(() => Player.Current.level == 6);
        Players.LoadFriend("bot_friend", "Olga");
        Store.Complete(new(BankBundles.list![0].ShopTag));
        other.Rest();
        other.Tap("Look around");
        other.Wait(16);
        other.Tap("Back to mine");
        CloudRun.WaitFor(() => Player.Current.level == 3 && BankBundles.Buyed != "");
        Assert.Equal(477 + BankBundles.list[0].GetItems().Where(item => item.id == Item.CoinID).Sum(item => item.Count), PlayerItems.Current.ItemCount(Item.CoinID));
        Assert.Equal(online, server["me"]);
        Assert.Equal("me", Player.Current.UserId);
    }

    [Fact]
    public void A_friend_is_visited_over_the_network()
    {
        using (var hers = new CloudRun(server))
        {
            Player.Current.UserId = "anna";
            Player.Current.level = 9;
            hers.Rest();
            CloudRun.WaitFor(() => server["anna"] != null);
        }
        using var mine = new CloudRun(server);
        mine.LogIn();
        Player.Current.level = Player.FBLevel;
        UIFriendsInterface.Show();
        mine.Tap("Anna");
        CloudRun.WaitFor(() => !Player.Active.IsCurrent() && Player.Active.Loaded);
        Assert.Equal(("anna", 9), (Player.Active.UserId, Player.Active.level));
        Assert.Equal("me", Player.Current.UserId);
        mine.Wait(1);
        mine.Rest();
        mine.Tap("Shop");
        CloudRun.WaitFor(() => Player.Active.IsCurrent());
    }
}
