/*
 * Checks the bank window in its two modes: without a store it trades gems for coins, with
 * LocalStore enabled it sells bundles for money. The tests switch the store on or off first, open
 * a page, let it settle with Play, and then read texts and item counts or click a price.
 */
namespace Tervik.Town.Tests.Bank;

public class BankWindowTests : TownRun
{
    public BankWindowTests() => Enter();

    [Fact]
    public void Without_a_store_the_bank_changes_gems_and_coins()
    {
        Payment.ShowBank(Item.CoinID);
        Play(2);
        Assert.DoesNotContain(TextsInSight(), text => text.Contains('$'));
        var (gems, coins) = (Count("gem"), Count("coin"));
        // The button is found by its price of 4 gems, which buys 100 coins.
        Click("4");
        Play(3);
        Assert.Equal((gems - 4, coins + 100), (Count("gem"), Count("coin")));
        Assert.Contains($"{coins + 100}", TextsInSight());
    }

    [Theory]
    [InlineData("coin", false)]
    [InlineData("gem", false)]
    [InlineData("ticket", false)]
    [InlineData("coin", true)]
    [InlineData("gem", true)]
    public void The_more_somebody_gets_the_more_is_in_the_picture(string item, bool withStore)
    {
        Scenes.Find<LocalStore>(withInactive: true)!.IsEnabled = withStore;
        UIBank.ShowPage(ItemDatabase.Instance[item]!.ID);
        Play(2);
        // A dollar sign marks an offer for money, so this keeps the offers that belong to the mode
        // under test.
        var offers = GUIManager.GetWindow<UIBank>()!.SceneObject.GetAllInChildren<BankItem>().Where(offer => TextsOf(offer).Any(text => text.Contains('$')) == withStore).ToList();
        // With a single offer the check for distinct pictures would pass without comparing
        // anything.
        Assert.True(offers.Count > 1);
        Assert.Distinct(offers.Select(offer => offer.SceneObject.GetAllInChildren<Image>().First(image => image.IsEnabled && image.Sprite != null).Sprite));

        static IEnumerable<string> TextsOf(BankItem offer) => offer.SceneObject.GetAllInChildren<Text>().Select(text => text.Value);
    }

    [Fact]
    public void With_a_store_bundles_are_bought_and_the_stickers_go_with_the_window()
    {
        Scenes.Find<LocalStore>(withInactive: true)!.IsEnabled = true;
        UIBank.Open(Item.GemID, adsSticker: true);
        Play(2);
        Assert.Contains("No ads", TextsInSight());
        var gems = Count("gem");
        Click("1.99 $");
        Play(0.5);
        Click("Take it");
        Play(1);
        Assert.Equal(gems + 80, Count("gem"));
        // The page is opened again without the sticker argument, so a sticker left over from the
        // first window would show here.
        UIBank.ShowPage(Item.GemID);
        Play(2);
        Assert.DoesNotContain("No ads", TextsInSight());
    }

    [Fact]
    public void A_running_offer_with_what_is_missing_goes_before_the_bank_and_ends_with_its_time()
    {
        Scenes.Find<LocalStore>(withInactive: true)!.IsEnabled = true;
        var offers = Scenes.Find<SpecialOffers>()!;
        offers.Begin(offers.Offers[0]);
        Play(0.5);
        Press(Key.Escape);
        Play(0.5);
        // The offer's own window was closed with Escape; asking for the bank has to bring it up
        // again.
        Payment.ShowBank(Item.GemID);
        Assert.True(GUIManager.IsWindowOpened<UISuperOfferInterface>());
        // Moves the clock by exactly the time left: with a timeout of 1000 and the time at 940, by
        // 60.
        Clock.Advance(SpecialOffers.Timeout - Clocks.time);
        Play(3);
        Assert.False(GUIManager.IsWindowOpened<UISuperOfferInterface>());
        Assert.Null(UIProbe.Find("Offer"));
    }
}
