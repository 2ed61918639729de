/*
 * Plays the trade with customers, who come to the town, wait with an order, are served through the
 * visitors' window and leave. Most tests begin with Welcome, which ends with two customers
 * waiting, and many finish orders through Serve, which stocks the goods, opens the window and
 * sells. The rules tested are that two places are shared by those who wait, that a pool rations
 * new orders, and that orders outlive a restart or a visit to a friend. Player, stock, spawner and
 * customer list are static state of the running game, so the order of steps within a test matters.
 */
using System.Text;

namespace Tervik.Town.Tests.Visitors;

public class CustomerTests : TownRun
{
    /// <summary>A customer who never wants anything.</summary>
    const string Idler = """
        [
            { "type": "EntityData", "id": 9000, "components": [{ "type": "MapObject" }, { "type": "Animator" }], "behaviour": { "type": "EntityCustomer" } },
            { "addTo": "EntityDatabase", "folders": [{ "name": "Visitors", "entries": ["idler"] }] }
        ]
        """;

    /// <summary>
    /// The idler joins the shipped content in each test here, yet he is put into the town only
    /// where a test creates him.
    /// </summary>
    public CustomerTests() : base(("zz/idler.json", Encoding.UTF8.GetBytes(Idler))) { }

    static UIMobsInterface Window => GUIManager.GetWindow<UIMobsInterface>()!;

    /// <summary>
    /// Searched anew at each read: after Waiting[0] was served, Waiting[0] is somebody else. Keep
    /// the customer in a variable when he is needed after his order has ended.
    /// </summary>
    static List<EntityCustomer> Waiting => EntityCustomer.Customers.FindAll(customer => customer.IsWaitingForQuest);

    [Fact]
    public void Somebody_comes_asks_for_something_pays_for_it_and_goes_home_happy()
    {
        Welcome();
        var customer = Waiting[0];
        var order = customer.Quest!;
        Supply(order);
        // Counted after the goods were stocked, so that only the sale itself can raise it.
        var coins = Count("coin");
        // Half a unit above the position, which lies at his feet, the click meets his body.
        Click(PixelOf(customer.ViewObjectWorldPosition + new Vector3(0, 0.5f, 0)));
        Play(1.5);
        Assert.True(Window.IsOpened);
        Click("Here you are!");
        Play(0.5);
        Assert.False(Window.IsOpened);
        Assert.True(Count("coin") > coins);
        // Zero is exact, because Supply had set the stock to just what the order wants.
        Assert.All(order.Tasks, line => Assert.Equal(0, PlayerItems.Current.ItemCount(line.id)));
        Assert.Equal((EntityState.MOVE_OUT, null), (customer.CurrentEntityState, customer.Quest));
        Play(40);
        Assert.False(customer.ViewObject.IsAlive());
    }

    [Fact]
    public void Whoever_asks_for_something_is_seen_below_it_and_answers_to_a_tap_on_it()
    {
        Welcome();
        var customer = Waiting[0];
        RectTransform? bubble = null;
        // He shows it from time to time.
        for (var i = 0; i < 100 && bubble == null; i++)
        {
            // A hundred steps of 0.2 seconds give the bubble 20 seconds to show up.
            Play(0.2);
            bubble = customer.BubbleNode?.groupActive?.GetBubbles()[0].GetInChildren<Shape>()?.Transform as RectTransform;
        }
        // Compares the lower edge of the bubble with the top of the customer's head, both in
        // pixels; the larger Y is higher on the screen.
        Assert.True(PixelOf(bubble!.ToWorld(new(0, bubble.Rect.Min.Y, 0))).Y > PixelOf(customer.ViewObjectWorldPosition + new Vector3(0, customer.EntityData.Size.Y, 0)).Y);
        Click(PixelOf(bubble.Position));
        Play(1);
        Assert.True(Window.IsOpened);
    }

    [Fact]
    public void Whoever_asks_twice_for_the_same_gets_it_twice_or_not_at_all()
    {
        Welcome();
        var customer = Waiting[0];
        var order = customer.Quest!;
        // Each line of 5 alone is covered by the 7 in stock, but both together need 10. A check
        // line by line would let the order pass and then run short on the second one.
        order.Tasks = [new(ItemDatabase.Instance["corn"]!, 5), new(ItemDatabase.Instance["corn"]!, 5)];
        PlayerItems.Current.AddItem(new Item(ItemDatabase.Instance["corn"], 7), null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Assert.False(order.Ready);
        Window.Open(customer);
        Window.TrySell();
        Play(1);
        // The same order object and all 7 corn are still there, so a refused sale takes nothing,
        // not even the line that could have been paid.
        Assert.Same(order, customer.Quest);
        Assert.Equal(7, Count("corn"));
    }

    [Fact]
    public void Whoever_looks_for_what_a_visitor_wants_has_his_own_view_back_afterwards()
    {
        Welcome();
        GameCamera.Instance.Zoom(0.8f, true);
        // So much wheat is out of reach, so the button to hand it over leads to the offer to show
        // where it comes from instead of to a sale.
        Waiting[0].Quest!.Tasks = [new(ItemDatabase.Instance["wheat"]!, 500)];
        Window.Open(Waiting[0]);
        Play(1.5);
        Click("Here you are!");
        Play(0.5);
        Click("Show me where");
        Play(1);
        ExShow.ClickTarget();
        Play(2);
        // The way to the target may move the camera as it likes; the zoom of 0.8 set at the start
        // has to return.
        Assert.Equal(0.8f, GameCamera.Instance.zoom, 0.01f);
    }

    [Fact]
    public void What_is_gained_while_somebody_asks_for_it_counts_at_once()
    {
        Welcome();
        var wheat = ItemDatabase.Instance["wheat"]!;
        Waiting[0].Quest!.Tasks = [new(wheat, 20)];
        Window.Open(Waiting[0]);
        Play(1.5);
        var give = UIProbe.Find("Here you are!")!.GetInParents<ModeSwitcher>()!;
        Assert.Equal(give.ModeIndex("missing"), give.Mode);
        // Fills the stock up to exactly 20, whatever the town began with. The window stays open
        // and has to notice the change by itself.
        PlayerItems.Current.AddItem(wheat.ID, 20 - Count("wheat"), null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Assert.Contains("20/20", TextsInSight());
        Assert.Equal(give.ModeIndex("ready"), give.Mode);
    }

    [Fact]
    public void Goods_can_be_dragged_to_whoever_asked_for_them()
    {
        Welcome();
        var customer = Waiting[0];
        Supply(customer.Quest!);
        Window.Open(customer);
        Play(1.5);
        Press(UIProbe.PixelOf(Window.SceneObject.GetInChildren<DragItemPrefab>()!.SceneObject));
        // Moves in two steps, first above the customer and then onto his body, so that the goods
        // are let go right over him.
        Move(PixelOf(customer.ViewObjectWorldPosition + new Vector3(0, 1, 0)));
        Move(PixelOf(customer.ViewObjectWorldPosition + new Vector3(0, 0.5f, 0)));
        Release();
        Play(0.5);
        Assert.Null(customer.Quest);
        Assert.False(Window.IsOpened);
    }

    [Fact]
    public void Orders_are_rationed_and_come_back_with_time()
    {
        Welcome();
        // Three orders are there at first: two went to those who wait now and one is left. While
        // both places are taken, 310 more seconds change neither number.
        Assert.Equal(1, CustomerSpawner.CurrentQuestPool);
        Play(310);
        Assert.Equal((1, 2), (CustomerSpawner.CurrentQuestPool, Waiting.Count));
        // Who is served makes room for the last one, and only then the next order is on its way.
        Serve(Waiting[0]);
        Play(150);
        Assert.Equal((0, 2), (CustomerSpawner.CurrentQuestPool, Waiting.Count));
        Serve(Waiting[0]);
        Serve(Waiting[0]);
        // With the pool at 0, both places stay empty for 150 seconds; only after 250 more has an
        // order grown back.
        Play(150);
        Assert.Empty(Waiting);
        Play(250);
        Assert.NotEmpty(Waiting);
    }

    [Fact]
    public void Whoever_waits_is_still_there_after_a_pause_and_nobody_comes_twice()
    {
        Welcome();
        var asked = Orders();
        ComeBack();
        // A return fills the pool to 3, after no time at all as well as after 100,000 seconds,
        // while those who waited keep their orders.
        Assert.Equal((asked, 3), (Orders(), CustomerSpawner.CurrentQuestPool));
        ComeBack(after: 100_000);
        Assert.Equal((asked, 3), (Orders(), CustomerSpawner.CurrentQuestPool));
        // Compares definitions and not entities, since a customer created a second time would be
        // another object with the same definition.
        Assert.Distinct(PlayerEntities.Current.GetEntities<EntityCustomer>().Select(customer => customer.EntityData));

        static string Orders() => string.Join(" ", EntityCustomer.Customers.Where(customer => customer.IsWaitingForQuest).Select(customer => $"{customer.name}: {customer.Quest!.Tasks[0]}"));
    }

    [Fact]
    public void More_who_wait_in_a_saved_town_than_there_are_places_take_turns()
    {
        Welcome();
        Player.Current.level = 5;
        // GiveQuest passes over the limit of two places, which is how a third one comes to wait.
        // After the return only two may do so, and the third follows when one is served.
        EntityCustomer.Customers.Where(customer => customer.ShowRequired.IsUnlocked(false) && !customer.IsWaitingForQuest).ToList().ForEach(customer => customer.GiveQuest(null));
        Assert.Equal(3, Waiting.Count);
        ComeBack();
        Play(60);
        Assert.Equal(2, Waiting.Count);
        Serve(Waiting[0]);
        Play(150);
        Assert.Equal(2, Waiting.Count);
    }

    [Fact]
    public void Whoever_waits_is_still_there_after_a_visit_to_a_friend()
    {
        Welcome();
        // Saved before the visit, because loading the own player afterwards has to find the orders
        // again.
        Player.Current.Save(forced: true);
        var asked = Waiting.ConvertAll(customer => $"{customer.name}: {customer.Quest!.Tasks[0]}");
        Player.Create().Load(new() { ["lvl"] = "30" });
        Play(100);
        // Customers of the own town may remain in the list during the visit, but none of them may
        // be seen in the friend's town.
        Assert.DoesNotContain(EntityCustomer.Customers, customer => !customer.Player.IsCurrent() && customer.ViewObject.IsAlive());
        Player.Current.Load();
        Play(20);
        Assert.Equal(asked, Waiting.ConvertAll(customer => $"{customer.name}: {customer.Quest!.Tasks[0]}"));
    }

    [Fact]
    public void Whoever_is_missing_comes_back_with_the_own_town_and_not_with_that_of_a_friend()
    {
        Welcome();
        var missing = Waiting[0];
        // Kept before he is destroyed, because the definition is what he is searched by in both
        // towns afterwards.
        var definition = missing.EntityDataActual;
        missing.Destroy(isClearing: false, removeViewObject: true);
        Player.Current.Save(forced: true);
        Player.Create().Load(new() { ["lvl"] = "30" });
        Play(5);
        Assert.Null(PlayerEntities.Current.GetEntity(definition));
        Player.Current.Load();
        Play(5);
        Assert.Single(PlayerEntities.Current.GetEntities(definition));
    }

    [Fact]
    public void Whoever_has_nothing_to_ask_for_takes_nobody_s_place()
    {
        Welcome();
        var idler = (EntityCustomer)EntityBase.Create(EntityDatabase.Instance["idler"], Vector3.Zero)!;
        // With the pool of active customers emptied, places are free and only the lack of an order
        // holds the idler back.
        CustomerSpawner.ActivePool.Clear();
        Assert.True(idler.QuestRequired.IsUnlocked(showLockMessage: false) && CustomerSpawner.CanTakePosition(idler, onlyTradeSpace: false));
        Assert.False(idler.CanTakeQuest);
    }

    [Theory]
    [InlineData(-365)]
    [InlineData(365)]
    public void A_clock_that_was_set_wrong_keeps_nobody_away(int days)
    {
        Welcome();
        Serve(Waiting[0]);
        Serve(Waiting[0]);
        // Moves the clock by a year, 365 * 86400 = 31,536,000 seconds, back or forth. Times noted
        // before then lie far ahead or far behind.
        ComeBack(after: days * 86400.0);
        Play(400);
        Assert.Equal(2, Waiting.Count);
    }

    [Fact]
    public void Whoever_has_to_ask_now_asks_for_something_new_though_both_places_are_taken()
    {
        Welcome();
        Player.Current.level = 5;
        // FindAll makes a list of its own, so customers may come and go during Play without
        // disturbing the loop.
        foreach (var customer in EntityCustomer.Customers.FindAll(customer => customer.ShowRequired.IsUnlocked(false)))
        {
            var before = customer.Quest;
            customer.GiveQuest(null);
            Play(1);
            Assert.NotSame(before, customer.Quest);
            Assert.True(customer.IsWaitingForQuest && Tasks.Current.ActiveQuests.Contains(customer.Quest!));
        }
        Assert.Equal(3, Waiting.Count);
        var parked = Waiting[0];
        // An idle customer starts to wait as soon as he gets an order, and goes back to being idle
        // once he is served instead of walking home.
        parked.CurrentEntityState = EntityState.IDLE;
        parked.GiveQuest(null);
        Assert.Equal((EntityState.ATTACK, true), (parked.CurrentEntityState, parked.IsWaitingForQuest));
        Play(10);
        // He already had an order when he got this one, yet just one bubble may hang above him.
        Assert.Single(Bubbles.GetBubbles<BubbleIcon>(parked.ViewObjectTransform, true));
        Serve(parked);
        Assert.Equal(EntityState.IDLE, parked.CurrentEntityState);
    }

    [Fact]
    public void A_saved_order_for_what_there_is_no_more_is_replaced()
    {
        Welcome();
        // No item has this id, so the order read from the save can't be met and has to give way to
        // a valid one.
        Waiting[0].Quest!.Tasks[0].id = 9999;
        ComeBack();
        Play(40);
        Assert.Equal(2, Waiting.Count);
        Assert.All(Waiting, customer => Assert.True(customer.Quest!.IsValid));
    }

    [Fact]
    public void The_window_goes_on_to_the_next_one_and_lets_the_last_one_walk_on()
    {
        Welcome();
        Play(3);
        var (first, second) = (Waiting[0], Waiting[1]);
        Window.Open(first);
        Play(1);
        Window.NextMob();
        Play(1);
        Assert.Equal(second.EntityData.prefab!.Root.Name, Window.SceneObject.GetInChildren<MobPrefabPool>()!.CurrentPrefab!.Name);
        // Noted after the change to the second customer: the first is free to walk now, while the
        // second has to stand still until the window closes.
        var (walked, stood) = (first.ViewObjectWorldPosition, second.ViewObjectWorldPosition);
        Play(12);
        Assert.NotEqual(walked, first.ViewObjectWorldPosition);
        Assert.Equal(stood, second.ViewObjectWorldPosition);
        Click("Later");
        Play(12);
        Assert.NotEqual(stood, second.ViewObjectWorldPosition);
    }

    [Fact]
    public void Nobody_pays_more_for_goods_than_the_trader_asks_for_them()
    {
        Enter();
        foreach (var level in new[] { 3, 8, 15, 25 })
        {
            Player.Current.level = level;
            foreach (var generator in TaskDatabase.Instance.Where(generator => generator.Settings.CategoryName == "Visitors"))
            {
                // Sums over 200 orders even out the luck of a single one, so the limit holds for
                // the average and not for each order.
                var orders = Enumerable.Range(0, 200).Select(_ => generator.Generate()!).ToList();
                var (paid, worth) = (orders.Sum(order => WorthOf(order.Rewards)), orders.Sum(order => WorthOf(order.Tasks)));
                Assert.True(paid < 1.6 * worth, $"{generator.Name} at level {level}: {paid} for what is worth {worth}");
            }
        }

        // Experience is left out, as only goods and coins are weighed against each other; OfType
        // drops rewards that are null.
        static double WorthOf(IEnumerable<Item?> items) => items.OfType<Item>().Where(item => item.id != Item.ExperienceID).Sum(item => item.Count * item.Data!.FinalPrice());
    }

    /// <summary>Lets those come who come first.</summary>
    void Welcome()
    {
        Enter();
        // A new level brings more than visitors.
        WindowBase.CanOpenGlobal += window => window is UIMobsInterface or UIDialog;
        // Set only after entering, since at the level of a new town nobody asks yet. The two who
        // then come within 40 seconds are what the tests build on.
        Player.Current.level = 3;
        Play(40);
        Assert.Equal(2, Waiting.Count);
    }

    /// <summary>
    /// Needs a customer with an order and ends with none; the window is opened directly, without a
    /// tap on him.
    /// </summary>
    static void Serve(EntityCustomer customer)
    {
        Supply(customer.Quest!);
        Window.Open(customer);
        Window.TrySell();
        Assert.Null(customer.Quest);
    }

    /// <summary>
    /// Empties the stock of each wanted item before adding the line's amount, so nothing the town
    /// had before is left over after a sale.
    /// </summary>
    static void Supply(QuestInfo order)
    {
        foreach (var line in order.Tasks)
        {
            PlayerItems.Current.RemoveItem(line.id, PlayerItems.Current.ItemCount(line.id), null, DisplayType.Hidden);
            PlayerItems.Current.AddItem(line, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        }
    }
}
