/*
 * Builds task generators from small JSON snippets and checks the orders they draw: counts,
 * rewards, limits, levels and weights. Market opens a town with one generator named "market",
 * whose folder supplies the settings, and Generator looks it up again on each use. Drawing is
 * random, so tests either sort the lines through Lines, repeat the draw, or allow a range.
 */
namespace Tervik.World.Tests.Orders;

public class GenerationTests : Hamlet
{
    const string Crops = """{ "items": [{ "item": "carrot" }] }, { "items": [{ "item": "wheat" }] }""";

    static TaskData Generator => TaskDatabase.Instance["market"]!;

    [Fact]
    public void The_lines_share_the_price_and_are_paid_for()
    {
        Market(Crops, """ "taskPrice": "200", "taskSize": "5", "itemDropProbability": "-1", "currencyRewards": [{ "type": "coin" }, { "type": "exp", "priceFormula": "C / 2" }] """);
        var order = Generator.Generate()!;
        // Two lines share 200, so each is filled up to about 100 in value. The owner checked below
        // is the id 8 that Market writes.
        Assert.Equal([("carrot", 10), ("wheat", 4)], Lines(order));
        Assert.Equal([("coin", 200), ("exp", 7)], order.Rewards.Select(reward => (reward!.Name, (int)reward.Count)));
        Assert.Equal((QuestState.Active, 8), (order.State, order.OwnerID));
    }

    [Fact]
    public void What_one_line_has_too_much_the_others_make_up_for()
    {
        // 586.32 over three lines is about 195 each, which whole items can't hit exactly. Ten runs
        // must still agree, whatever order the lines are drawn in.
        Market($$"""{{Crops}}, { "items": [{ "item": "plank" }] }""", """ "taskPrice": "586.32", "taskSize": "4.58" """);
        Player.Current.level = 10;
        for (var i = 0; i < 10; i++)
            Assert.Equal([("carrot", 20), ("plank", 4), ("wheat", 8)], Lines(Generator.Generate()!));
    }

    [Fact]
    public void What_costs_nothing_is_asked_for_once()
    {
        Market("""{ "items": [{ "item": "exp" }] }, { "items": [{ "item": "carrot" }] }""", """ "taskPrice": "100", "currencyRewards": [{ "type": "coin" }] """);
        // The range applies to both lines and catches a zero as well as a runaway count from
        // sharing a price among items that cost nothing.
        for (var i = 0; i < 20; i++)
            Assert.All(Generator.Generate()!.Tasks, task => Assert.InRange(task.Count, 1, 100));
    }

    [Fact]
    public void Single_orders_are_paid_each_for_its_own()
    {
        Market(Crops, """ "taskPrice": "200", "taskSize": "5", "itemDropProbability": "-1", "currencyRewards": [{ "type": "coin" }] """);
        for (var i = 0; i < 10; i++)
        {
            var order = Generator.Generate(null, separateTasks: true)!;
            // With separate tasks a null entry divides the rewards, so two lines give reward,
            // null, reward, and index 2 pays for the second line.
            Assert.Equal(3, order.Rewards.Count);
            Assert.Null(order.Rewards[1]);
            Assert.Equal(order.Tasks.Select(task => task.Count * task.Data!.BasicPrice), [order.Rewards[0]!.Count, order.Rewards[2]!.Count]);
            Assert.All(Generator.GenerateMulti(null), single => Assert.Equal(single.Tasks[0].Count * single.Tasks[0].Data!.BasicPrice, single.Rewards[0]!.Count));
        }
    }

    /// <summary>
    /// Halves go to the even neighbour, so 2.5 gives 2 and 3.5 gives 4. A limit of 0 still yields
    /// an order, only without lines. The group allows nine repeats and the size is large, which
    /// leaves the limit to decide.
    /// </summary>
    [Theory]
    [InlineData("2.5", 2)]
    [InlineData("3.5", 4)]
    [InlineData("0", 0)]
    public void The_limit_of_lines_is_rounded(string limit, int lines)
    {
        Market("""{ "maxCount": 9, "allowDuplicates": true, "items": [{ "tags": ["crop"] }] }""", $$""" "taskSize": "99", "taskPositionsMax": "{{limit}}" """);
        Assert.Equal(lines, Generator.Generate()!.Tasks.Count);
    }

    [Fact]
    public void An_order_for_a_wanted_item_asks_for_nothing_else()
    {
        // Size and line limit are both 0, yet the wanted wheat gets its line. An item missing from
        // the request list gives null, or an empty result from GenerateMulti.
        Market(Crops, """ "taskSize": "0", "taskPositionsMax": "0" """);
        Assert.Equal("wheat", Assert.Single(Generator.Generate(ItemDatabase.Instance["wheat"]!)!.Tasks).Name);
        Assert.Null(Generator.Generate(ItemDatabase.Instance["plank"]!));
        Assert.Empty(Generator.GenerateMulti(ItemDatabase.Instance["plank"]!));
    }

    [Fact]
    public void Nobody_asks_for_what_the_player_can_not_make_yet()
    {
        // The first group has no minLevel, so plank is held back by its own requirement, while
        // wheat waits for the minLevel of its group. Level 4 satisfies both.
        Market("""{ "maxCount": 9, "items": [{ "tags": ["rare"] }, { "item": "carrot" }] }, { "minLevel": 2, "items": [{ "item": "wheat" }] }""", """ "taskSize": "99" """);
        Assert.Equal(["carrot"], Generator.Generate()!.Tasks.Select(task => task.Name));
        Player.Current.level = 4;
        Assert.Equal(["carrot", "plank", "wheat"], Generator.Generate()!.Tasks.Select(task => task.Name).Order());
    }

    /// <summary>
    /// Each case lists what is left before every draw, always taking the first entry. With two
    /// draws and no duplicates, "carrot wheat" shrinks to "wheat"; with one draw the whole group is
    /// gone after it.
    /// </summary>
    [Theory]
    [InlineData(false, 1, "carrot wheat")]
    [InlineData(false, 2, "carrot wheat, wheat")]
    [InlineData(true, 2, "carrot wheat, carrot wheat")]
    public void Drawing_takes_what_may_not_come_again(bool allowDuplicates, int maxCount, string left)
    {
        Market($$"""{ "maxCount": {{maxCount}}, "allowDuplicates": {{(allowDuplicates ? "true" : "false")}}, "items": [{ "item": "carrot" }, { "item": "wheat" }] }""", "");
        var list = Generator.RequestList.ParseList(null, null);
        var seen = new List<string>();
        while (list.List.Count > 0)
        {
            seen.Add(string.Join(' ', list.List.Select(entry => entry.Item.Name)));
            // Both entries weigh 1, so the total must shrink together with the list.
            Assert.Equal(list.List.Count, list.MaxWeight);
            list.Use(list.List[0]);
        }
        Assert.Equal(left, string.Join(", ", seen));
        // Use only changed the parsed list: parsing again gives both entries back.
        Assert.Equal(2, Generator.RequestList.ParseList(null, null).List.Count);
    }

    [Fact]
    public void A_limit_for_a_kind_of_goods_holds_for_each_order_anew()
    {
        // The limit is an expression that follows the player's level: one line at first, two at
        // level 2. Three orders in a row show that the count starts afresh.
        Market("""{ "maxCount": 9, "items": [{ "tags": ["crop"] }] }""", """ "taskSize": "99" """, """, "limitations": [{ "tags": ["crop"], "maxCount": "L" }]""");
        for (var i = 0; i < 3; i++)
            Assert.Single(Generator.Generate()!.Tasks);
        Player.Current.level = 2;
        Assert.Equal(2, Generator.Generate()!.Tasks.Count);
    }

    [Fact]
    public void Heavier_items_come_more_often_and_weights_can_follow_the_stock()
    {
        Market("""{ "weight": 1, "items": [{ "item": "carrot" }] }, { "weight": 3, "items": [{ "item": "wheat" }] }""", "");
        var wheat = Enumerable.Range(0, 1000).Count(_ => Generator.RequestList.FindRandom((Expression?)null)!.Name == "wheat");
        // Weights 1 and 3 make 750 of 1000 the expected share, and the range leaves room for
        // chance.
        Assert.InRange(wheat, 700, 800);
        var hunger = new Expression("W * max(0, 10 - C)");
        // With nothing in stock the weights are 1 * 10 + 3 * 10 = 40. Ten wheat bring its weight
        // to 3 * 0, so only carrot can be drawn.
        Assert.Equal(40, Generator.RequestList.GetTotalWeight(hunger, null));
        Give(Wheat, 10);
        Assert.Equal("carrot", Generator.RequestList.FindRandom(hunger)!.Name);
    }

    [Fact]
    public void Rewards_tell_where_an_item_can_be_had()
    {
        Open("", ("TaskDatabase", """{ "type": "TaskDatabase", "entries": ["wheel", "market"] }"""),
            ("wheel", """{ "type": "TaskData", "id": 1, "rewardList": { "sourceList": [{ "minLevel": 50, "items": [{ "item": "gem" }] }] } }"""),
            ("market", """{ "type": "TaskData", "id": 2, "premadeQuests": [{ "id": 0, "rewards": [{ "item": "gem", "count": 1 }] }] }"""));
        // The wheel counts although its gem needs level 50, so the lookup ignores the player's
        // level. Rewards of premade quests count as well.
        Assert.Equal(["wheel", "market"], TaskDatabase.Instance.GetProducers(Item.Gem).Select(generator => generator.Name));
        Assert.Empty(TaskDatabase.Instance.GetProducers(Item.Coin));
    }

    static IEnumerable<(string, int)> Lines(QuestInfo order) => order.Tasks.Select(task => (task.Name, (int)task.Count)).Order();

    /// <summary>
    /// The text in more lands right behind the sourceList array, so it must begin with a comma.
    /// </summary>
    void Market(string groups, string settings, string more = "") => Open("",
        ("TaskDatabase", $$"""{ "type": "TaskDatabase", "folders": [{ "name": "Trade", "settings": { {{settings}} }, "entries": ["market"] }] }"""),
        ("market", $$"""{ "type": "TaskData", "id": 8, "requestList": { "sourceList": [{{groups}}] {{more}} } }"""));
}
