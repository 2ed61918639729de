/*
 * Checks values that grow by level, from a base and increment or from a formula, along with the
 * prices of their upgrades. The tables come in as default sizes of storages, and Table fetches
 * them by storage name. The last test pays such a price through a storage and follows the events.
 */
namespace Tervik.SDK.Tests.Items;

public class UpgradeableValueTests : Farm
{
    public UpgradeableValueTests() => Open(storages: $$"""
        {{Barn}},
        { "storageName": "formula", "defaultSize": { "useExpression": true } },
        { "storageName": "half", "defaultSize": { "useExpression": true, "valueExpression": "LVL + 0.5" } },
        {
          "storageName": "steps", "defaultSize": { "upgradeItems": [
            { "upgradeItems": [{ "item": "coin", "count": 10 }] },
            { "level": 5, "inherited": false, "upgradeItems": [{ "item": "gem", "count": 100 }] },
            { "level": 7, "upgradeItems": [{ "item": "coin", "count": 1 }] }
          ] }
        },
        { "storageName": "late", "defaultSize": { "upgradeItems": [{ "level": 2 }] } }
        """);

    [Theory]
    [InlineData("barn", 3, 80)]
    [InlineData("formula", 3, 60)]
    [InlineData("half", 12, 12)]
    [InlineData("half", 13, 14)]
    [InlineData("steps", 3, 0)]
    public void A_value_grows_with_its_level(string table, int level, double value) => Assert.Equal(value, Table(table).SizeAtLevel(level));

    /// <summary>
    /// A step counts its own level as the first: coin x10 is x50 at level 4 and stops growing when
    /// the next step starts at 5. The gem step is not inherited, so it vanishes at 7. At level 8
    /// the third step adds 2 × 1 coin, making 52.
    /// </summary>
    [Theory]
    [InlineData(0, "coin x10")]
    [InlineData(1, "coin x20")]
    [InlineData(4, "coin x50")]
    [InlineData(5, "gem x100, coin x50")]
    [InlineData(6, "gem x200, coin x50")]
    [InlineData(8, "coin x52")]
    public void A_step_of_the_price_counts_for_each_level_it_has_been_through(int level, string price) =>
        Assert.Equal(price, string.Join(", ", Table("steps").UpgradePrice(level)!));

    [Fact]
    public void Without_steps_there_is_no_price()
    {
        Assert.Null(Table("formula").UpgradePrice());
        // Steps that start later give an empty price, unlike a table without steps, which gives
        // null.
        Assert.Empty(Table("late").UpgradePrice(1)!);
    }

    [Fact]
    public void A_copy_shares_its_prices_unless_it_is_a_deep_one()
    {
        var barn = Table("barn");
        var (shared, own) = (new UpgradeableValue(barn, 2, deepCopy: false), new UpgradeableValue(barn, 2, deepCopy: true));
        // The level alone is saved; prices and sizes are not part of the text.
        Assert.Equal((70, """{"l":2}"""), (own.Value, JSONHelper.ToText(own.Serialize())));
        barn.UpgradeItems[0].UpgradeItems[0].Count = 7;
        Assert.Equal((7, 2), (shared.UpgradePrice(0)![0].Count, own.UpgradePrice(0)![0].Count));
    }

    [Fact]
    public void A_storage_grows_when_its_price_is_paid()
    {
        var (barn, building) = (Items.GetStorage("barn"), new SceneObject("barn"));
        var told = new List<string>();
        barn.Size.OnUpgrade += level => told.Add($"level {level}");
        PlayerItems.Storage.OnStorageUpdate += (storage, place) => told.Add($"{storage.StorageName} {place}");
        Payment.OnBankWindowRequested = _ => told.Add("bank");
        Payment.OnConfirmationRequested += (_, _, _, _) => told.Add("dialog");
        Give(Plank, 3);
        Assert.True(barn.TryUpgrade(building, () => told.Add("done")));
        // One plank is left of the price of 2, so this fails quietly, without the bank or the
        // dialog.
        Assert.False(barn.TryUpgrade(building, () => told.Add("done")));
        Assert.Equal(["level 1", "barn barn", "done"], told);
        Assert.Equal((1, 60, 1), (barn.StorageLevel, barn.Size.Value, Items.ItemCount(Plank)));
    }

    static UpgradeableValue Table(string storage) => Items.GetStorage(storage).Size;
}
