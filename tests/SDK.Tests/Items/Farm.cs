/*
 * Opens a small item database and a player with an inventory for the tests of goods and prices. A
 * test calls Open, passing pieces of JSON where it needs other storages, gifts or prices, and then
 * works with Items and Give. Open registers the content, checks that it loads, and only then
 * copies the player into a scene with clocks. The ids of the constants are written into the item
 * definitions, so both always agree.
 */
namespace Tervik.SDK.Tests.Items;

/// <summary>A small farm: coins, gems and a few goods, a barn with room for 50 and a silo for crops with room for 200.</summary>
public abstract class Farm : FreshRun
{
    /// <summary>
    /// Ids outside this list, such as 97 in the tests, are unknown to the database.
    /// </summary>
    protected const int Coin = 1, Gem = 2, Exp = 3, Candy = 4, Wheat = 5, Carrot = 6, Plank = 7, Deed = 8, Key = 9, Ghost = 10;

    const string Database = """
        {
          "type": "ItemDatabase",
          "basicCurrency": "coin", "bankCurrency": "gem", "exp": "exp", "secondaryCurrency": "candy",
          "tags": ["crop", "rare", "epic"], "rarityTags": ["rare", "epic"],
          "folders": [
            { "name": "Money", "settings": { "categoryName": "Money", "isCurrency": true }, "entries": ["coin", "gem", "exp", "candy"] },
            { "name": "Goods", "settings": { "categoryName": "Goods" }, "entries": ["wheat", "carrot", "plank", "deed", "key", "ghost"] }
          ]
        }
        """;

    /// <summary>
    /// Has no filter, so it takes the goods that no other storage claims. Wheat also lands here
    /// when a test opens the farm without the silo.
    /// </summary>
    protected const string Barn = """
        { "storageName": "barn", "defaultSize": { "valueBase": 50, "valueIncrement": 10, "upgradeItems": [{ "upgradeItems": [{ "item": "plank", "count": 2 }] }] } }
        """;

    /// <summary>
    /// The filter asks for the category and the tag, which only wheat and carrot have together.
    /// </summary>
    protected const string Silo = """
        { "storageName": "silo", "filters": [{ "categories": ["Goods"], "tags": ["crop"] }], "defaultSize": { "valueBase": 200 } }
        """;

    protected static PlayerItems Items => PlayerItems.Current;

    /// <summary>Opens the farm with an empty inventory.</summary>
    protected static Player Open(string storages = $"{Barn}, {Silo}", string start = "", string pricing = "", string more = "")
    {
        // `pricing` and `more` are pasted behind the type of a component and must begin with a
        // comma unless they are empty; `more` goes into both Player and PlayerItems. `storages`
        // and `start` fill an array and need no leading comma.
        TestContent.Open(
            ("DataManager", """{ "type": "DataManager", "allAssets": ["ItemDatabase"] }"""), ("ItemDatabase", Database),
            Define("coin", Coin, "\"weight\": \"weightless\", \"basicPrice\": 1"), Define("gem", Gem, "\"weight\": \"weightless\", \"basicPrice\": 10"),
            Define("exp", Exp, "\"weight\": \"weightless\""), Define("candy", Candy, "\"weight\": \"weightless\""),
            Define("wheat", Wheat, "\"tags\": [\"crop\"], \"basicPrice\": 2, \"basicTime\": 60, \"expOnUse\": 1"),
            Define("carrot", Carrot, "\"tags\": [\"crop\", \"epic\"], \"basicPrice\": 25, \"level\": 3"),
            Define("plank", Plank, "\"tags\": [\"rare\"]"), Define("deed", Deed, "\"weight\": \"singleSlot\""),
            Define("key", Key, "\"weight\": \"weightless\""), Define("ghost", Ghost, "\"weight\": \"unstorable\""),
            ("player", $$"""
                {
                  "type": "Template", "components": [{ "type": "GamePricing" {{pricing}} }, { "type": "Player" } {{more}}],
                  "children": [{ "name": "Items", "components": [{ "type": "PlayerItems", "storages": [{{storages}}], "itemsDefault": [{{start}}] } {{more}}] }]
                }
                """));
        // Stops at a mistake in the content here, before it can show up as a puzzling value in a
        // test.
        Assert.Empty(Assets.LoadAll());
        new SceneObject("town").Add<Clocks>();
        Scenes.Active.Roots[0].Add<Delay>();
        var player = Assets.Get<Template>("player").Copy<Player>();
        Frames(6);
        return player;
    }

    /// <summary>
    /// Asserts the result, so goods that aren't taken in end the test here and not at a later
    /// count.
    /// </summary>
    protected static void Give(int id, double count) => Assert.True(Items.AddItem(id, count, null, ProcessMethod.NoCheck, DisplayType.Hidden));

    /// <summary>
    /// A comma stands in front of `rest`, so it must hold at least one field.
    /// </summary>
    static (string, string) Define(string name, int id, string rest) => (name, $$"""{ "type": "ItemData", "id": {{id}}, {{rest}} }""");
}
