/*
 * Tests how towns travel between devices, accounts and the profile server. A test usually puts a
 * town online, logs a CloudRun in, answers the question about the town online and then compares
 * the device with the server. Until that question is answered, ProfileUploader.IsHeld keeps the
 * account's town online from being replaced. The server outlives the devices of a test, but the
 * game's state is static, so one device has to be disposed before the next begins. Trouble lets a
 * test answer in the server's place, and HoldBack delays one kind of answer until SetResult.
 */
namespace Tervik.Town.Tests.Cloud;

public sealed class CloudTests : IDisposable
{
    /// <summary>A device that keeps nothing itself.</summary>
    const string Keeper = """{ "addTo": "player", "components": [{ "type": "Player", "profileLoaderDefault": "PlayerProfileServer" }] }""";

    /// <summary>
    /// xUnit creates the class anew for each test, so no town is online when a test begins.
    /// </summary>
    readonly ProfileServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_town_follows_its_player_to_another_device()
    {
        using (var old = new CloudRun(server))
        {
            Player.Current.level = 6;
            old.LogIn();
            // Logging in first asks whether the account has a town online. The upload during Rest
            // can only happen once that has been settled and the hold is lifted.
            CloudRun.WaitFor(() => !ProfileUploader.IsHeld("me"));
            old.Rest();
            CloudRun.WaitFor(() => server["me"] != null);
        }
        using var other = new CloudRun(server);
        other.LogIn();
        other.Tap("Have a look");
        CloudRun.WaitFor(() => Player.Current.level == 6);
        // While a town is only being looked at, saving is blocked under this name. Keeping the
        // town ends that, and its level then shows up in the saved data.
        Assert.Equal("ProfileLoadedPreview", Player.GetSaveBlockerList().Split('\n')[^1]);
        other.Rest();
        other.Tap("Keep this one");
        CloudRun.WaitFor(() => !ProfileUploader.IsHeld("me"));
        Assert.Equal("6", Player.param["lvl"]);
    }

    /// <summary>What the server answers to whether it has a town; 0 for nothing at all.</summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(500, "")]
    [InlineData(503, "Back in an hour")]
    [InlineData(404, "")]
    [InlineData(200, "")]
    [InlineData(200, "<html>Welcome to this hotel</html>")]
    public void Nothing_takes_the_place_of_a_town_online_before_the_player_was_asked(int status, string page)
    {
        using var device = new CloudRun(server);
        PutOnline(OwnTown(30));
        var online = server["me"];
        // Returning true means that the request has been dealt with here; with false the server
        // would go on to answer it itself.
        server.Trouble = async context =>
        {
            context.Response.StatusCode = status;
            if (status == 0)
                context.Abort();
            else if (page != "")
                await context.Response.Body.WriteAsync(System.Text.Encoding.UTF8.GetBytes(page));
            return true;
        };
        device.LogIn();
        device.Rest();
        // Leaves time for an upload that might still be on its way before the server recovers.
        device.Wait(30);
        server.Trouble = null;
        device.Rest();
        // Even with the server well again, the town online must stay, because the player still
        // hasn't been asked. Only the restart below brings the question, and its Cancel lets the
        // device's own town go up.
        Assert.Equal(online, server["me"]);
        device.Again();
        device.Tap("Cancel");
        CloudRun.WaitFor(() => !ProfileUploader.IsHeld("me"));
        device.Rest();
        CloudRun.WaitFor(() => !online!.SequenceEqual(server["me"]!));
    }

    [Fact]
    public void A_server_that_has_no_page_for_an_account_without_a_town_gets_that_town()
    {
        using var device = new CloudRun(server);
        server.Trouble = async context =>
        {
            // Only the question with mode CLOUD gets the 404, and everything else reaches the
            // server. The content type is checked first because ReadFormAsync throws on a request
            // without a form.
            if (!context.Request.HasFormContentType || (await context.Request.ReadFormAsync())["mode"] != "CLOUD")
                return false;
            context.Response.StatusCode = 404;
            return true;
        };
        device.LogIn();
        CloudRun.WaitFor(() => !ProfileUploader.IsHeld("me"));
        device.Rest();
        CloudRun.WaitFor(() => LevelOnline() == "1");
    }

    [Fact]
    public void Whoever_closes_the_offer_of_his_town_online_without_an_answer_keeps_both()
    {
        using var device = LogInTo(30);
        CloseOffer(device);
        device.Rest();
        // Closing the question is no answer: the hold stays, Rest uploads nothing, and the next
        // start asks again.
        Assert.True(ProfileUploader.IsHeld("me"));
        device.Again();
        device.Tap("Have a look");
        CloudRun.WaitFor(() => Player.Current is { level: 30, Loaded: true });
    }

    [Fact]
    public void Whoever_puts_his_town_online_by_hand_is_asked_too_before_it_takes_the_place_of_another()
    {
        using var device = LogInTo(30);
        CloseOffer(device);
        device.Tap("Settings");
        device.Tap("Save");
        // Saving by hand doesn't get round the hold either. It leads back to the question.
        device.Tap("Have a look");
        CloudRun.WaitFor(() => Player.Current is { level: 30, Loaded: true });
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
        // Makes the two towns differ: level 3 with 77 coins more here, level 6 online.
        Player.Current.level = 3;
        PlayerItems.Current.AddItem(Item.CoinID, 77, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        other.LogIn();
        other.Tap("Have a look");
        CloudRun.WaitFor(() => Player.Current.level == 6);
        Players.LoadFriend("bot_friend", "Olga");
        // A purchase that completes while another town is being looked at. The wait below ends
        // only when the player's own level is back and the purchase is recorded there.
        Store.Complete(new(BankBundles.list![0].ShopTag));
        other.Rest();
        other.Tap("Look around");
        other.Wait(16);
        other.Tap("Back to mine");
        CloudRun.WaitFor(() => Player.Current.level == 3 && BankBundles.Buyed != "");
        // The town begins with 400 coins, so 400 + 77 shows that nothing of the other town was
        // mixed in.
        Assert.Equal((477, 100), (PlayerItems.Current.ItemCount(Item.CoinID), PlayerItems.Current.ItemCount(Item.GemID)));
        Assert.Equal(online, server["me"]);
        Assert.Equal("me", Player.Current.UserId);
    }

    [Fact]
    public void Whoever_goes_back_to_his_own_town_leaves_the_windows_of_the_other_behind()
    {
        using var device = LogInTo(6);
        device.Tap("Have a look");
        CloudRun.WaitFor(() => Player.Current is { level: 6, Loaded: true });
        device.Wait(2);
        // This window belongs to a building of the town being looked at, which is gone after the
        // return, so the window must not stay open.
        Assert.True(EntityGUIManager.OpenEntityInterface(PlayerEntities.Current.GetEntity("coop")!));
        device.Tap("Back to mine");
        CloudRun.WaitFor(() => Player.Current is { level: 1, Loaded: true });
        Assert.Empty(WindowBase.Opened);
    }

    [Fact]
    public void A_late_answer_decides_nothing_for_whoever_looks_at_his_town_online()
    {
        using var device = LogInTo(6);
        CloudRun.WaitFor(() => UIProbe.Find("Have a look") != null);
        // Held back only after the offer is in sight, since the login's own question would
        // otherwise wait as well.
        var answer = server.HoldBack("CLOUD");
        var (loader, isAnswered) = (ProfileLoader.Instance!, false);
        loader.CheckUploadedProfile(info =>
        {
            loader.CheckProfileTime(info);
            isAnswered = true;
        });
        device.Tap("Have a look");
        CloudRun.WaitFor(() => UIProbe.Find("Back to mine") != null);
        answer.SetResult();
        CloudRun.WaitFor(() => isAnswered);
        // The answer arrives in the middle of the preview. It must not lift the hold, because the
        // player has chosen neither town yet.
        Assert.True(ProfileUploader.IsHeld("me"));
        device.Tap("Back to mine");
        CloudRun.WaitFor(() => Player.Current is { level: 1, Loaded: true });
    }

    [Fact]
    public void Nobody_is_offered_the_town_that_he_has_just_uploaded()
    {
        using var device = new CloudRun(server);
        device.LogIn();
        CloudRun.WaitFor(() => !ProfileUploader.IsHeld("me"));
        device.Rest();
        // The server has the town a little before the game knows that.
        CloudRun.WaitFor(() => ProfileUploader.IsOwn("me", Time.LocalNow));
        SocialManager.SocialLogout();
        device.LogIn();
        // Nobody taps anything here. If the town were offered, the hold would stay and WaitFor
        // would give up.
        CloudRun.WaitFor(() => !ProfileUploader.IsHeld("me"));
    }

    [Fact]
    public void A_town_online_is_offered_to_a_guest_when_he_is_home_again()
    {
        using var device = LogInTo(6);
        Players.LoadFriend("bot_friend", "Olga");
        // Waits until the server was asked and the visit has begun, so that the answer falls into
        // the visit. Three seconds later there must still be no question; it comes after the
        // return.
        CloudRun.WaitFor(() => server.Requests.Contains("CLOUD me") && Player.Active is { Loaded: true, UserId: "bot_friend" });
        device.Wait(3);
        Assert.DoesNotContain("Have a look", UIProbe.Texts());
        Players.ReturnHome(check: true);
        device.Tap("Have a look");
        CloudRun.WaitFor(() => Player.Current is { level: 6, Loaded: true });
    }

    [Fact]
    public void Another_account_during_a_preview_keeps_its_own_town()
    {
        using var device = LogInTo(6);
        device.Tap("Have a look");
        CloudRun.WaitFor(() => Player.Current.level == 6);
        // The account changes while the town of "me" is on trial. Keeping that town must not
        // settle the question for Anna, so the server still has to be asked about hers.
        ChangeTo("anna");
        Assert.True(ProfileUploader.IsHeld("anna"));
        device.Tap("Keep this one");
        CloudRun.WaitFor(() => server.Requests.Contains("CLOUD anna"));
        Assert.Equal("anna", Player.Current.UserId);
    }

    /// <summary>The player has level 30 and Anna level 5. Where each save goes online, turning her town down puts this device's in its place.</summary>
    [Theory]
    [InlineData("[]", "Keep this one", "5")]
    [InlineData("[]", "Back to mine", "5")]
    [InlineData("[]", "Cancel", "5")]
    [InlineData("[]", null, "5")]
    [InlineData(Keeper, "Keep this one", "5")]
    [InlineData(Keeper, "Back to mine", "30")]
    [InlineData(Keeper, "Cancel", "30")]
    [InlineData(Keeper, null, "5")]
    public void Whoever_logs_in_again_after_another_account_still_has_his_town(string loader, string? answer, string hers)
    {
        using var device = ShareWithAnna(loader);
        Upload();
        ChangeTo("anna");
        // These two answers belong to the preview, so the town has to be opened first. Cancel
        // answers the offer itself, and null closes it without an answer.
        if (answer is "Keep this one" or "Back to mine")
            device.Tap("Have a look");
        if (answer == null)
            CloseOffer(device);
        else
            device.Tap(answer);
        CloudRun.WaitFor(() => ProfileUploader.IsHeld("anna") == (answer == null));
        SaveAndWait();
        // Without Keeper a save stays on the device, so Anna's level 5 remains online whatever the
        // answer. With Keeper, turning her town down saves the level 30 town under her account,
        // and only keeping hers or leaving the question open preserves the 5.
        Assert.Equal(("30", hers), (LevelOnline(), LevelOnline("anna")));

        ChangeTo("me");
        // Either outcome is right here: the device may still have the player's own town, or it has
        // to offer the one online.
        CloudRun.WaitFor(() => !ProfileUploader.IsHeld("me") || UIProbe.Find("Have a look") != null);
        if (ProfileUploader.IsHeld("me"))
        {
            device.Tap("Have a look");
            device.Tap("Keep this one");
        }
        CloudRun.WaitFor(() => !ProfileUploader.IsHeld("me"));
        Upload();
        // Level 30 must be back on the device and online, and the second upload must not have
        // changed what Anna has.
        Assert.Equal((30, "30", hers), (Player.Current.level, LevelOnline(), LevelOnline("anna")));
    }

    [Fact]
    public void A_town_that_arrives_online_after_it_has_left_the_device_is_offered_too()
    {
        using var device = ShareWithAnna("[]");
        // The upload of the level 30 town hangs while the player changes to Anna and keeps her
        // level 5. By the time it arrives, the device no longer has that town, so the copy online
        // has to be offered on the way back.
        var arrival = server.HoldBack("SAVE");
        var uploading = ProfileUploader.UploadProfile();
        ChangeTo("anna");
        device.Tap("Have a look");
        device.Tap("Keep this one");
        arrival.SetResult();
        CloudRun.WaitFor(() => uploading.IsCompleted);
        ChangeTo("me");
        device.Tap("Have a look");
        CloudRun.WaitFor(() => Player.Current is { level: 30, Loaded: true });
    }

    [Fact]
    public void Only_one_town_is_tried_out_at_a_time_and_nothing_writes_it_over_the_own_one()
    {
        using var device = new CloudRun(server);
        Player.Current.level = 3;
        Player.Current.Save(forced: true);
        var transfer = Scenes.Find<ProfileTransfer>()!;
        transfer.DoLoad(Pack(7), _ => { });
        CloudRun.WaitFor(() => Player.Current is { level: 7, Loaded: true });
        // The second transfer comes while the first is on trial and must be ignored, so the level
        // stays 7 and not 8.
        transfer.DoLoad(Pack(8), _ => { });
        device.Wait(1);
        Assert.Equal(7, Player.Current.level);
        // Even a forced save must not write the town on trial over the player's own.
        Player.Current.Save(forced: true);
        device.Tap("Back to mine");
        CloudRun.WaitFor(() => Player.Current is { level: 3, Loaded: true });
        device.Wait(1);
        Assert.Equal("", Player.GetSaveBlockerList());
        // Pack adds the key "other" to its town, so finding it here would mean that parts of that
        // town had stayed behind.
        Assert.DoesNotContain("other", Player.param.Keys);
        // Starting again reads what was really stored, not just what was in memory.
        device.Again();
        Assert.Equal(3, Player.Current.level);
    }

    [Fact]
    public void The_question_about_a_town_from_another_build_waits_for_a_free_screen()
    {
        using var device = new CloudRun(server);
        Player.Current.Save(forced: true);
        Scenes.Find<ProfileTransfer>()!.DoLoad(Pack(7), _ => { });
        CloudRun.WaitFor(() => Player.Current is { level: 7, Loaded: true });
        // Two rounds, because "Look around" only puts the question off. It has to return, and each
        // time it must wait until the settings are closed.
        for (var times = 0; times < 2; times++)
        {
            device.Wait(2);
            device.Tap("Settings");
            device.Wait(15);
            Assert.DoesNotContain("Look around", UIProbe.Texts());
            HeadlessRun.Press(Key.Escape);
            device.Wait(1);
            device.Tap("Look around");
        }
    }

    [Fact]
    public void Whoever_waits_for_a_town_from_another_build_is_told_when_it_can_not_be_shown()
    {
        using var device = new CloudRun(server);
        var told = new List<bool>();
        // Three bytes that are no town. The list shows that the callback is called exactly once,
        // and with false.
        Scenes.Find<ProfileTransfer>()!.DoLoad(PlayerProfileLocal.Encode([1, 2, 3]), told.Add);
        CloudRun.WaitFor(() => UIProbe.Texts().Contains("transfer_failed".Localize()));
        Assert.Equal([false], told);
    }

    [Fact]
    public void A_town_online_that_can_not_be_shown_is_left_alone()
    {
        using var device = LogInTo(30);
        // Replaces the file with a single byte that can't be unpacked. Opening it ends in a
        // message, and the hold stays because nothing was decided.
        server["me"] = [(byte)'+'];
        device.Wait(0.6);
        device.Tap("Have a look");
        device.Tap("OK");
        Assert.True(ProfileUploader.IsHeld("me"));
    }

    [Theory]
    [InlineData("4102444800:4102441200:7:more", 7)]
    [InlineData("4102444800:4102441200", null)]
    [InlineData("4102444800:soon:7", null)]
    public void What_the_server_tells_of_a_town_is_understood_in_any_year(string answer, int? level)
    {
        using var device = new CloudRun(server);
        // The answer gives the server's time, the time of the save and the level, separated by
        // colons; further parts are ignored. Both times are larger than a 32-bit int can hold
        // (2,147,483,647).
        server.Trouble = async context =>
        {
            await context.Response.Body.WriteAsync(System.Text.Encoding.UTF8.GetBytes(answer));
            return true;
        };
        (bool IsThere, ProfileLoader.CloudInfo? Info) told = default;
        // The flag tells an answer that was not understood, which also gives null, from one that
        // hasn't come yet.
        ProfileLoader.Instance!.CheckUploadedProfile(info => told = (true, info));
        CloudRun.WaitFor(() => told.IsThere);
        Assert.Equal(level, told.Info?.Level);
        // 4102444800 - 4102441200 is 3600, so the save counts as an hour old by the device's
        // clock, whatever the server's clock says. The 60 seconds allow for the time the test
        // takes.
        if (told.Info != null)
            Assert.Equal(3600, (Time.LocalNow - told.Info.SaveTime).TotalSeconds, 60.0);
    }

    [Theory]
    [InlineData("https://example.org/game", true)]
    [InlineData("http://example.org/game", true)]
    [InlineData("file:///usr/bin/xcalc", false)]
    [InlineData("/usr/bin/xcalc", false)]
    [InlineData("calc.exe", false)]
    [InlineData("calculator://run", false)]
    [InlineData(null, false)]
    public void A_server_leads_to_pages_only(string? link, bool isOpened)
    {
        using var run = new HeadlessRun();
        var opened = new List<string>();
        App.LinkRequested += opened.Add;
        NativeTools.OpenPage(link);
        // Only http and https addresses are passed on. Paths, programs, other schemes and null ask
        // for nothing to be opened.
        Assert.Equal(isOpened ? [link!] : [], opened);
    }

    [Fact]
    public void A_friend_is_visited_over_the_network()
    {
        using (var hers = new CloudRun(server))
        {
            // This device becomes Anna's without a login, and Rest then sends her level 9 town to
            // the server.
            Player.Current.UserId = "anna";
            Player.Current.level = 9;
            hers.Rest();
            CloudRun.WaitFor(() => server["anna"] != null);
        }
        using var mine = new CloudRun(server);
        mine.LogIn();
        // Raises the player to the level from which friends can be visited.
        Player.Current.level = Player.FBLevel;
        UIFriendsInterface.Show();
        // A second click as fast as that of a double click counts for nothing.
        mine.Wait(0.6);
        mine.Tap("Anna");
        CloudRun.WaitFor(() => !Player.Active.IsCurrent() && Player.Active.Loaded);
        // During a visit Active is the friend and Current is still the player, so the two must not
        // be mixed up.
        Assert.Equal(("anna", 9), (Player.Active.UserId, Player.Active.level));
        Assert.Equal("me", Player.Current.UserId);
        mine.Wait(1);
        mine.Rest();
        // The shop belongs to the player's own town, so opening it leads home.
        mine.Tap("Shop");
        CloudRun.WaitFor(() => Player.Active.IsCurrent());
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void What_the_player_does_while_another_town_is_on_its_way_is_done_for_good(bool isFriend, bool isTaught)
    {
        using var device = new CloudRun(server);
        PutOnline(OwnTown(6));
        server["anna"] = ServerDataTransfer.PackProfile(OwnTown(6), "anna");
        // From here on the other town can't arrive, so everything up to SetResult happens while it
        // is on its way.
        var answer = server.HoldBack("FILE");
        if (isFriend)
            Players.LoadFriend("anna", "Anna");
        else
        {
            device.LogIn();
            device.Tap("Have a look");
        }
        var town = PlayerEntities.Current;
        var (field, coins) = (town.GetEntity<EntityFarm>()!, PlayerItems.Current.ItemCount(Item.CoinID));
        Assert.True(field.TryCollect(null));
        PlayerItems.Current.RemoveItem(Item.CoinID, 10, null, DisplayType.Hidden);
        EntityBase.Create(EntityDatabase.Instance["garden-bench"]!, GameCamera.PointCamera(), controller: town);
        // Counted after the harvest and compared after the return, so a harvest that was lost or
        // made twice would show.
        var wheat = PlayerItems.Current.ItemCount("wheat");
        if (isTaught)
            CloudRun.Teach();
        device.Wait(1);
        answer.SetResult();
        CloudRun.WaitFor(() => Player.Active is { level: 6, Loaded: true } && !PlayerEntities.IsArriving);
        if (isFriend)
            Players.ReturnHome(check: true);
        else
            device.Tap("Back to mine");
        CloudRun.WaitFor(() => Player.Active is { level: 1, Loaded: true } && !PlayerEntities.IsArriving);
        Assert.Equal((coins - 10, wheat), (PlayerItems.Current.ItemCount(Item.CoinID), PlayerItems.Current.ItemCount("wheat")));
        // Asks the same object as before the trip: the bench must stand there and the field must
        // still be harvested.
        Assert.NotNull(town.GetEntity("garden-bench"));
        Assert.False(town.GetEntity<EntityFarm>()!.IsReady());
    }

    [Fact]
    public void A_friend_whose_turn_has_not_come_is_not_forgotten()
    {
        using var device = new CloudRun(server);
        device.LogIn();
        // With FILE held back, boris has to wait behind anna. Reading the list of friends again in
        // the meantime must not drop him from the queue.
        var answer = server.HoldBack("FILE");
        (server["anna"], server["boris"]) = ([1], [1]);
        foreach (var name in new[] { "anna", "boris" })
            SocialManager.DownLoadProfile(SocialManager.Friends.Single(friend => friend.Id == name));
        Player.Current.level = Player.FBLevel;
        UIFriendsInterface.Show();
        SocialManager.GetFriends();
        CloudRun.WaitFor(() => server.Requests.Contains("PROFILE boris"));
        device.Wait(1);
        answer.SetResult();
        CloudRun.WaitFor(() => server.Requests.Contains("FILE boris"));
    }

    [Fact]
    public void A_town_moves_to_the_next_build_and_leaves_the_shared_folder_only_when_it_is_saved_there()
    {
        // This page tells the old build where its player should go: the name of the next build and
        // the address to open.
        server.Pages["/content/ANDROID/com.tervik.town/transfer.json"] = """{ "to": "com.tervik.town", "store": "https://example.org/next" }"""u8.ToArray();
        var shared = Directory.CreateTempSubdirectory("shared-").FullName;
        var file = Path.Combine(shared, "com.tervik.town_transfer.temp");
        using (var old = new CloudRun(server, shared))
        {
            var opened = "";
            App.LinkRequested += link => opened = link;
            Player.Current.level = 7;
            old.Tap("Take me there");
            CloudRun.WaitFor(() => opened != "");
            Assert.Equal("https://example.org/next", opened);
        }
        using (var next = new CloudRun(server, shared))
        {
            next.Tap("Have a look");
            CloudRun.WaitFor(() => Player.Current.level == 7);
            next.Wait(5);
            // Blocks saving, so the town is kept but not stored yet. The file in the shared folder
            // must stay until then, or closing the game now would lose the town.
            Player.CanSave += Lesson;
            next.Tap("Keep this one");
            next.Wait(5);
            Assert.True(File.Exists(file));
            Player.CanSave -= Lesson;
            // With the block gone the town gets stored, and only then may the file disappear.
            Player.Current.Save(forced: false);
            CloudRun.WaitFor(() => !File.Exists(file));
            next.Again();
            Assert.Equal(7, Player.Current.level);
        }
        Directory.Delete(shared, recursive: true);

        // A named function rather than a lambda, so that -= takes away the same handler that +=
        // added.
        static string Lesson(ref bool canSave)
        {
            canSave = false;
            return "lesson";
        }
    }

    /// <summary>
    /// Each answer is something other than Anna's town: empty, no archive, packed for boris, cut
    /// off by 200 bytes, or far too big. The "bomb" is small on the way but unpacks to 80 &lt;&lt;
    /// 20 = 83,886,080 characters, while "too much" is 20,971,520 bytes as it is sent.
    /// </summary>
    public static TheoryData<string, byte[]> Troubles => new()
    {
        { "nothing", [] },
        { "a page", "<html>Welcome to this hotel</html>"u8.ToArray() },
        { "not now", "+"u8.ToArray() },
        { "nobody", "-"u8.ToArray() },
        { "another player's town", ServerDataTransfer.PackProfile(new Dictionary<string, string> { ["lvl"] = "3" }, "boris") },
        { "half a town", ServerDataTransfer.PackProfile(new Dictionary<string, string> { ["lvl"] = "3", ["en"] = new('x', 5000) }, "anna")[..^200] },
        { "a bomb", ServerDataTransfer.PackProfile(new Dictionary<string, string> { ["lvl"] = "3", ["en"] = new('x', 80 << 20) }, "anna") },
        { "two million things", ServerDataTransfer.PackProfile(new Dictionary<string, string> { ["lvl"] = "3", ["en"] = $$"""{"list":[{{string.Join(',', Enumerable.Repeat("{}", 2_000_000))}}]}""" }, "anna") },
        { "too much", new byte[20 << 20] },
    };

    /// <summary>
    /// Without enumeration at discovery, these large answers are built when the test runs and not
    /// already when the tests are listed.
    /// </summary>
    [Theory, MemberData(nameof(Troubles), DisableDiscoveryEnumeration = true)]
    public void Whatever_comes_instead_of_a_friend_s_town_the_player_stays_at_home_and_is_told(string trouble, byte[] answer)
    {
        // The text only names the case in the results.
        Assert.NotEmpty(trouble);
        using var mine = new CloudRun(server);
        server["anna"] = answer;
        var town = PlayerEntities.Current.GetEntities();
        Players.LoadFriend("anna", "Anna");
        CloudRun.WaitFor(() => UIProbe.Texts().Contains("Your friend's town can't be found yet."));
        mine.Tap("OK");
        // No half-begun visit may remain, and the next one, to Olga, has to work.
        Assert.Same(Player.Current, Players.ActiveOrLoading);
        Assert.Equal(town, PlayerEntities.Current.GetEntities());
        Players.LoadFriend("bot_friend", "Olga");
        CloudRun.WaitFor(() => Player.Active is { Loaded: true, UserId: "bot_friend" });
    }

    [Fact]
    public void A_forged_town_with_thousands_of_things_in_one_place_is_shown_as_far_as_a_town_can_go()
    {
        using var mine = new CloudRun(server);
        var tree = EntityDatabase.Instance["spruce"]!;
        // Gives 8000 trees with the ids 20, 22 and so on up to 16018, and no position, so they all
        // share one place.
        var things = Enumerable.Range(10, 8000).Select(id => $$"""{"eId":{{2 * id}},"sId":{{tree.ID}}}""");
        server["anna"] = ServerDataTransfer.PackProfile(new Dictionary<string, string>(OwnTown(3)) { ["en"] = $$"""{"v":3,"list":[{{string.Join(',', things)}}]}""" }, "anna");
        Players.LoadFriend("anna", "Anna");
        CloudRun.WaitFor(() => Player.Active is { Loaded: true, UserId: "anna" } && !PlayerEntities.IsArriving);
        mine.Wait(1);
        // Trees that a town has by itself are left out of the count. Of the forged ones 5000
        // appear, and the rest aren't put into storage either.
        Assert.Equal((5000, 0), (PlayerEntities.Active.GetEntities(tree).Count(thing => !thing.IsDefault), PlayerEntities.Active.StorageCount()));
    }

    [Fact]
    public void A_town_with_something_on_every_cell_fits_in_ten_times()
    {
        using var device = new CloudRun(server);
        var (town, bench, size) = (PlayerEntities.Current, EntityDatabase.Instance["garden-bench"]!, Map.Instance.Size);
        // Walks the map row by row and aims at the middle of each cell. On a map of 40 by 40, cell
        // 0 would be at (-19.5, -19.5).
        for (var cell = 0; cell < size.X * size.Y; cell++)
            EntityBase.Create(bench, new(cell % size.X - size.X / 2 + 0.5f, 0, cell / size.X - size.Y / 2 + 0.5f), controller: town);
        Player.Current.Save(forced: true);
        // Repeats each saved part under ten keys, such as lvl0 to lvl9. LoadWhole refuses what is
        // too big, and this shows that its limit leaves room for ten times a full town.
        var packed = ServerDataTransfer.PackProfile(Enumerable.Range(0, 10).SelectMany(copy => Player.param.Select(part => (Key: $"{part.Key}{copy}", part.Value))).ToDictionary(), "me");
        Assert.NotNull(ZipFile.LoadWhole(packed, PlayerProfile.GetPassword("me")));
    }

    [Fact]
    public void Of_a_friend_s_town_only_that_it_is_there_is_remembered()
    {
        using var device = new CloudRun(server);
        device.LogIn();
        server["anna"] = ServerDataTransfer.PackProfile(OwnTown(9), "anna");
        var anna = SocialManager.Friends.Single(friend => friend.Id == "anna");
        SocialManager.DownLoadProfile(anna);
        CloudRun.WaitFor(() => anna.Status == FriendStatus.Available);
        Assert.Equal(9, anna.Level);
        // The level is known from the download, but the device stores just this mark and not the
        // town.
        Assert.Equal("1", Preferences.GetText("anna"));
        // As earlier versions kept it.
        PlayerProfileLocal.SaveToPrefs(OwnTown(9), PlayerProfile.GetPassword("anna"), "anna");
        device.Again();
        anna = SocialManager.Friends.Single(friend => friend.Id == "anna");
        // After a restart the full town stored above has shrunk to the mark, and the friend still
        // counts as available.
        Assert.Equal((FriendStatus.Available, "1"), (anna.Status, Preferences.GetText("anna")));
    }

    [Fact]
    public void A_town_that_is_kept_only_online_is_waited_for()
    {
        using var device = new CloudRun(server, additions: Keeper);
        var id = Player.Current.UserId;
        PlayerItems.Current.AddItem(Item.CoinID, 77, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Player.Current.Save(forced: true);
        CloudRun.WaitFor(() => server[id] != null);
        var failures = 0;
        server.Trouble = context =>
        {
            // The first request gets a 500 and counts as dealt with. From the second on, failures
            // is above 1 and the server answers itself, so the town loads only if the game asks
            // again.
            context.Response.StatusCode = failures++ == 0 ? 500 : 200;
            return Task.FromResult(failures == 1);
        };
        device.Again();
        CloudRun.WaitFor(() => Player.Current.Loaded);
        Assert.Equal((true, 477), (failures > 1, PlayerItems.Current.ItemCount(Item.CoinID)));
    }

    [Theory]
    [InlineData(0, 477)]
    [InlineData(1000, 400)]
    public void What_was_saved_while_the_server_was_away_reaches_it_later_unless_another_device_went_on(int playedElsewhere, double coins)
    {
        using var device = new CloudRun(server, additions: Keeper);
        var id = Player.Current.UserId;
        Player.Current.Save(forced: true);
        CloudRun.WaitFor(() => server[id] != null);
        // Copied before the coins are added, so this version has 400. Its time decides: with 0
        // seconds more the unsent save wins with 477, with 1000 more the other device's town does.
        var elsewhere = new Dictionary<string, string>(Player.param);
        elsewhere["time"] = $"{int.Parse(elsewhere["time"]) + playedElsewhere}";
        // Sets the status and, since 500 is above 0, also says that the request has been dealt
        // with.
        server.Trouble = context => Task.FromResult((context.Response.StatusCode = 500) > 0);
        PlayerItems.Current.AddItem(Item.CoinID, 77, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        App.Close();
        server.Trouble = null;
        server[id] = ServerDataTransfer.PackProfile(elsewhere, id);
        device.Again();
        CloudRun.WaitFor(() => Player.Current.Loaded);
        Assert.Equal(coins, PlayerItems.Current.ItemCount(Item.CoinID));
        // The device and the server must agree in the end, so the winning number of coins is
        // looked for in the items online as well.
        CloudRun.WaitFor(() => ZipFile.LoadWhole(server[id]!, PlayerProfile.GetPassword(id))!["it"].Contains($"\"c\":{coins}}}"));
    }

    [Fact]
    public void A_town_that_is_kept_only_online_stays_with_its_account_when_the_game_is_opened_again()
    {
        using var device = new CloudRun(server, additions: Keeper);
        Player.Current.Save(forced: true);
        device.LogIn();
        CloudRun.WaitFor(() => !ProfileUploader.IsHeld("me"));
        Player.Current.level = 5;
        device.Rest();
        CloudRun.WaitFor(() => LevelOnline() == "5");
        device.Again();
        CloudRun.WaitFor(() => Player.Current.Loaded);
        Assert.Equal(5, Player.Current.level);
        // A further save after the restart must still go to the same account and must not replace
        // the level 5 with a fresh town.
        device.Rest();
        device.Wait(1);
        Assert.Equal("5", LevelOnline());
    }

    [Fact]
    public void A_town_that_is_kept_only_online_takes_the_place_of_no_other_before_the_player_was_asked()
    {
        using var device = new CloudRun(server, additions: Keeper);
        PutOnline(OwnTown(30));
        device.LogIn();
        // Forgets the requests so far, so that a SAVE found below was sent after the login.
        server.Requests.Clear();
        device.Rest();
        CloudRun.WaitFor(() => server.Requests.Any(request => request.StartsWith("SAVE")));
        // Something was saved, but not under "me": until the player answers, the device's town
        // goes online under another id.
        Assert.DoesNotContain("SAVE me", server.Requests);
        device.Tap("Have a look");
        CloudRun.WaitFor(() => Player.Current is { level: 30, Loaded: true });
        device.Tap("Back to mine");
        CloudRun.WaitFor(() => Player.Current is { level: 1, Loaded: true });
    }

    [Fact]
    public void What_a_guest_gains_while_his_own_town_is_on_its_way_is_his()
    {
        using var device = new CloudRun(server, additions: Keeper);
        Players.LoadFriend("bot_friend", "Olga");
        CloudRun.WaitFor(() => Player.Active is { Loaded: true, UserId: "bot_friend" } && !PlayerEntities.IsArriving);
        // In this setup the own town comes from the server too, so holding back FILE keeps the way
        // home open.
        var answer = server.HoldBack("FILE");
        Players.ReturnHome(check: true);
        device.Wait(1);
        PlayerItems.Current.AddItem(Item.CoinID, 77, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        answer.SetResult();
        CloudRun.WaitFor(() => Player.Active.IsCurrent() && Player.Active.Loaded);
        // 400 + 77: the town that arrives afterwards must not undo what was gained in between.
        Assert.Equal(477, PlayerItems.Current.ItemCount(Item.CoinID));
    }

    /// <summary>A device whose player logs in while a town of his is online.</summary>
    CloudRun LogInTo(int level)
    {
        var device = new CloudRun(server);
        // Has to come before the login, which asks the server just once whether there is a town.
        PutOnline(OwnTown(level));
        device.LogIn();
        return device;
    }

    /// <summary>A device whose player is logged in and has level 30, while Anna's town of level 5 is online.</summary>
    CloudRun ShareWithAnna(string loader)
    {
        var device = new CloudRun(server, additions: loader);
        // Brings Player.param up to date first, since OwnTown copies it for Anna.
        SaveAndWait();
        PutOnline(OwnTown(5), "anna");
        device.LogIn();
        // A second click as fast as that of a double click counts for nothing.
        device.Wait(0.6);
        CloudRun.WaitFor(() => !ProfileUploader.IsHeld("me"));
        // Raised only after the hold is lifted, so the login itself deals with a town that isn't
        // online yet.
        Player.Current.level = 30;
        SaveAndWait();
        return device;
    }

    static void ChangeTo(string account)
    {
        // Makes the game believe that the social network now reports this account, then has the
        // loader check the profile again.
        Player.GetSocialID = _ => account;
        ProfileLoader.Instance!.ReturnProfileInfo(true);
    }

    /// <summary>A town that is kept only online is saved when the server has it.</summary>
    static void SaveAndWait()
    {
        Player.Current.Save(forced: true);
        // The mark stands as long as a save hasn't reached the server. Without it the wait ends at
        // once.
        CloudRun.WaitFor(() => !Preferences.Has("cloud_unsent"));
    }

    static void Upload()
    {
        SaveAndWait();
        var uploading = ProfileUploader.UploadProfile();
        // Polls instead of blocking, because the game only goes on while WaitFor runs its frames.
        // That the task has ended doesn't prove a success, so the tests look at the server
        // afterwards.
        CloudRun.WaitFor(() => uploading.IsCompleted);
    }

    /// <summary>Leaves the question for another time.</summary>
    static void CloseOffer(CloudRun device)
    {
        // Escape before the offer is there would leave it unanswered and still to come.
        CloudRun.WaitFor(() => UIProbe.Find("Have a look") != null);
        HeadlessRun.Press(Key.Escape);
        device.Wait(1);
    }

    /// <summary>
    /// Null if the account has no town online or its town can't be unpacked. The password depends
    /// on the account, so a town packed for somebody else doesn't count.
    /// </summary>
    string? LevelOnline(string account = "me") => server[account] is { } town ? ZipFile.LoadWhole(town, PlayerProfile.GetPassword(account))?["lvl"] : null;

    /// <summary>As another device of the player would.</summary>
    static void PutOnline(Dictionary<string, string> town, string account = "me")
    {
        Player.Current.Save(forced: true);
        // Sends directly and not through ProfileUploader, so a hold on the account doesn't stop
        // it. The level goes along separately as well, and has to match the one in the town.
        var sending = ServerDataTransfer.ProfileSend(town, account, new() { [StoreParamName.userID] = account, [StoreParamName.Level] = town["lvl"] });
        CloudRun.WaitFor(() => sending.IsCompleted);
    }

    /// <summary>As another build would leave it.</summary>
    static string Pack(int level) => PlayerProfileLocal.Encode(SDK.Players.ZipFile.Save(new Dictionary<string, string>(OwnTown(level)) { ["other"] = "{}" }, PlayerProfile.GetPassword(Player.Sole)));

    /// <summary>
    /// Works on a copy, so Player.param keeps its own level.
    /// </summary>
    static Dictionary<string, string> OwnTown(int level) => new(Player.param) { ["lvl"] = $"{level}" };

    [Theory]
    [InlineData("http://towns.example/index.php", false)]
    [InlineData("https://towns.example/index.php", true)]
    [InlineData("http://127.0.0.1/index.php", true)]
    [InlineData("file:///etc/passwd", false)]
    public void Towns_travel_only_where_nobody_can_read_them(string url, bool isUsed)
    {
        using var run = new HeadlessRun();
        // The extra file comes after the shipped content and changes the address set there.
        Assets.Open(new([.. Scribbler.Shipped, ("server.json", System.Text.Encoding.UTF8.GetBytes($$"""[{ "addTo": "profile-server", "defaultProfileURL": "{{url}}" }]"""))]));
        // An https address is used, and plain http only on the device itself, at 127.0.0.1. Any
        // other address is dropped.
        Assert.Equal(isUsed ? url : "", ServerProfilesConfig.ProfileURL);
    }
}
