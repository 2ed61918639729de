/*
 * Checks visits to the neighbour who comes with the game: the journey itself, what a guest can do
 * there, and what he has when he is home again. The constructor enters the game and raises the
 * player to the level for friends, and most tests then call Players.LoadFriend and
 * Players.ReturnHome with some play between. Player.Active is whoever's town is on show, while the
 * Current objects remain the player's own, so goods gained on a visit go to him. Several tests end
 * with ComeBack, to see that the result was also saved.
 */
using Tervik.Town.Tests.Playing;

namespace Tervik.Town.Tests.Friends;

public class VisitTests : TownRun
{
    public VisitTests()
    {
        Enter();
        WindowBase.CanOpenGlobal += window => window is not UILevelUpInterface;
        Player.Current.level = Player.FBLevel;
        // Called by hand because the level was set directly, and after it, so that listeners find
        // the new level in place.
        Player.OnLevelUpAnimationCall(Player.Current, Player.FBLevel);
        Play(1);
    }

    [Fact]
    public void A_visit_to_the_neighbour_changes_nothing_at_home_but_what_was_gained()
    {
        // Things gives a finished list, not a query, so it still holds the state before the visit
        // when it is compared below.
        var (things, coins) = (Things(), Count("coin"));
        Open("Friends");
        Click("Friendly Neighbour");
        // No time has been played since the click, so the sign must be there at once.
        Assert.NotNull(UIProbe.Find("Waiting"));
        Play(2);
        // The 15 is the level that NeighbourTown gives the town it writes; change both together.
        Assert.Equal(["Friendly Neighbour", "15"], TextsInSight("Host"));
        Assert.True(PlayerEntities.Active.GetEntities().Count > 100);
        PlayerItems.Current.AddItem(Item.CoinID, 7, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        // Long enough for the game to save by itself.
        Play(200);
        // A guest has no shop of his own there, so the button takes him home, as the next check
        // confirms.
        Click("Shop");
        Play(2);
        Assert.True(Player.Active.IsCurrent());
        Assert.Equal(coins + 7, Count("coin"));
        Assert.Equal(things, Things());
        ComeBack();
        Assert.Equal(coins + 7, Count("coin"));
        Assert.Equal(things, Things());
    }

    [Fact]
    public void The_way_there_and_back_takes_less_than_a_second()
    {
        var frames = Travel(() => Players.LoadFriend("bot_friend", "Olga")) + Travel(() => Players.ReturnHome(check: true));
        // Both ways together may take 55 frames of 1/60 second, about 0.92 seconds. The lower
        // bound catches a journey that did not take place.
        Assert.InRange(frames, 10, 55);

        static int Travel(Action leave)
        {
            var start = Player.Active;
            leave();
            var frames = 0;
            for (; Player.Active == start || !Player.Active.Loaded || PlayerEntities.Loading; frames++)
                Frames(1, 1 / 60f);
            return frames;
        }
    }

    [Fact]
    public void Whoever_turns_round_before_he_has_seen_all_is_on_his_way_until_everything_at_home_is_there()
    {
        // The neighbour's town is built up over several frames, so turning back is tried after 1
        // to 8 of them, to interrupt it at different stages.
        for (var seen = 1; seen <= 8; seen++)
        {
            Players.LoadFriend("bot_friend", "Olga");
            while (Player.Active.IsCurrent() || !Player.Active.Loaded)
                Frames(1);
            Frames(seen);
            Players.ReturnHome(check: true);
            // Being the active player is not enough: the views of the town at home may still be on
            // their way, and the check below needs them alive.
            while (PlayerEntities.IsArriving)
                Frames(1);
            Assert.True(Player.Active.IsCurrent());
            Assert.All(PlayerEntities.Current.GetEntities<EntityProducer>(), thing => Assert.True(thing.ViewObject.IsAlive(), $"{thing} after {seen} frames"));
        }
    }

    [Fact]
    public void A_guest_who_taps_a_house_gets_a_better_look()
    {
        Players.LoadFriend("bot_friend", "Olga");
        Play(2);
        // Picks a fixed house that reacts to a tap and lies more than 4 but less than 7 from the
        // middle of the view, so it can be seen and the camera still has to move. The query is
        // lazy, so Sight.Find runs only until the first visible one; if there is none, First
        // throws.
        var (house, pixel) = PlayerEntities.Active.GetEntities<EntityBase>()
            .Where(thing => thing.GetData<ComponentMapObjectData>() is { FocusOnTap: true, IsDynamic: false } && Away(thing) is > 4 and < 7)
            .Select(thing => (thing, Sight.Find(thing))).First(seen => seen.Item2 != null);
        Click(pixel!.Value);
        Play(2);
        Assert.InRange(Away(house), 0, 2);

        static float Away(EntityBase thing) => Vector3.Distance(GameCamera.PointCamera(), thing.ViewObjectWorldPosition);
    }

    [Fact]
    public void The_back_key_leads_home_and_the_player_goes_on_where_he_was()
    {
        var wheat = Count("wheat");
        Players.LoadFriend("bot_friend", "Olga");
        // Asked for while the first journey is under way, so it must be ignored; the name below is
        // still Olga.
        Players.LoadFriend("nobody", "Nobody");
        Play(1);
        Assert.Equal("Olga", Player.Active.SceneObject.Name);
        Press(Key.Escape);
        Play(2);
        Assert.True(Player.Active.IsCurrent());
        // The key is used up by the way home and must not ask about quitting as well.
        Assert.False(GUIManager.IsWindowOpened<QuitWindow>());
        Assert.Null(UIProbe.Find("Host"));
        Assert.Equal(wheat, Count("wheat"));
    }

    [Fact]
    public void The_neighbour_s_gift_is_taken_home_and_thanked_for()
    {
        var network = Scenes.Find<Players>()!.Get<LocalNetwork>()!;
        network.IsEnabled = true;
        SocialManager.SocialLogin(null);
        Play(0.6);
        Click("Find friends");
        Play(0.6);
        Assert.Contains(SocialManager.Friends, friend => friend is { Id: "bot_friend", HasGift: true });
        Players.LoadFriend("bot_friend", "Olga");
        Play(2);
        // Of what lies about in the neighbour's town, this is a thing that a guest may take.
        ClickerObject.Existing.Find(thing => thing.ClickableForOtherPlayer)!.OnTap();
        Play(4);
        Assert.Equal([("bot_friend", "friendRewardName".Localize())], network.Posts.ConvertAll(post => (post.To, post.Post.Title)));
        Players.ReturnHome(check: true);
        Play(2);
        Assert.Contains(SocialManager.Friends, friend => friend is { Id: "bot_friend", HasGift: false });
    }

    [Fact]
    public void What_a_guest_buys_and_achieves_is_his_at_home_too_and_nothing_of_it_twice()
    {
        var baking = AchievementManager.Instance!.Achivements.Single(one => one.itemIds.Contains(ItemDatabase.Instance["bread"]!.ID));
        Player.Current.Save(forced: true);
        Players.LoadFriend("bot_friend", "Olga");
        Play(2);
        PlayerItems.Current.AddItem(ItemDatabase.Instance["bread"]!.ID, 2, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Store.Complete(new(BankBundles.list!.Single(good => good.Tag == "helping_hands").ShopTag));
        // One tool is used up, and 3700 seconds, a little more than an hour, are enough for the
        // purchase to give exactly one back while the player is still away.
        PlayerItems.Current.RemoveItem(ItemDatabase.Instance["multitool"]!.ID, 1, null, DisplayType.Hidden);
        var tools = Count("multitool");
        Play(3700);
        Assert.Equal(tools + 1, Count("multitool"));
        var before = Owned();
        Players.ReturnHome(check: true);
        Play(2);
        Assert.Equal(before, Owned());
        ComeBack();
        Assert.Equal(before, Owned());

        (bool, bool, double, int) Owned() => (VIP.BoosterIsUnlocked(VIP.BoosterType.Multitool), PlayerValue.Current.isPaying, Count("multitool"), baking.progress);
    }

    [Fact]
    public void Whoever_still_has_a_window_of_his_own_town_open_finds_at_home_what_he_did_there()
    {
        // The windows of gifts are held back by default in these tests, and this one needs such a
        // window to open.
        WindowBase.CanOpenGlobal -= LeaveGifts;
        var chest = PlayerEntities.Current.GetEntity<EntityDaily>()!;
        Assert.True(GUIManager.GetWindow<UIDailyBonus>()!.Open(chest));
        // Leaving closes the window, and the gift must then count as taken. The chest is looked up
        // again at the end, since the one from before the journey has been replaced.
        Players.LoadFriend("bot_friend", "Olga");
        Play(2);
        Assert.False(GUIManager.IsWindowOpened<UIDailyBonus>());
        Players.ReturnHome(check: true);
        Play(2);
        Assert.True(PlayerEntities.Current.GetEntity<EntityDaily>()!.IsCollected);
    }

    [Fact]
    public void Not_even_a_lesson_keeps_a_guest_from_taking_home_what_he_gained()
    {
        Players.LoadFriend("bot_friend", "Olga");
        Play(2);
        PlayerItems.Current.AddItem(Item.CoinID, 7, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        // Counted after the gain, so the 7 coins are included in what must arrive at home.
        var coins = Count("coin");
        Teach();
        Players.ReturnHome(check: true);
        Play(2);
        Assert.Equal(coins, Count("coin"));
    }

    [Fact]
    public void Steps_among_friends_are_rewarded_once_and_remembered()
    {
        OpenFriends();
        Click("Good company 0/3");
        Play(0.6);
        Click("dialog-blue-button");
        Play(0.6);
        // Counted after the first dialog is dealt with, so the 6 gems are what the three clicks
        // that follow bring in all, the repeated one on 1/3 included.
        var gems = Count("gem");
        Click("Good company 0/3");
        Play(0.2);
        Click("Good company 1/3");
        Play(0.2);
        Click("Good company 1/3");
        Play(0.2);
        Assert.Equal(gems + 6, Count("gem"));
        ComeBack();
        OpenFriends();
        Assert.Contains("Have 10 friends who play", TextsInSight());

        void OpenFriends()
        {
            // The network is switched on at each opening, because the restart brings a new scene
            // in which it has to be found again.
            Scenes.Find<Players>()!.Get<LocalNetwork>()!.IsEnabled = true;
            UIFriendsInterface.Show();
            Play(1);
        }
    }

    [Fact]
    public void Whatever_a_guest_taps_he_neither_pays_nor_works()
    {
        var (things, goods) = (Things(), Goods());
        Players.LoadFriend("bot_friend", "Olga");
        Play(2);
        var tapped = 0;
        // One thing of each name is enough, and the list is made beforehand, so a tap that changes
        // the town does not disturb the loop.
        foreach (var thing in PlayerEntities.Active.GetEntities<EntityBase>().DistinctBy(thing => thing.name).ToList())
        {
            GameCamera.Instance.Show(thing.ViewObjectWorldPosition, 0, true);
            Play(1);
            // A thing that cannot be seen even with the camera on it is skipped. The count of more
            // than 25 at the end makes sure that not too many are.
            if (Sight.Find(thing) is not { } pixel)
                continue;
            tapped++;
            Click(pixel);
            // What floats over it.
            Click(PixelOf(thing.ViewObjectWorldPosition + thing.GetViewComponent<MapObject>()!.Size.Y * 1.3f * Vector3.UnitY));
            Play(0.6);
            Assert.False(Player.Active.IsCurrent(), $"{thing} leads home");
            Assert.True(WindowBase.Opened.All(window => window is UILikeInterface or UIHint), $"{thing} opens {string.Join(", ", WindowBase.Opened.Select(window => window.GetType().Name))}");
            // Goods may grow but not shrink; one that was not there before counts as 0.
            Assert.True(Goods().All(good => good.Value >= goods.GetValueOrDefault(good.Key)), $"{thing} takes something");
        }
        Assert.True(tapped > 25);
        Players.ReturnHome(check: true);
        Play(2);
        Assert.Equal(things, Things());
    }

    static Dictionary<string, double> Goods() => ItemDatabase.Instance.ToDictionary(item => item.Name, item => PlayerItems.Current.ItemCount(item.ID));

    /// <summary>
    /// Each thing is written as text with its position and sorted, so two towns are equal when the
    /// same things stand in the same places, whatever the order. Temporary and moving things are
    /// left out, as they differ from one moment to the next.
    /// </summary>
    static IEnumerable<string> Things() =>
        [.. PlayerEntities.Current.GetEntities<EntityBase>().Where(thing => thing is { IsTemporary: false } && thing.GetSettings<ComponentMapObjectSettings>() is { IsDynamic: false }).Select(thing => $"{thing} {thing.ViewObjectPosition}").Order()];
}
