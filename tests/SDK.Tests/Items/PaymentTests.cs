/*
 * Checks how a price is paid: from stock, with gems for missing goods, through the bank window or
 * with the help of friends. The constructor prices one missing plank at one gem and records
 * windows and dialogs in told. It also keeps the dialog's callbacks, so a test decides when the
 * player agrees or declines.
 */
namespace Tervik.SDK.Tests.Items;

public class PaymentTests : Farm
{
    readonly List<string> told = [];
    Action? confirm, dismiss;

    public PaymentTests()
    {
        Open(pricing: """, "coinToGems": [{ "value": 1, "price": 1 }]""");
        Payment.OnBankWindowRequested = id => told.Add($"bank {id}");
        Payment.OnConfirmationRequested += (items, onAccept, onDecline, price) =>
        {
            // The dialog answers nothing by itself; the payment stays open until a test calls
            // confirm or dismiss.
            told.Add($"buy {string.Join(", ", items)} for {price}?");
            (confirm, dismiss) = (onAccept, onDecline);
        };
    }

    [Fact]
    public void What_the_player_has_is_taken_without_a_question()
    {
        Give(Plank, 5);
        Give(Coin, 5);
        Pay(new(Plank, 2), new(Coin, 5));
        Assert.Equal(["accepted"], told);
        // DidPaid stays false because no gems were spent.
        Assert.Equal((3, 0, false), (Items.ItemCount(Plank), Items.Coins.Count, Payment.DidPaid));
    }

    [Fact]
    public void Missing_money_leads_to_the_bank()
    {
        Pay(new Item(Coin, 5));
        // Gem, coin and plank are all missing, yet one bank window opens, for the coin, and the
        // payment ends there.
        Pay(new(Gem, 1), new(Coin, 5), new(Plank, 1));
        Assert.Equal(["bank 1", "declined", "bank 1", "declined"], told);
    }

    [Fact]
    public void Missing_goods_are_bought_with_gems_if_the_player_agrees()
    {
        Give(Plank, 2);
        Give(Gem, 4);
        Pay(new Item(Plank, 5));
        Assert.Equal(["buy plank x3 for gem x3?"], told);
        dismiss!();
        Assert.Equal((4, 2), (Items.Gems.Count, Items.ItemCount(Plank)));

        // The kept callback still works after the refusal: 4 - 3 gems leaves 1, and the 2 planks
        // in stock are used up too.
        confirm!();
        Assert.Equal((1, 0, true), (Items.Gems.Count, Items.ItemCount(Plank), Payment.DidPaid));
        Pay(new Item(Plank, 5));
        // The missing gems are noticed on agreement, after the question: 1 gem can not cover 5.
        confirm();
        Assert.Equal(["declined", "accepted", "buy plank x5 for gem x5?", "bank 2", "declined"], told[1..]);
    }

    [Fact]
    public void The_same_gems_can_not_pay_twice()
    {
        Give(Gem, 5);
        Item[] price = [new(Gem, 5), new(Plank, 3)];
        // The price needs 5 gems itself and 3 more for the planks, so 5 are too few and the 8 held
        // later are just enough.
        Payment.Pay(price, Accept, Decline, null, showBuyDialog: false, DisplayType.Normal);
        Assert.Equal(["bank 2", "declined"], told);
        Assert.Equal(5, Items.Gems.Count);

        Give(Gem, 3);
        Payment.Pay(price, Accept, Decline, null, showBuyDialog: false, DisplayType.Normal);
        Assert.Equal("accepted", told[^1]);
        Assert.Equal(0, Items.Gems.Count);
    }

    [Fact]
    public void A_shortage_can_be_bought_without_using_anything_up()
    {
        Player.Current.level = 9;
        Give(Plank, 51);
        Give(Gem, 5);
        Payment.PurchaseShortage(new Item(Plank, 55), Accept, Decline, null, showBuyDialog: true);
        confirm!();
        // The 55 are now in stock, so nothing is missing and it is accepted without cost. The next
        // call lacks 2 planks with 1 gem left.
        Payment.PurchaseShortage(new Item(Plank, 55), Accept, Decline, null, showBuyDialog: false);
        Payment.PurchaseShortage(new Item(Plank, 57), Accept, Decline, null, showBuyDialog: false);
        Assert.Equal(["buy plank x4 for gem x4?", "accepted", "accepted", "bank 2", "declined"], told);
        Assert.Equal((55, 1), (Items.ItemCount(Plank), Items.Gems.Count));
    }

    [Fact]
    public void Friends_can_be_asked_for_what_is_missing()
    {
        Payment.OnHelpRequested += (items, onAccept, _, price, place, target) =>
        {
            told.Add($"help {items[0]} {price} {place} {target}");
            onAccept!();
        };
        Payment.Pay([new Item(Plank, 3)], Accept, Decline, new("bridge"), "repair");
        // With somebody listening for help, no purchase question is raised.
        Assert.Equal(["help plank x3 gem x3 bridge repair", "accepted"], told);
    }

    [Fact]
    public void A_payment_with_gems_is_remembered_for_half_a_second()
    {
        Payment.DidPaid = true;
        Frames(3);
        // Setting it again restarts the time: it still holds 7 frames after the first payment but
        // has run out 7 frames after this one.
        Payment.DidPaid = true;
        Frames(4);
        Assert.True(Payment.DidPaid);
        Frames(3);
        Assert.False(Payment.DidPaid);
    }

    void Pay(params Item[] items) => Payment.Pay(items, Accept, Decline, null);

    void Accept() => told.Add("accepted");

    void Decline() => told.Add("declined");
}
