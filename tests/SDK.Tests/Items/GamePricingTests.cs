/*
 * Checks what waiting, tapping and goods cost, and how other features can change these prices. The
 * constructor opens the farm with small price tables, and the expected numbers are worked out from
 * them. A row applies up to and including its value, and anything longer uses the last row. The
 * expression set for an entry or its category then changes that result.
 */
namespace Tervik.SDK.Tests.Items;

public class GamePricingTests : Farm
{
    static ItemData Bread => Item.Get(Wheat)!;

    public GamePricingTests() => Open(pricing: """
        , "timeToGems": [{ "value": 60, "price": 1 }, { "value": 100, "expression": "L * V" }, { "value": 3600, "price": 20 }],
        "settingsExpressions": [{ "entry": "coin", "expression": "X * 1.25" }, { "entry": "wheat" }],
        "settingsMassExpressions": [{ "entry": "coin", "expression": "NUM / 4" }],
        "coinToGems": [{ "value": 1000000, "expression": "V / 10" }],
        "tapSpeedup": [{ "value": 10, "expression": "2.9" }, { "value": 100, "price": 7 }],
        "tapSettingsExpressions": [{ "entry": "coin", "expression": "X / 2" }]
        """);

    [Theory]
    [InlineData(-5, 0)]
    [InlineData(0, 0)]
    [InlineData(60, 1)]
    [InlineData(61, 305)]
    [InlineData(100, 500)]
    [InlineData(9999, 20)]
    public void Waiting_costs_what_its_row_says(int seconds, double price)
    {
        // The middle row multiplies by the level: 61 seconds cost 5 * 61 = 305 and 100 cost 500.
        // 60 still belongs to the first row, and no time or less costs nothing.
        Player.Current.level = 5;
        Assert.Equal(price, GamePricing.SpeedUpPrice(seconds));
    }

    [Fact]
    public void A_category_can_have_prices_of_its_own()
    {
        // The gem shares the money category with the coin and gets its expression: 20 * 1.25 = 25.
        // Wheat has an entry without an expression and keeps 20.
        Assert.Equal(25, GamePricing.SpeedUpPrice(3600, Item.Gem));
        Assert.Equal(20, GamePricing.SpeedUpPrice(3600, Bread));
        // The 2.9 of the first row is cut to 2, while the 7 / 2 = 3.5 for the gem becomes 4. Bread
        // has no tap setting and keeps 7.
        Assert.Equal((2, 7, 4, 7), (GamePricing.TapSpeedUpTime(10), GamePricing.TapSpeedUpTime(999), GamePricing.TapSpeedUpTime(99, Item.Gem), GamePricing.TapSpeedUpTime(99, Bread)));
    }

    [Fact]
    public void Several_timers_together_are_cheaper()
    {
        var (slow, quick, money) = (new Timer(3600, Bread), new Timer(0, Bread), new Timer(3600, Item.Coin));
        // One timer gets the usual discount of 0.2, so 20 becomes 16. Below, the null and the
        // finished timer add nothing, and 40 becomes 32.
        Assert.Equal(16, GamePricing.SpeedUpPrice([slow]));
        Assert.Equal(32, GamePricing.SpeedUpPrice([slow, null, slow, quick]));
        // The sum is 20 + 25 = 45. With money among two timers the discount is 2 / 4 = 0.5, and
        // the 22.5 that remain end as 22.
        Assert.Equal(22, GamePricing.SpeedUpPrice([slow, money]));
        Assert.Equal(0, GamePricing.SpeedUpPrice([quick, null]));
        Assert.Equal(0, GamePricing.SpeedUpPrice((GamePricing.IHandle?)null));
        Assert.Equal((0, 0, 0.2f), (GamePricing.MassSpeedUpDiscount(null), GamePricing.MassSpeedUpDiscount([null]), GamePricing.MassSpeedUpDiscount([slow])));
    }

    [Fact]
    public void Goods_cost_at_least_a_gem_each_and_money_what_it_is_worth()
    {
        Assert.Equal(5, GamePricing.ItemPrice(new Item(Plank, 5)));
        // Five carrots are worth 125 coins, which is 12.5 gems. Planks have no basic price and
        // fall back to one gem each, while coins may cost less than that. In a list the unknown id
        // and the null add nothing.
        Assert.Equal(12.5, GamePricing.ItemPrice(new Item(Carrot, 5)));
        Assert.Equal(0.5, GamePricing.ItemPrice(new Item(Coin, 5)));
        Assert.Equal(17.5, GamePricing.ItemPrice([new Item(Plank, 5), new Item(Carrot, 5), new Item(97, 5), null]));
    }

    [Fact]
    public void A_tutorial_can_make_waiting_free()
    {
        var modified = 0;
        GamePricing.PriceCalculationModified += () => modified++;
        GamePricing.TimePriceCalculate += MakeFree;
        Assert.Equal((0, 0), (GamePricing.SpeedUpPrice(3600), GamePricing.SpeedUpPrice(3600, Item.Coin)));
        GamePricing.TimePriceCalculate -= MakeFree;
        // One for adding the handler and one for removing it; asking for prices doesn't count.
        Assert.Equal((20, 2), (GamePricing.SpeedUpPrice(3600), modified));

        // A named function, because removing a handler needs the same one that was added, and a
        // second lambda would not match.
        static void MakeFree(ref double price) => price = 0;
    }

    [Fact]
    public void Features_can_change_the_values_of_an_item_for_a_while()
    {
        Assert.Equal((2, 60, 1), (Bread.FinalPrice(), Bread.FinalTime(), Bread.FinalExp()));
        GamePricing.PriceMultiplier.Register(Wheat, "event", (ref double price) => price *= 5);
        // Takes the place of the first "event" entry: 2 * 2 + 1 = 5, where 5 times the price would
        // have led to 11. Removing "event" leaves 2 + 1 = 3.
        GamePricing.PriceMultiplier.Register(Wheat, "event", (ref double price) => price *= 2);
        GamePricing.PriceMultiplier.Register(Wheat, "gift", (ref double price) => price += 1);
        Assert.Equal(5, Bread.FinalPrice());
        GamePricing.PriceMultiplier.Unregister(Wheat, "nobody");
        GamePricing.PriceMultiplier.Unregister(Wheat, "event");
        Assert.Equal(3, Bread.FinalPrice());

        // Switching the component off and on drops the "gift" that is still registered, so the
        // price is the basic 2 again.
        var pricing = Player.Current.Get<GamePricing>()!;
        (pricing.IsEnabled, pricing.IsEnabled) = (false, true);
        Assert.Equal((2, 0), (Bread.FinalPrice(), GamePricing.GetFinalPrice(null)));
    }

    sealed record Timer(int Seconds, DatabaseEntry Entry) : GamePricing.IHandle
    {
        /// <summary>
        /// Implemented explicitly because C# allows no member with the name of its own type.
        /// </summary>
        int GamePricing.IHandle.Timer => Seconds;
    }
}
