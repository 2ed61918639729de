/*
 * Tests the board on which orders hang and the wagon that delivers them. The constructor adds two
 * small templates to the game's content, enters the town on level 10 and waits for the wagon, so
 * each test begins with a board that can send. Tests then click through the orders window or call
 * the board directly, let time pass with Play and compare stock and orders. Board looks the entity
 * up at each use, which keeps it right after ComeBack has replaced the world.
 */
using System.Text;

namespace Tervik.Town.Tests.Orders;

public class OrderBoardTests : TownRun
{
    /// <summary>
    /// The stage under test is taken by its index, Stages[1], so BoardCollected must stay second.
    /// </summary>
    const string Lesson = """
        { "id": "board-lesson", "type": "Template", "components": [{ "type": "Tutorial", "stages": [{ "type": "SetTarget", "entities": ["notice-board"] }, { "type": "BoardCollected" }, { "type": "Pause" }] }] }
        """;

    /// <summary>
    /// The way climbs from height 0 to 2, and the shadow starts at scale 3; the expected values of
    /// the shadow test follow from these numbers.
    /// </summary>
    const string Uphill = """
        {
          "type": "Template",
          "children": [
            { "name": "Way", "components": [{ "type": "BezierPath" }], "children": [{ "position": [50, 0, 50] }, { "position": [55, 2, 50] }] },
            {
              "name": "Wagon", "template": "delivery-wagon-view", "components": [{ "type": "DeliveryWagon", "pathIn": "../Way", "shadows": ["Shadow"] }],
              "children": [{ "name": "Shadow", "scale": 3, "components": [{ "type": "SpriteRenderer" }] }]
            }
          ]
        }
        """;

    public OrderBoardTests() : base(("zz/lesson.json", Encoding.UTF8.GetBytes(Lesson)), ("zz/uphill.json", Encoding.UTF8.GetBytes(Uphill)))
    {
        Enter();
        // No feast comes in between.
        WindowBase.CanOpenGlobal += window => window is not UILevelUpInterface;
        // Set after the handler above is in place, since a raised level can open the very window
        // that it holds back.
        Player.Current.level = 10;
        WaitForWagon();
    }

    /// <summary>People on the road may hold it up.</summary>
    void WaitForWagon()
    {
        Play(1);
        // Gives the wagon up to 60 more seconds. If it never comes, the assertion fails here and
        // not at some later, misleading place.
        for (var i = 0; i < 60 && !Board.IsAvailable; i++)
            Play(1);
        Assert.True(Board.IsAvailable);
    }

    /// <summary>
    /// Single throws if the town has no board or more than one.
    /// </summary>
    static EntityBoard Board => PlayerEntities.Current.GetEntities().OfType<EntityBoard>().Single();

    [Fact]
    public void What_is_sent_makes_room_for_the_next_order_and_is_paid_for_when_the_wagon_is_back()
    {
        // Kept as an object, so that its leaving the board can be checked by identity even if a
        // similar order follows.
        var order = Board.Tasks[0]!;
        foreach (var task in order.Tasks)
            PlayerItems.Current.AddItem(task, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Board.GetData<ComponentMapObjectData>()!.OnObjectSelect();
        Play(1);
        Click("Send");
        Play(1);
        Assert.False(UIOrdersInterface.Instance!.IsOpened);
        // The gap is filled at once: still four orders, none of them null, and the sent one gone.
        Assert.Equal(4, Board.Tasks.Length);
        Assert.DoesNotContain(order, Board.Tasks);
        Assert.DoesNotContain(null, Board.Tasks);
        // While the wagon is away, the board opens with a notice in place of the button, which
        // returns without reopening once the wagon is back.
        Thing("notice-board").OnTap();
        Play(1);
        // A quest may have paid for the sending, but nobody for the order.
        var coins = Count("coin");
        Assert.Contains("The cart is still on its way", TextsInSight());
        WaitForWagon();
        Assert.Contains("Send", TextsInSight());
        Press(Key.Escape);
        Play(1);
        // The wagon has to be in view, or PixelOf would yield a place that no click can reach.
        GameCamera.Instance.Show(Board.Vehicle!.Transform.Position, 0, true);
        Play(0.5);
        // Aims 0.3 above the wagon's foot, at its body.
        Click(PixelOf(Board.Vehicle.Transform.Position + new Vector3(0, 0.3f, 0)));
        Assert.Equal(coins + order.Rewards.First(reward => reward!.id == Item.CoinID)!.Count, Count("coin"));
        // The tap on the wagon collects the payment and must not open the orders as well.
        Assert.False(UIOrdersInterface.Instance!.IsOpened);
    }

    [Fact]
    public void The_first_delivery_can_come_as_a_gift()
    {
        // What waits on the wagon already stays there.
        Board.Rewards.Add(new(Item.CoinID, 7));
        Board.PlayFirstApperance([new(Item.CoinID, 5)]);
        Play(1);
        // The gift has to be driven in first, so the wagon counts as away although it was there a
        // moment ago.
        Assert.False(Board.IsAvailable);
        WaitForWagon();
        var coins = Count("coin");
        Assert.True(Board.TakeRewards());
        // The 7 that were waiting plus the 5 of the gift.
        Assert.Equal(coins + 12, Count("coin"));
    }

    [Fact]
    public void The_shadow_of_a_wagon_that_rises_stays_on_the_ground_and_dwindles()
    {
        var wagon = Assets.Get<Template>("uphill").Copy().GetInChildren<DeliveryWagon>()!;
        wagon.Summon();
        Play(3);
        var shadow = wagon.SceneObject.Find("Shadow")!.Get<SpriteRenderer>()!;
        // The wagon's path rises to 2, yet the shadow stays at height 0, with half its scale (3 to
        // 1.5) and half its opacity.
        Assert.Equal(0, shadow.Transform.Position.Y, 0.001f);
        Assert.Equal(1.5f, shadow.Transform.LocalScale.X, 0.001f);
        Assert.Equal(0.5f, shadow.Color.A, 0.001f);
    }

    [Fact]
    public void Rewards_without_room_hold_back_nothing_else()
    {
        // 5000 planks are far more than the storage takes, so collecting must fail.
        Board.PlayFirstApperance([new(ItemDatabase.Instance["plank"], 5000)]);
        Play(1);
        WaitForWagon();
        Assert.False(Board.TakeRewards());
        // The planks are not lost: they still wait on the wagon.
        Assert.True(Board.GotRewards);
        // This flag is static, so leaving it set after the failure would hold back effects
        // everywhere else too.
        Assert.False(PlayerItems.delayEffects);
    }

    [Fact]
    public void An_order_looks_ready_to_go_only_when_everything_is_there()
    {
        var order = Board.Tasks[0]!;
        // Takes away the whole stock of each item, because the player may own enough from the
        // start.
        foreach (var task in order.Tasks)
            PlayerItems.Current.RemoveItem(new Item(task.Data, Count(task.Name)), null, DisplayType.Hidden);
        var missing = Look();
        foreach (var task in order.Tasks)
            PlayerItems.Current.AddItem(task, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Assert.NotEqual(missing, Look());

        // Opens the window, picks the order and reads the colour of the shape around the button's
        // text, then closes the window so that the next call starts from the same state.
        Color Look()
        {
            UIOrdersInterface.Instance!.Open(Board);
            Play(1);
            UIOrdersInterface.Instance.SelectOrder(order);
            var color = UIProbe.Find("Send")!.GetInParents<Shape>()!.Color;
            Press(Key.Escape);
            Play(1);
            return color;
        }
    }

    [Fact]
    public void Whoever_presses_twice_sends_an_order_once()
    {
        var order = Board.Tasks[0]!;
        // Twice the goods, so that a second sending could be paid for. With a single portion it
        // would fail for want of goods and prove nothing.
        foreach (var task in order.Tasks)
            PlayerItems.Current.AddItem(new Item(task.Data, 2 * task.Count), null, ProcessMethod.NoCheck, DisplayType.Hidden);
        var held = Count(order.Tasks[0].Name);
        UIOrdersInterface.Instance!.Open(Board);
        Play(1);
        // Measured once, since the first click may close the window and take the button with it.
        var send = At("Send");
        Click(send);
        Click(send);
        Assert.Equal(held - order.Tasks[0].Count, Count(order.Tasks[0].Name));
    }

    [Fact]
    public void Whoever_presses_twice_to_reject_an_order_pays_nothing_for_the_next()
    {
        UIOrdersInterface.Instance!.Open(Board);
        Play(1);
        // A fixed spot beside the button's text. After the rejection, a button that costs gems is
        // found at the same spot, which is what makes a double press dangerous.
        var (gems, place) = (Count("gem"), At("Delete") + new Vector2(20, 0));
        Click(place);
        Play(0.1);
        Click(place);
        Play(1);
        Assert.Equal(gems, Count("gem"));
        // A second later the same click does count, which shows that the one after 0.1 seconds was
        // held back and didn't just miss.
        Click(place);
        Assert.True(Count("gem") < gems);
    }

    [Fact]
    public void Nobody_orders_what_can_t_be_made_yet()
    {
        for (var level = Board.RequiredLevel; level <= 14; level++)
        {
            Player.Current.level = level;
            // One order proves little, so 40 are drawn on each level.
            for (var i = 0; i < 40; i++)
                Assert.All(Board.TaskGenerator!.Generate()!.Tasks, line => Assert.True(CanBeHad(line.Data!, level), $"{line.Name} on level {level}"));
        }

        // An item can be had if some producer has a recipe for it open at this level, or if a
        // clicker yields it, for which no level is asked.
        static bool CanBeHad(ItemData item, int level) =>
            item.GetProducerTypes().Exists(maker => maker.GetData<ComponentJobQueueData>()!.RecipeList.Exists(recipe => recipe.Item.Data == item && recipe.Level <= level))
            || ClickerManager.Instance!.GetProducer(item.ID).Length > 0;
    }

    [Fact]
    public void A_paper_hangs_on_the_board_for_every_order()
    {
        // Includes the papers that are switched off: the board has nine places, and as many are on
        // as there are orders.
        var papers = Board.ViewGameObject!.GetAllInChildren<BoardTaskView>(withInactive: true);
        Assert.Equal(9, papers.Count);
        Assert.Equal(Board.Tasks.Length, papers.Count(paper => paper.SceneObject.IsOn));
    }

    [Fact]
    public void The_place_of_a_rejected_order_stays_empty_for_ten_minutes_or_a_few_gems()
    {
        // Tripled to check that the price shown and the price charged both go through this event;
        // if one didn't, the comparison below would fail.
        GamePricing.TimePriceCalculate += (ref double price) => price *= 3;
        PlayerItems.Current.AddItem(new Item(Item.Gem, 100), null, ProcessMethod.NoCheck, DisplayType.Hidden);
        UIOrdersInterface.Instance!.Open(Board);
        Play(1);
        var order = Board.Tasks[UIOrdersInterface.Instance.Selected]!;
        Click("Delete");
        Play(1);
        // A rejected order keeps its place until the wait is over or paid off.
        Assert.Contains(order, Board.Tasks);
        var (gems, price) = (Count("gem"), double.Parse(TextsInSight("Hurry")[0]));
        Click("Hurry");
        Play(1);
        Assert.Equal(gems - price, Count("gem"));
        Assert.DoesNotContain(order, Board.Tasks);
        Board.TryRejectQuest(Board.Tasks[1]!);
        order = Board.Tasks[1]!;
        // Ten seconds short of the ten minutes the order is still there; 12 more make 602 seconds,
        // and it is gone.
        Play(590);
        Assert.Contains(order, Board.Tasks);
        Play(12);
        Assert.DoesNotContain(order, Board.Tasks);
    }

    [Fact]
    public void Nobody_waits_longer_because_his_clock_was_set_back()
    {
        Board.TryRejectQuest(Board.Tasks[1]!);
        // Five hours back is far more than the wait itself, so a wait measured by the clock alone
        // would still be running after 602 seconds.
        Clock.Advance(minutes: -300);
        Play(602);
        Assert.All(Board.Tasks, order => Assert.False(order!.IsComplete));
    }

    [Fact]
    public void Orders_and_waits_are_still_there_after_a_restart()
    {
        Board.TryRejectQuest(Board.Tasks[1]!);
        var before = Describe();
        ComeBack();
        Assert.Equal(before, Describe());

        // Tells just whether an order is waiting and not how long, since the time left needn't be
        // the same after the restart.
        static string Describe() => string.Join("; ", Board.Tasks.Select(order => $"{string.Join(", ", order!.Tasks)} {order.time > 0}"));
    }

    /// <summary>
    /// The first flag is for an empty-handed player, the second for one who then gets the goods.
    /// "orderNotReady" is true at first and false later.
    /// </summary>
    [Theory]
    [InlineData("orderReady", false, true)]
    [InlineData("orderNotReady", true, false)]
    [InlineData("rewardCollected", true, true)]
    [InlineData("gotReward", false, false)]
    [InlineData("onDelivery", true, true)]
    [InlineData("noTasks", false, false)]
    [InlineData("questDone", false, false)]
    public void A_lesson_waits_for_the_board(string state, bool isReachedAtOnce, bool isReachedWithGoods)
    {
        // Nobody can send an order that was rejected.
        Board.TryRejectQuest(Board.Tasks[0]!);
        var lesson = Assets.Get<Template>("board-lesson").Copy<SDK.Tutorial.Tutorial>();
        var stage = (TutorialConditionBoardCollected)lesson.Stages[1];
        stage.State = Enum.Parse<TutorialConditionBoardCollected.Mode>(state, ignoreCase: true);
        lesson.Begin();
        Assert.Equal(isReachedAtOnce, stage.IsComplete);
        // Goods for the second order, because the first one was rejected above and can't be sent.
        foreach (var task in Board.Tasks[1]!.Tasks)
            PlayerItems.Current.AddItem(task, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        // A stage once reached stays reached, hence the "or": "orderNotReady" remains complete
        // although the goods have arrived.
        Assert.Equal(isReachedAtOnce || isReachedWithGoods, stage.IsComplete);
    }
}
