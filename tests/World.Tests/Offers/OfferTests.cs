/*
 * Checks how special offers follow one another in game time. Begin loads a template with four
 * offers and lets the first one start, Wait moves the clock on, and the offer events write their
 * order into told. Buying, levelling up, restarting and a late shop then disturb that rhythm of
 * one hour on and a day off.
 */
namespace Tervik.World.Tests.Offers;

public class OfferTests : Market
{
    readonly List<string> told = [];

    static string Offer(string tag, string rest = "") => $$"""
        { "baseTag": "full", "maxBuyCount": 1, "bundleBySpendingTag": { "values": [{ "tag": "{{tag}}", "filter": { "spendingMask": ["NotSpend", "IsPaying"] } }] }{{rest}} }
        """;

    void Begin(bool withShop = true)
    {
        // Replace drops the first maxBuyCount from the "forever" offer, so -1 is the only value
        // left under that key.
        Enter(withShop, ("offers", $$"""
            {
              "type": "Template",
              "components": [{
                "type": "SpecialOffers", "conditions": { "type": "UnlockConditionPlayer" },
                "offers": [{{Offer("gems")}}, {{Offer("month", ", \"level\": 3")}}, {{Offer("year")}}, {{Offer("forever", ", \"maxBuyCount\": -1").Replace("\"maxBuyCount\": 1, ", "")}}]
              }]
            }
            """));
        // Subscribed before the template is copied, because an "end" is already heard before the
        // first "gems".
        SpecialOffers.OnOfferBegin += (offer, _) => told.Add(offer.OfferName!);
        SpecialOffers.OnOfferEnd += _ => told.Add("end");
        Assets.Get<Template>("offers").Copy();
        Player.Current.Load();
        Play(10);
    }

    void Wait(double hours)
    {
        Clock.Advance(hours * 3600);
        Play(10);
    }

    [Fact]
    public void Offers_take_turns_and_skip_what_the_player_may_not_buy()
    {
        // Begin gives "end" and "gems", then the four waits add one entry each. "month" needs
        // level 3 and is passed over.
        Begin();
        Wait(1);
        Wait(24);
        Wait(1);
        Wait(24);
        Assert.Equal(["end", "gems", "end", "year", "end", "gems"], told);
    }

    [Fact]
    public void Buying_the_offer_ends_it_and_the_next_one_keeps_its_distance()
    {
        Begin();
        Assert.Equal(50, SpecialOffers.Offer!.SaleAmount);
        Buy("gems");
        Assert.False(SpecialOffers.IsActive);
        // The pause runs from the planned end: 24 hours after the purchase is too early, 25 is
        // enough.
        Wait(24);
        Assert.False(SpecialOffers.IsActive);
        Wait(1);
        Assert.Equal("year", SpecialOffers.Offer?.OfferName);
    }

    [Fact]
    public void Reaching_an_offers_level_makes_it_the_next()
    {
        Begin();
        Player.Current.level = 3;
        Wait(1);
        Wait(24);
        Assert.Equal("month", SpecialOffers.Offer?.OfferName);
    }

    [Fact]
    public void An_offer_that_ended_while_the_game_was_closed_is_gone()
    {
        Begin();
        Player.Current.Save(forced: true);
        var end = SpecialOffers.Timeout;
        Clock.Advance(7200);
        Restart();
        Begin();
        Assert.False(SpecialOffers.IsActive);
        // The day's pause counts from the offer's own end, not from the player's return two hours
        // later.
        Assert.Equal(end + 86400, SpecialOffers.Timeout);
    }

    [Fact]
    public void An_offer_that_is_due_comes_when_a_slow_shop_has_told_what_it_sells()
    {
        Begin(withShop: false);
        Store.Connect(Shop);
        Play(10);
        Assert.Equal("gems", SpecialOffers.Offer?.OfferName);
        Wait(1);
        Store.Reload(null);
        Play(10);
        Assert.False(SpecialOffers.IsActive);
    }

    [Fact]
    public void Nothing_is_offered_that_no_shop_sells()
    {
        Begin(withShop: false);
        Wait(48);
        Assert.DoesNotContain("gems", told);
        Assert.False(SpecialOffers.IsActive);
    }
}
