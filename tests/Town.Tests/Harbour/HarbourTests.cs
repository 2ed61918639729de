/*
 * Follows the harbour through its round: gifts are taken from a completed request, the next
 * requests are filled, the ship sails and later returns with new gifts. The constructor brings the
 * harbour to the point where the first gifts wait, so a test calls Collect before it works with
 * open requests. Play lets time pass in the running game, while Return reloads the town after a
 * time away. Several tests also edit the saved state to reach trip counts or damage that play
 * would not reach quickly.
 */
namespace Tervik.Town.Tests.Harbour;

public class HarbourTests : TownRun
{
    /// <summary>
    /// xUnit builds a new instance for each test case, so each one starts from this state. The
    /// order counts: the repair is started, gets 121 s to finish, and only then does the tap open
    /// the harbour and the ship get 15 s to come.
    /// </summary>
    public HarbourTests()
    {
        Enter();
        KeepQuiet();
        Player.Current.level = 10;
        Port.TryRepair(forced: true);
        Play(121);
        Tap();
        Play(15);
    }

    /// <summary>
    /// Looked up anew at each use, so it also gives the current harbour after Return has reloaded
    /// the town.
    /// </summary>
    static EntityPort Port => (EntityPort)PlayerEntities.Current.GetEntity("harbour")!;

    [Fact]
    public void The_ship_brings_gifts_takes_what_is_asked_for_and_comes_back_with_more()
    {
        // The first gifts are for the repair.
        Collect();
        Assert.Equal(3, Port.Requests.Length);
        Assert.DoesNotContain(Port.Requests, request => request.IsComplete);
        foreach (var (crate, request) in Crates.Zip(Port.Requests))
        {
            Give(request);
            Click(PixelOf(crate.Transform.Position + new Vector3(0, 0.4f, 0)));
            // Give tops the stock up to exactly the amount asked for, so a delivered crate leaves
            // zero.
            Assert.Equal(0, PlayerItems.Current.ItemCount(request.Item!.id));
            Play(0.2);
        }
        Assert.False(Port.Ship!.Available);
        // A first trip with no empty crate takes 60 s, of which only the last 0.2 s of play have
        // passed.
        Assert.InRange(Port.Trips.SecondsTillArrival, 59, 60);
        Assert.Equal(("port", "NOTIF_train"), (Port.PushMessage()![0].Key, Port.PushMessage()![0].MessageTag));
        var held = Held(Port.Requests[0].Rewards[0]);
        // A tap while the ship is away must not pay out the rewards of the filled requests.
        Tap();
        Assert.Equal(held, Held(Port.Requests[0].Rewards[0]));
        // Covers the 60 s trip and leaves 15 s for the ship to come in.
        Play(75);
        Collect();
        Assert.All(Port.Requests, request => Assert.False(request.IsComplete));
    }

    [Fact]
    public void A_harbour_without_its_ship_tells_when_it_comes_back_and_can_call_it()
    {
        Collect();
        Array.ForEach(Port.Requests, Port.Fill);
        // Half of the 60 s trip, which leaves the 30 s expected on the plate.
        Play(30);
        Tap();
        Assert.Contains("30 s", UIProbe.Texts(GUIManager.GetOpened<UIProgressInterface>()!.SceneObject));
        PlayerItems.Current.AddItem(new Item(Item.Gem, 50), null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Click(UIProbe.PixelOf(UISpeedUpButton.Current(isMain: true)!.SceneObject));
        Play(15);
        Collect();
        Assert.All(Port.Requests, request => Assert.False(request.IsComplete));
    }

    [Fact]
    public void The_ship_promises_nothing_of_what_monuments_save_the_railway()
    {
        // Six monuments are built, yet the plate must show the plain 30 s, no "-6%" and a white
        // label.
        for (var i = 0; i < 6; i++)
            EntityBase.Create(EntityDatabase.Instance["monument-wheel"], Vector3.Zero)!.OnBuild();
        Collect();
        Array.ForEach(Port.Requests, Port.Fill);
        Play(30);
        Tap();
        var plate = GUIManager.GetOpened<UIProgressInterface>()!.SceneObject;
        Assert.Contains("30 s", UIProbe.Texts(plate));
        Assert.DoesNotContain("-6%", UIProbe.Texts(plate));
        Assert.Equal(Color.White, plate.Find("Plate/Main/Bar/Label")!.Get<Text>()!.Color);
    }

    [Fact]
    public void A_full_crate_can_be_sent_alone_which_takes_longer()
    {
        Collect();
        // The range makes a new array, so the two open requests can still be checked after the
        // harbour has replaced its own.
        var (first, open) = (Port.Requests[0], Port.Requests[1..]);
        Port.Fill(first);
        Play(1);
        Click(PixelOf(Crates[0].Transform.Position + new Vector3(0, 0.4f, 0)));
        Play(1);
        Click("Cast off");
        // 60 s for the first trip and 300 s for each of the two empty crates make 660 s, which the
        // 680 s of play below cover.
        Assert.Equal(60 + 2 * 300, Port.Trips.SecondsTillArrival);
        Play(680);
        Collect();
        // Nobody waits for the others any more.
        Assert.All(open, request => Assert.DoesNotContain(request.BaseQuest, Tasks.Current.ActiveQuests));
        Assert.Equal(3, Tasks.Current.ActiveQuests.Count(order => order.Owner == Port.RequestGenerator));
    }

    [Fact]
    public void Gifts_are_given_once_whenever_the_game_is_closed()
    {
        var gift = Port.Requests[0].Rewards[0];
        Tap();
        var held = Held(gift);
        // Reloads directly after the tap, with no play between, so the gift must already count as
        // taken in what is saved.
        Return();
        Assert.Equal(held, Held(gift));
        Play(15);
        Tap();
        Assert.Equal(held, Held(gift));
        Assert.All(Port.Requests, request => Assert.False(request.IsComplete));
        Assert.Equal(3, Port.Requests.Length);
    }

    [Fact]
    public void A_trip_goes_on_while_the_game_is_closed_and_its_number_is_no_state()
    {
        Collect();
        for (var trip = 0; trip < 3; trip++)
        {
            Array.ForEach(Port.Requests, Port.Fill);
            Play(1);
            // Each trip takes 60 s longer than the last, so the absences are 60, 120 and 180 s.
            Return(after: 60 + 60 * trip);
            Assert.Equal(EntityState.NONE, Port.CurrentEntityState);
            Assert.Equal((trip + 1, trip + 1), (Port.Trips.SendCount, Port.Trips.SendCountToday));
            Play(15);
            Collect();
        }
    }

    [Fact]
    public void A_new_day_begins_without_trips_also_while_the_game_goes_on()
    {
        Collect();
        Array.ForEach(Port.Requests, Port.Fill);
        Play(1);
        Assert.Equal(1, Port.Trips.SendCountToday);
        Clock.Advance(24 * 60 * 60);
        // The second save checks that the daily count stays at zero and the total at one once the
        // day has changed.
        for (var i = 0; i < 2; i++)
            Player.Current.Save(forced: true);
        Assert.Equal((1, 0), (Port.Trips.SendCount, Port.Trips.SendCountToday));
    }

    [Fact]
    public void A_ship_that_is_late_from_one_trip_sets_out_for_the_next()
    {
        Collect();
        // Sends the ship without starting a trip and calls it back after 5 s, so the requests are
        // filled while it is still on its way. The tap 20 s later must find it gone again and the
        // rewards unpaid.
        Port.Ship!.Send();
        Play(5);
        Port.Ship.Summon();
        Array.ForEach(Port.Requests, Port.Fill);
        var held = Held(Port.Requests[0].Rewards[0]);
        Play(20);
        Tap();
        Assert.Equal(held, Held(Port.Requests[0].Rewards[0]));
        Assert.False(Port.Ship!.Available);
    }

    [Fact]
    public void An_empty_ship_that_came_home_while_the_game_was_closed_sails_again()
    {
        Collect();
        Assert.True(Port.SendShip());
        // With three empty crates the first trip takes 60 + 3 * 300 = 960 s, so it is long over
        // after 2000 s.
        Return(after: 2000);
        Play(15);
        Assert.True(Port.Ship!.Available);
        Array.ForEach(Port.Requests, Port.Fill);
        Assert.True(Port.Trips.IsUnderway);
    }

    /// <summary>
    /// The cases fit 60 s times one more than the trips made, plus 300 s for each empty crate, up
    /// to 18,000 s. Ten trips and one empty crate give 660 + 300 = 960, while 300 trips and three
    /// empty crates would give 18,960 and are held at the limit.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 60)]
    [InlineData(10, 1, 960)]
    [InlineData(300, 3, 18_000)]
    public void Trips_take_longer_each_time_and_with_every_empty_crate(int trips, int empty, int seconds)
    {
        Collect();
        var saved = Port.Serialize()!;
        saved["s"] = trips;
        Port.Deserialize(saved);
        // Marks all but the first "empty" requests as complete; with 3 the range is empty and no
        // crate counts as full.
        foreach (var request in Port.Requests[empty..])
            request.IsComplete = true;
        Assert.Equal(seconds, Port.Cooldown);
    }

    [Fact]
    public void Much_experience_is_paid_in_full()
    {
        // 70,000 is more than 16 bits can hold, so a number cut down on its way through the save
        // would show.
        var order = new QuestInfo { Tasks = [new(Item.Coin, 1)], Rewards = [new(Item.Experience, 70_000, QuestRewardVisibility.Normal)] };
        var saved = new EntityPort.Request(order).Serialize();
        Assert.Equal(70_000, new EntityPort.Request(saved, Player.Current).ExpReward);
    }

    [Fact]
    public void Of_a_damaged_save_whatever_was_filled_is_kept()
    {
        Collect();
        Port.Fill(Port.Requests[1]);
        var (saved, gift) = (Port.Serialize()!, Port.Requests[1].Rewards[0]);
        var requests = (JsonArray)saved["rew"]!;
        // Damages the save in several places: a value inside the first request, 50 surplus copies
        // of the third, a huge "a" and a negative "s". Only the second request, the filled one, is
        // left as it was.
        requests[0]!["i"]!["n"] = 99999;
        for (var i = 0; i < 50; i++)
            requests.Add(requests[2]!.DeepClone());
        saved["a"] = long.MaxValue / 2;
        saved["s"] = -5;
        // Cleared so that the two quests counted at the end can only come from loading, one for
        // each open request.
        Tasks.Current.ActiveQuests.Clear();
        Port.Deserialize(saved);
        Assert.Equal(3, Port.Requests.Length);
        Assert.Equal(gift.id, Port.Requests.Single(request => request.IsComplete).Rewards[0].id);
        Assert.InRange(Port.Trips.SecondsTillArrival, 1, 18_000);
        Assert.Equal(3, Port.Requests.Length);
        Assert.Equal(2, Tasks.Current.ActiveQuests.Count(order => order.Owner == Port.RequestGenerator));
    }

    /// <summary>
    /// Tests pair crates with Port.Requests by position, so both have to be in the same order.
    /// </summary>
    static PortBox[] Crates => [.. Port.GetViewComponentsInChildren<PortBox>()!];

    static double Held(Item item) => PlayerItems.Current.ItemCount(item.id);

    /// <summary>Nothing opens by itself, and there is room for everything.</summary>
    static void KeepQuiet()
    {
        GUIManager.CloseAllWindows(forced: true);
        WindowBase.CanOpenGlobal += window => window is UIDialog or UIProgressInterface;
        Array.ForEach(PlayerItems.Current.Storages, storage => storage.Unlimited = true);
    }

    /// <summary>
    /// KeepQuiet runs again because the storages it opens up belong to the player that was loaded
    /// last.
    /// </summary>
    void Return(double after = 0)
    {
        ComeBack(after);
        KeepQuiet();
    }

    /// <summary>
    /// Adds only what is missing: with 2 in stock and 5 asked for, it adds 3.
    /// </summary>
    static void Give(EntityPort.Request request) =>
        PlayerItems.Current.AddItem(request.Item!.id, request.Item.Count - Held(request.Item), null, ProcessMethod.NoCheck, DisplayType.Hidden);

    void Tap()
    {
        GameCamera.Instance.ShowInstant(Port.ViewObjectWorldPosition, false);
        Play(0.1);
        Click(PixelOf(Port.ViewObjectWorldPosition + new Vector3(0, 0.3f, 0)));
    }

    /// <summary>Takes the gifts and waits for the next requests.</summary>
    void Collect()
    {
        // The gift is remembered before the tap, since open requests take the place of the
        // completed one afterwards. First throws if no request is complete, so a call at the wrong
        // time fails here.
        var (gift, held) = (Port.Requests.First(request => request.IsComplete).Rewards[0], 0.0);
        held = Held(gift);
        Tap();
        Assert.True(Held(gift) > held);
        Play(5);
    }
}
