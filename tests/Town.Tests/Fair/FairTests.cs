/*
 * Plays through the trader at the fair: buying from him, selling to him, wishes, new goods at
 * their hours, saving and loading, and a second trader who searches. The constructor adds the
 * searcher and a lesson to the content, enters the town, sets level 6 and waits, so each test
 * begins with the trader there and available. Some tests go through the windows, others call him
 * directly. Give and Sell prepare the goods, and WaitForTrader bridges the time until he is back.
 */
using System.Text;
using System.Text.Json.Nodes;

namespace Tervik.Town.Tests.Fair;

public class FairTests : TownRun
{
    /// <summary>Has nothing to sell, but a searcher.</summary>
    const string Searcher = """
        [
            {
                "type": "EntityData", "id": 9000, "components": [{ "type": "MapObject" }],
                "behaviour": { "type": "EntityTrader", "hirePrices": [{ "hours": 24, "price": "1 gem" }], "searchItemCount": [{ "left": 2, "right": 2 }, { "left": 1, "right": 3 }], "requestGetCount": { "values": [{ "value": 1 }] } }
            },
            { "addTo": "EntityDatabase", "folders": [{ "name": "Fair", "entries": ["searcher"] }] },
            { "addTo": "EN_Goggle Sheets", "texts": { "searcher": "Searcher", "searcher_info": "Finds it" } }, { "addTo": "RU_Goggle Sheets", "texts": { "searcher": "Searcher", "searcher_info": "Finds it" } }
        ]
        """;

    /// <summary>
    /// The stages run in order; the last, TraderBought, keeps the lesson going until something is
    /// bought.
    /// </summary>
    const string Lesson = """
        { "id": "fair-lesson", "type": "Template", "components": [{ "type": "Tutorial", "stages": [{ "type": "SetTarget", "entities": ["trader"] }, { "type": "UIFestivalSetText", "text": "trader_info" }, { "type": "TraderBought" }] }] }
        """;

    public FairTests() : base(("zz/lesson.json", Encoding.UTF8.GetBytes(Lesson)), ("zz/searcher.json", Encoding.UTF8.GetBytes(Searcher)))
    {
        Enter();
        // No feast comes in between.
        WindowBase.CanOpenGlobal += window => window is not (UILevelUpInterface or QuestsInterface);
        // He must be missing at first, or the check at the end would prove nothing about the
        // level.
        Assert.False(IsTraderInSight);
        Player.Current.level = 6;
        Play(1);
        WaitForTrader();
        Play(0.5);
        Assert.True(IsTraderInSight);
    }

    static bool IsTraderInSight => Trader.ViewGameObject!.Find("Body/Trader")!.IsOn;

    /// <summary>
    /// Looked up on every use, because several tests load the town again in between.
    /// </summary>
    static EntityTrader Trader => PlayerEntities.Current.GetEntity<EntityTrader>()!;
    static List<FestivalBoxItem> Boxes => GUIManager.GetWindow<UINewFestivalInterface>()!.SceneObject.GetAllInChildren<FestivalBoxItem>();

    [Fact]
    public void Fifty_planks_are_sold_in_a_few_seconds_and_paid_for_when_the_trader_is_back()
    {
        // Tops the planks up to exactly 50, or takes some away if there are more.
        Give("plank", 50 - Count("plank"));
        var start = Clocks.time;
        Open("Fair");
        ClickTab(1);
        Open("Add");
        Click(UIProbe.PixelOf(GUIManager.GetOpened<UIStorage>()!.SceneObject.GetAllInChildren<ItemPrefab>().Find(icon => icon.Entry?.Name == "plank")!.SceneObject));
        Click("Max");
        Open("Take");
        Open("Sell");
        Assert.InRange(Clocks.time - start, 0, 6);
        // The planks leave at once, while the coins come only when he is back and has been tapped.
        Assert.Equal((0, false), (Count("plank"), Trader.IsAvailable));
        Play(Trader.NextAvailableDuration);
        WaitForTrader();
        var coins = Count("coin");
        Thing("trader").OnTap();
        Play(1);
        // 50 × 30 × 0.9 = 1350 coins, which is 27 for a plank.
        Assert.Equal(coins + 50 * 30 * 0.9, Count("coin"));
        // The tap that collects the money must not open the window too.
        Assert.False(GUIManager.IsWindowOpened<UINewFestivalInterface>());
        // The boxes are empty again, so there is nothing to take out of them.
        Open("Fair");
        Play(1);
        Assert.All(Boxes, box => Assert.False(box.SceneObject.Find("Unload")!.IsOn));
    }

    [Fact]
    public void What_was_bought_is_sold_out()
    {
        Give("coin", 2000);
        var goods = Trader.Items[0];
        // The price is for the whole lot and not for one piece, so it is taken off once for
        // goods.Count pieces.
        var (coins, held, price) = (Count("coin"), Count(goods.Name), Trader.GetBuyPrice(goods).Count);
        Open("Fair");
        // The second click must change nothing, so the same numbers hold in both rounds.
        for (var i = 0; i < 2; i++)
        {
            Click(UIProbe.PixelOf(Boxes[0].SceneObject));
            Play(0.3);
            Assert.Equal((coins - price, held + goods.Count), (Count("coin"), Count(goods.Name)));
        }
        Assert.Contains("Sold", TextsInSight());
        Assert.Equal(EntityTrader.Result.NotInTheList, Trader.CanBuy(goods));
    }

    [Fact]
    public void Nobody_gets_rich_by_carrying_goods_from_one_to_the_other()
    {
        var table = new List<string>();
        Player.Current.level = 30;
        var recipes = EntityDatabase.Instance.SelectMany(maker => maker.GetData<ComponentJobQueueData>()?.RecipeList ?? []).Where(recipe => recipe is { Item.Data: not null, Components.Count: > 0 }).ToList();
        // Remembers for each source of orders the most coins it paid per coin of basic price.
        var best = TaskDatabase.Instance.Where(generator => generator.Settings.CategoryName is "Board" or "Visitors" or "Circus").ToDictionary(generator => generator, _ => 0.0);
        // Orders differ from draw to draw, so the best of up to 100 counts. An order for 2 pieces
        // with a basic price of 10 that pays 30 coins gives 30 / (2 × 10) = 1.5.
        foreach (var generator in best.Keys)
            for (var i = 0; i < 100; i++)
                if (generator.Generate() is { } order)
                    best[generator] = Math.Max(best[generator], order.Rewards.OfType<QuestReward>().Where(reward => reward.id == Item.CoinID).Sum(reward => reward.Count) / order.Tasks.Sum(task => task.Count * task.Data!.BasicPrice));
        foreach (var item in Trader.Generator!.RequestList.GetItems().Distinct())
        {
            // The price is set anew with each Init, so the lowest of 50 draws is the one a clever
            // player would wait for. It is taken for ten pieces and divided down to one.
            var bought = Enumerable.Range(0, 50).Min(_ =>
            {
                var goods = new EntityTrader.ItemFlagged(item, 10);
                goods.Init(Trader);
                return goods.PriceItem().Count / 10;
            });
            var sold = Trader.GetSellPrice(new Item(item, 10)).Count / 10;
            // Serves as the message of a failed check as well as a line of the printed table.
            table.Add($"{item.Name}: bought for {bought}, sold for {sold}, made of {string.Join(", ", recipes.Where(recipe => recipe.Item.Data == item).SelectMany(recipe => recipe.Components))}");
            Assert.True(sold < bought, table[^1]);
            // With a best order of 1.5 and a basic price of 10, the item must cost at least 15
            // here, or buying it for orders would pay.
            Assert.All(best, order => Assert.True(order.Value * item.BasicPrice <= bought, $"{order.Key.Name} pays {order.Value} times the price of {table[^1]}"));
            // Nor by having something made of it: work has to be worth it, but only with goods of one's own.
            foreach (var recipe in recipes.Where(recipe => recipe.Components.TrueForAll(part => part.Data == item)))
                Assert.True(Trader.GetMaxSellCount(recipe.Item.Data) == 0 || Trader.GetSellPrice(new Item(recipe.Item.Data, recipe.Item.Count)).Count < recipe.Components.Sum(part => part.Count) * bought, $"{recipe.Item} is made of {table[^1]}");
        }
        // Whoever makes something gets more than for what it takes.
        foreach (var recipe in recipes.Where(recipe => Trader.GetMaxSellCount(recipe.Item.Data) > 0 && recipe.Components.TrueForAll(part => Trader.GetMaxSellCount(part.Data) > 0)))
            Assert.True(Trader.GetSellPrice(new Item(recipe.Item.Data, recipe.Item.Count)).Count > recipe.Components.Sum(part => Trader.GetSellPrice(part).Count), $"{recipe.Item}");
        TestContext.Current.TestOutputHelper!.WriteLine(string.Join('\n', table));
    }

    [Fact]
    public void New_goods_come_at_their_hours_and_with_them_what_was_asked_for()
    {
        // A copy, so that it keeps the old goods whatever happens to the trader's own list.
        var before = Trader.Items.ToList();
        // Saving alone brings no new goods as long as none are due.
        Player.Current.Save(forced: true);
        Assert.Equal(before, Trader.Items);
        Assert.Equal(1, Trader.GetRequestPrice()!.Count);
        Assert.True(Trader.Request(ItemDatabase.Instance["nail"]!));
        // Another wish costs nothing as long as none has been granted.
        Assert.Null(Trader.GetRequestPrice());
        Assert.True(Trader.Request(ItemDatabase.Instance["sack"]!));
        // The refused wish leaves the one before it standing, which is why the sack arrives below.
        Assert.False(Trader.Request(ItemDatabase.Instance["wheat"]!));
        // At six in the evening, while the town is closed.
        ComeBack(after: 6.1 * 3600);
        Assert.NotEqual(before, Trader.Items);
        // What was wished for takes the first place. Now that a wish has been granted, the next
        // one costs 3 instead of 1.
        Assert.Equal("sack", Trader.Items[0].Name);
        Assert.Equal(3, Trader.GetRequestPrice()!.Count);
    }

    [Fact]
    public void New_goods_wait_until_a_lesson_lets_the_town_be_saved()
    {
        var (before, isLesson) = (Trader.Items.ToList(), true);
        Player.CanSave += (ref bool canSave) =>
        {
            // Only ever forbids saving and never overrules another handler's no. The variable is
            // captured, so the ban ends when the test clears it.
            canSave &= !isLesson;
            return null;
        };
        Open("Fair");
        Clock.Advance(6.1 * 3600);
        Play(3);
        // The goods are overdue, but they may change only together with a save; otherwise the
        // saved town and the trader would differ.
        Assert.Equal(before, Trader.Items);
        isLesson = false;
        Play(3);
        Assert.NotEqual(before, Trader.Items);
    }

    [Fact]
    public void Goods_that_are_due_are_there_when_the_player_comes_and_can_be_bought()
    {
        Give("coin", 5000);
        var before = Trader.Items.ToList();
        Clock.Advance(6.1 * 3600);
        Open("Fair");
        // The goods change while the window is open, so the click below proves that the boxes show
        // the new ones and not those of before.
        Player.Current.Save(forced: true);
        Play(2);
        Assert.NotEqual(before, Trader.Items);
        Click(UIProbe.PixelOf(GUIManager.GetWindow<UINewFestivalInterface>()!.SceneObject.GetAllInChildren<FestivalBoxItem>()[0].SceneObject));
        Assert.True(Trader.Items[0].IsBought);
    }

    [Fact]
    public void What_is_loaded_twice_and_used_up_meanwhile_can_be_bought_and_isn_t_asked_for_without_end()
    {
        Give("plank", 10 - Count("plank"));
        Trader.SellingLoad(0, new(ItemDatabase.Instance["plank"], 5));
        // Loading doesn't take the planks out of the store, so the same ones could be counted
        // twice.
        Trader.SellingLoad(1, new(ItemDatabase.Instance["plank"], 5));
        // Leaves 7 planks for two boxes of 5, so 3 are missing. Sell refuses and offers to sell
        // those 3 for gems.
        Give("plank", -3);
        Assert.False(Trader.Sell(false));
        Play(0.5);
        Give("gem", 100);
        Click("Buy");
        Play(0.5);
        // 7 + 3 bought - 10 sold leaves none, and both boxes are on their way.
        Assert.Equal((0, 2), (Count("plank"), Trader.GetItemsBeeingSold().Count));
    }

    [Fact]
    public void A_sale_goes_on_while_the_town_is_closed_and_ends_whatever_the_clock_says()
    {
        Sell("wheat", 10);
        Assert.Single(Trader.GetItemsBeeingSold());
        ComeBack(after: 1);
        Assert.False(Trader.IsSold);
        // A clock set back by a year must not make the sale last a year longer; it ends after the
        // time that was left.
        Clock.Advance(-365 * 86400.0);
        Play(Trader.NextAvailableDuration + 5);
        WaitForTrader();
        Assert.True(Trader.IsPendingReward);
        // Loading with a clock even further back must not undo a finished sale or lose its reward.
        ComeBack(after: -365 * 86400.0);
        Assert.True(Trader is { IsSold: true, IsPendingReward: true });
    }

    [Fact]
    public void What_the_trader_has_with_him_is_not_lost_whatever_happens_to_its_place()
    {
        Sell("wheat", 10);
        // Null would empty the box, but not while its goods are being sold.
        Trader.SellingLoad(0, null);
        Assert.Single(Trader.GetItemsBeeingSold());
        // It was saved when there was more room.
        var saved = Trader.Serialize()!;
        // Two entries more than there is room for. Each is a clone, because a JSON node can have
        // only one parent.
        saved["sl"] = new JsonArray([.. Enumerable.Range(0, Trader.MaxSellItems + 2).Select(_ => saved["sl"]![0]!.DeepClone())]);
        Trader.Deserialize(saved);
        Assert.Equal(Trader.MaxSellItems + 2, Trader.GetItemsBeeingSold().Count);
    }

    [Fact]
    public void Of_goods_that_no_longer_exist_nothing_is_left_but_room()
    {
        var saved = Trader.Serialize()!;
        (saved["g"], saved["sl"]) = (JsonNode.Parse("""[{ "n": 9999, "c": 3, "k": 1 }, { "n": 70, "c": 3, "k": 1.5 }]"""), JsonNode.Parse("""[{ "n": 9999, "c": 3, "t": 5 }, { "n": 70, "c": 3, "t": 5 }]"""));
        // Number 9999 belongs to no item, while 70 is the plank. The unknown entry comes first in
        // both lists, so the plank has to move up into its place.
        Trader.Deserialize(saved);
        Assert.Equal("plank", Assert.Single(Trader.Items).Name);
        Assert.Equal(("plank", null), (Trader.SellingGetItem(0)?.Name, Trader.SellingGetItem(1)));
        Assert.True(Trader.IsPendingReward);
    }

    [Fact]
    public void A_lesson_lets_the_trader_speak_and_waits_for_a_purchase()
    {
        Give("coin", 2000);
        var lesson = Assets.Get<Template>("fair-lesson").Copy<SDK.Tutorial.Tutorial>();
        lesson.Begin();
        Open("Fair");
        Assert.True(lesson.IsPlaying());
        // Buys directly from the trader, without a click, and the lesson still has to notice it.
        Assert.True(Trader.Buy(Trader.Items[0], false, null));
        Play(0.5);
        Assert.False(lesson.IsPlaying());
    }

    [Fact]
    public void A_searcher_finds_something_once_an_hour_and_whoever_has_no_goods_says_so()
    {
        var searcher = (EntityTrader)EntityBase.Create(EntityDatabase.Instance["searcher"], Vector3.Zero)!;
        // TakeErrors also clears them, so the single error further down can only come from the
        // wish.
        Assert.Contains("searcher has nothing to sell", Assert.Single(TakeErrors(), error => error.Contains("nothing")));
        var paint = ItemDatabase.Instance["paint"]!;
        // Nobody has written what his wishes cost, so there are none.
        Assert.Single(searcher.FindMistakes(searcher.EntityData));
        Assert.Equal((false, null), (searcher.Request(paint), searcher.ItemRequested));
        Assert.Contains("searcher has no price for wishes", Assert.Single(TakeErrors()));
        // He finds nothing before he is hired.
        Assert.Null(searcher.Search(paint));
        searcher.Hire(searcher.HirePrices[0]);
        // A second contract is added to the first: 24 + 24 hours are 48 × 3600 = 172800 seconds.
        searcher.Hire(searcher.HirePrices[0]);
        Assert.Equal(Clocks.time + 48 * 3600L, (long)searcher.ContractEndTime);
        // Of what costs 60 coins there is just as much as the ranges say.
        Assert.Equal(2, searcher.Search(paint)![0].Count);
        // The hour isn't over, so a second search brings nothing.
        Assert.Null(searcher.Search(paint));
        Give("coin", 1000);
        searcher.BuyHired(searcher.FoundItems![0]);
        // Buying the find clears it, so it can't be bought twice.
        Assert.Equal((2, null), (Count("paint"), searcher.FoundItems));
    }

    static void Give(string item, double count)
    {
        // A negative count takes items away: -3 removes 3.
        if (count < 0)
            PlayerItems.Current.RemoveItem(ItemDatabase.Instance[item], -count, null, DisplayType.Hidden);
        else
            PlayerItems.Current.AddItem(new Item(ItemDatabase.Instance[item], count), null, ProcessMethod.NoCheck, DisplayType.Hidden);
    }

    static void Sell(string item, double count)
    {
        Give(item, count);
        Trader.SellingLoad(0, new(ItemDatabase.Instance[item], count));
        // The trader has to be available for this; afterwards he is on the road with the goods.
        Assert.True(Trader.Sell(false));
    }

    /// <summary>People on the road may hold him up.</summary>
    void WaitForTrader()
    {
        // Plays second by second for at most a minute, and the check after it makes a trader who
        // never comes fail here and not later.
        for (var i = 0; i < 60 && !Trader.IsAvailable; i++)
            Play(1);
        Assert.True(Trader.IsAvailable);
    }

    void ClickTab(int tab)
    {
        // The tabs of the window opened last, counted from 0, so 1 is the second tab.
        Click(UIProbe.PixelOf(WindowBase.Opened[^1].SceneObject.GetAllInChildren<TabItem>()[tab].SceneObject));
        Play(0.5);
    }
}
