/*
 * Buys a bundle with a shop, without one, and by a name that the bank can't match to a product,
 * and checks what the player gets, what is recorded and what must stay untouched.
 */
namespace Tervik.World.Tests.Bank;

public class BankTests : Market
{
    [Fact]
    public void A_bought_bundle_is_given_recorded_and_saved_at_once()
    {
        var told = new List<string>();
        PlayerValue.OnPurchaseCompleted += (package, price, currency) => told.Add(FormattableString.Invariant($"{package} {price} {currency}"));
        PlayerValue.OnValueReached += point => told.Add($"{point}");
        Enter();
        Give(Coin, 5);
        Buy("gems");
        // C is the 5 coins in hand and L is 1, so the bundle adds 5 + 10 * 1 = 15 coins.
        Assert.Equal((100, 5 + 15, 1, 1, 0), (Count(Gem), Count(Coin), Count(Candy), Count(Wheat), Count(Plank)));
        Assert.Equal(["gems 4.99 EUR", "1", "2", "3", "5"], told);
        Assert.Equal((1, 5), (BankBundles.BuyCount, BankBundles.BuySum));

        // The game is killed right afterwards.
        StartAnew();
        Enter();
        // Nothing here called Save, so the gems can only be there because the purchase saved the
        // game.
        Assert.Equal(100, Count(Gem));
        Assert.True(PlayerValue.Current.isPaying);
        var record = Assert.Single(PlayerValue.Current.PurchaseList);
        Assert.Equal(("gems", "gems.com.test.town", "", ""), (record.packageId, record.packageName, record.receipt, record.purchaseToken));
        Assert.Equal(499, PlayerValue.Current.GetBuySum("gems"));
    }

    [Fact]
    public void Without_a_shop_nothing_is_for_sale_and_nothing_is_given()
    {
        Enter(withShop: false);
        Assert.All(BankBundles.list!, good => Assert.False(good.CanPurchase));
        Buy("gems");
        Assert.Equal(0, Count(Gem));
        // With no offer loaded the bundle shows its default price; the decimal sign can follow the
        // culture, hence the Replace.
        Assert.Equal("4.99 $", BankBundles.getByTag("gems")!.PriceText.Replace(',', '.'));
    }

    [Fact]
    public void A_product_that_the_bank_does_not_know_changes_nothing()
    {
        Enter();
        VirtualGood.Purchase("gems");
        Assert.Equal(["Not found good for gems"], TakeErrors());
        Assert.Equal((0, 0), (Count(Gem), BankBundles.BuyCount));
    }
}
