/*
 * Checks the prices, times and rewards that AreaInfoBySize works out from formulas, and the reason
 * given when land can't be bought yet.
 */
namespace Tervik.World.Tests.Land;

/// <summary>Land with a price that grows with what was bought before, and with a part that the first has not.</summary>
public class AreaFormulaTests() : Territory("""
    "type": "AreaInfoBySize", "unlockTime": "(S + T) / 33",
    "areaPrice": [{ "item": "coin", "count": "S / 8 + T / 8" }, { "item": "gem", "count": "C - 1" }], "areaReward": [{ "item": "exp", "count": "S / 4" }]
    """)
{
    [Fact]
    public void Larger_towns_pay_more_for_land_and_clear_it_longer()
    {
        // 64 / 8 makes 8 coins, 64 / 33 is cut to 1, and a gem count of 0 is left out. For the
        // next land 128 makes 16 coins and 3.
        Assert.Equal("8 coin, 1", Offer(1));
        Land(1).TryUnlock();
        Assert.Equal("16 coin 1 gem, 3", Offer(4));
        // With the finish time set to now, the next TryUnlock opens the land without a second
        // payment: 100 - 8 = 92 coins, and 64 / 4 = 16 as reward.
        Land(1).UnlockFinishTime = Clocks.time;
        Land(1).TryUnlock();
        Assert.Equal((92, 16), (Items.Coins.Count, Items.ItemCount(3)));
        Assert.Equal("16 coin 1 gem, 3", Offer(4));
    }

    /// <summary>
    /// At level 1 land 2 lacks both level and open neighbours, and the level is named first.
    /// </summary>
    [Theory]
    [InlineData(2, 1, "#!#level_needed#!#, 3")]
    [InlineData(2, 3, "#!#neighboursfirst#!#")]
    [InlineData(1, 1, null)]
    public void Land_tells_what_is_missing(int index, int level, string? reason)
    {
        Player.Current.level = level;
        Assert.Equal(reason, AreaManager.Controller.GetAreaUnlockable(Land(index)));
    }

    static string Offer(int index) => $"{string.Join(' ', Land(index).Price.Select(item => $"{item.Count} {item.Data!.Name}"))}, {Land(index).UnlockTime}";
}
