/*
 * Sets up the game for tests that buy: JSON files describe bundles, boosters and bonuses, and
 * Enter opens the game with them and connects the shop. Subclasses then call Buy or Subscribe,
 * which go through Store to the FakeStore and come back as a completed purchase. EnterAgain saves
 * and restarts, so a test can see what survives in the save.
 */
namespace Tervik.World.Tests.Bank;

/// <summary>A place with a bank: a pack of gems, two subscriptions and a bundle that grants boosters for good.</summary>
public abstract class Market : Hamlet
{
    private protected FakeStore Shop { get; private set; } = new();

    /// <summary>
    /// Month raises Fertilizer and Subscribtion, year only Subscribtion, forever Multitool and
    /// Fertilizer; lift passes the level of Subscribtion on to DoubleBoardReward. A file given to
    /// Enter under the same name takes the place of the one here.
    /// </summary>
    static readonly (string, string)[] content =
    [
        ("DataManager", """
            {
              "type": "DataManager", "bundles": "BundleManager",
              "allAssets": ["ItemDatabase", "EntityDatabase", "PlayerExperience", "QuestDatabase", "TaskDatabase", "VIP"]
            }
            """),
        ("BundleManager", """{ "type": "BundleManager", "defaultIndentifier": "com.test.town" }"""),
        ("VIP", """
            {
              "type": "VIP", "unsufficientFundsCooldown": 3600, "bonuses": ["room", "seeds", "shared", "lift"],
              "settings": [
                { "boosterType": "Multitool", "containedInBundles": ["forever"], "bonuses": ["shared"] },
                { "boosterType": "Fertilizer", "containedInBundles": ["month", "forever"], "bonuses": ["shared"] },
                { "boosterType": "Subscribtion", "cappedLevel": true, "containedInBundles": ["month", "year"], "bonuses": ["room", "seeds", "lift"] },
                { "boosterType": "DoubleBoardReward" }
              ]
            }
            """),
        ("room", """{ "type": "BonusStorage", "storageTag": "barn", "size": { "valueBase": 500 } }"""),
        ("seeds", """{ "type": "BonusItem", "item": "carrot", "maxCountExp": "2 + L", "cooldownExp": "600" }"""),
        ("shared", """{ "type": "BonusAbility" }"""),
        ("lift", """{ "type": "BonusBooster", "booster": "DoubleBoardReward" }"""),
        ("bank", """
            {
              "type": "Template",
              "components": [{ "type": "BankBundles", "savedList": [
                {
                  "tag": "gems", "price": 4.99,
                  "bundleContent": [
                    { "item": { "item": "gem", "count": "100" } }, { "item": { "item": "coin", "count": "C + 10 * L" } },
                    { "item": { "item": "candy", "count": "1" } }, { "item": { "item": "wheat", "count": "1" } }, { "item": { "item": "plank", "count": "1" } }
                  ]
                },
                { "tag": "full", "price": 9.99 }, { "tag": "month", "price": 3 }, { "tag": "year", "price": 30 }, { "tag": "forever", "price": 20 }
              ] }]
            }
            """),
    ];

    /// <summary>Starts the game. The shop has told its offers before the player's game is loaded.</summary>
    protected Player Enter(bool withShop = true, params (string, string)[] more) => Open("", () =>
    {
        VIP.Init();
        BillingEvents.SubscribeEvents();
        Assets.Get<Template>("bank").Copy();
        // Connecting comes last, because the fake looks up its prices in BankBundles, which the
        // copied template has to fill first.
        if (withShop)
            Store.Connect(Shop);
    }, [.. content.ExceptBy(more.Select(file => file.Item1), file => file.Item1), .. more]);

    /// <summary>
    /// Files in more have to be given again, since Enter starts from content each time.
    /// </summary>
    protected void EnterAgain(bool withShop = true, params (string, string)[] more)
    {
        Player.Current.Save(forced: true);
        Restart();
        Enter(withShop, more);
    }

    protected static void Buy(string tag) => Store.Buy(BankBundles.getByTag(tag)!.ShopTag);

    private protected void Subscribe(string tag, double days, bool isRenewing)
    {
        // The period is set before buying, because the purchase completes within Buy and the
        // period may be asked for straight away.
        Shop[tag] = new(Time.LocalNow.AddDays(days), isRenewing);
        Buy(tag);
    }
}
