/*
 * Checks the item database, the storages of a new player and the gem prices without entering a
 * town. The constructor sets up just what these need: it resets static state, opens the content,
 * adds the clocks and copies the pricing and player templates. The tests then read Items, which is
 * the current player's stock.
 */
namespace Tervik.Town.Tests;

public class ItemTests
{
    public ItemTests()
    {
        Statics.Reset();
        Assets.Open(ContentFiles.Read(ContentFiles.FindFolder()));
        new SceneObject("town").Add<Clocks>();
        Assets.Get<Template>("pricing").Copy();
        Assets.Get<Template>("player").Copy();
        // Six short steps let the copied objects start before a test reads them.
        for (var i = 0; i < 6; i++)
            Loop.Step(0.1f);
    }

    static PlayerItems Items => PlayerItems.Current;

    [Fact]
    public void Every_good_can_be_shown_made_sold_and_found_by_its_tags()
    {
        Assert.All(ItemDatabase.Instance, item => Assert.NotNull(item.Icon));
        var goods = ItemDatabase.Instance.Where(item => !item.Settings.IsCurrency).ToList();
        Assert.NotEmpty(goods);
        Assert.All(goods, item =>
        {
            Assert.True(item is { BasicPrice: > 0, BasicTime: > 0, ExpOnUse: > 0, Level: > 0 }, item.Name);
            // Exactly one tag may be a rarity, recognised by Rarity giving the same name back.
            Assert.Single(item.TagList, tag => new Rarity(tag).RarityName == tag);
        });
    }

    [Fact]
    public void A_new_player_has_something_to_begin_with_and_room_for_more()
    {
        Assert.True(Items.Coins.Count > 0 && Items.Gems.Count > 0 && Items.Goods.Count == 0);
        Assert.Equal(["barn", "silo"], Items.Storages.Select(storage => storage.StorageName));
        Assert.All(Items.Storages, storage =>
        {
            Assert.NotEmpty(storage.Items);
            Assert.True(storage.CurrentAmount < storage.Size.Value / 2);
        });
    }

    [Fact]
    public void A_friend_has_the_same_storages()
    {
        var friend = Player.Create();
        Assert.Equal(Items.Storages.Select(storage => storage.StorageName), friend.GetComponent<PlayerItems>()!.Storages.Select(storage => storage.StorageName));
    }

    [Fact]
    public void Every_upgrade_of_a_storage_gives_room_and_costs_more_than_the_last()
    {
        foreach (var size in Items.Storages.Select(storage => storage.Size))
            for (var level = 0; level < size.MaxLevel; level++)
            {
                Assert.True(size.SizeAtLevel(level + 1) > size.SizeAtLevel(level));
                // The first upgrade only has to cost something; from level 1 on, each is compared
                // with the one before.
                Assert.True(Price(size, level) > (level == 0 ? 0 : Price(size, level - 1)));
            }

        // Upgrades are paid in goods, so their amounts are weighed by basic price to make
        // different goods comparable.
        static double Price(UpgradeableValue size, int level) => size.UpgradePrice(level)!.Sum(item => item.Count * item.Data!.BasicPrice);
    }

    [Fact]
    public void Gems_never_buy_more_for_less()
    {
        // Neighbours such as 59, 60 and 61 or 3600 and 3601 lie around full minutes, hours and
        // days, where a price in steps could drop.
        int[] amounts = [1, 59, 60, 61, 600, 3600, 3601, 86400, 86401, 604800, 2_000_000];
        AssertRising(seconds => GamePricing.SpeedUpPrice(seconds));
        AssertRising(coins => GamePricing.CoinPrice(coins));
        AssertRising(length => GamePricing.TapSpeedUpTime(length));

        void AssertRising(Func<int, double> price)
        {
            var prices = amounts.Select(price).ToList();
            // Sorting must change nothing, so equal neighbours pass but a drop fails. The next
            // line rules out a price that is the same throughout.
            Assert.Equal(prices.Order(), prices);
            Assert.True(prices[0] > 0 && prices[^1] > prices[0]);
        }
    }
}
