/*
 * Builds a small town from JSON kept in strings, as the ground on which derived tests deal with
 * land. The constructor keeps the rule for prices, lets Open load the definitions and place the
 * town, then hands out coins. Reopen saves the player, may alter the saved land, restarts and
 * calls Open again, so a test can see what a later session makes of the save. The rule stays in a
 * field because Open writes it into the town both times.
 */
namespace Tervik.World.Tests.Land;

/// <summary>
/// Six areas of 8 by 8 cells in two rows: 0, 1 and 2, behind them 3, 4 and 5. The first is open, 2 needs level 3, 3 is frozen and 5 nobody's.
/// A house stands on 1. The first land costs 10 coins and opens at once, all other 20 and takes 100 seconds. The rewards are 1 and 3 gems.
/// </summary>
public abstract class Territory : FreshRun
{
    /// <summary>
    /// Coin and Gem also go into the item definitions in Open as ids, so the tests and the JSON
    /// agree on them.
    /// </summary>
    protected const int Coin = 1, Gem = 2, House = 21;

    const string Database = """
        {
          "type": "ItemDatabase", "basicCurrency": "coin", "bankCurrency": "gem", "exp": "exp", "secondaryCurrency": "candy",
          "folders": [{ "name": "Money", "settings": { "categoryName": "Money", "isCurrency": true }, "entries": ["coin", "gem", "exp", "candy"] }]
        }
        """;

    /// <summary>
    /// A fragment without outer braces, as Open sets it between the braces of a component beside
    /// the AreaManager. A subclass that passes its own rule has to leave them out too.
    /// </summary>
    const string Table = """
        "type": "AreaInfoByOrder", "orderedInfo": [
          { "price": [{ "item": "coin", "count": 10 }], "rewards": [{ "item": "gem", "count": 1 }] },
          { "price": [{ "item": "coin", "count": 20 }], "rewards": [{ "item": "gem", "count": 3 }], "unlockTime": 100 }
        ]
        """;

    readonly string rule;

    protected Territory(string rule = Table)
    {
        // Has to come before Open, which writes the rule into the town.
        this.rule = rule;
        Open();
        // Comes after Open, since the inventory is part of the town. By the default table 100
        // coins pay for the first land at 10 and four more at 20, with 10 left over. Reopen does
        // not hand them out again, so what was spent stays spent.
        Items.AddItem(Coin, 100, null, ProcessMethod.NoCheck, DisplayType.Hidden);
    }

    /// <summary>
    /// Looked up anew at each use, because Reopen builds another town with another inventory.
    /// </summary>
    protected static PlayerItems Items => PlayerItems.Current;

    protected static Area Land(int index) => AreaManager.GetArea(index)!;

    /// <summary>
    /// Keeps the order of the arguments: areas 4 and 1 give "4 1".
    /// </summary>
    protected static string Names(params Area[] areas) => string.Join(' ', areas.Select(area => area.Index));

    protected void Open()
    {
        TestContent.Open(
            ("General", """{ "type": "General" }"""),
            ("DataManager", """{ "type": "DataManager", "allAssets": ["General", "ItemDatabase", "EntityDatabase"] }"""),
            ("ItemDatabase", Database), Define("coin", Coin), Define("gem", Gem), Define("exp", 3), Define("candy", 4),
            ("EntityDatabase", """{ "type": "EntityDatabase", "components": [{ "type": "ComponentMapObject" }], "folders": [{ "name": "Houses", "settings": { "categoryName": "Houses" }, "entries": ["house"] }] }"""),
            ("house", """{ "type": "EntityData", "id": 1, "prefab": "body", "components": [{ "type": "ComponentMapObjectData", "size": [2, 1, 2] }] }"""),
            ("body", """{ "type": "Template" }"""),
            ("plan", """{ "type": "EntityDefaults", "entities": [{ "number": 10, "entity": "house", "position": [0, 0, -4] }] }"""),
            ("works", """{ "type": "Template", "components": [{ "type": "ZoneProgressAnimationControl", "animationPrefab": "@work" }] }"""),
            ("work", """{ "type": "Template", "components": [{ "type": "ZoneProgressAnimation" }] }"""),
            ("town", $$"""
                {
                  "type": "Template",
                  "children": [
                    { "name": "Clock", "components": [{ "type": "Clocks" }, { "type": "Delay" }] },
                    { "name": "Camera", "position": [30, 24.5, 30], "angles": [30, 225, 0], "components": [{ "type": "GameCamera" }, { "type": "Camera" }] },
                    { "name": "Map", "components": [{ "type": "Map", "size": [24, 16] }] },
                    { "name": "Selection", "components": [{ "type": "AreaSelection", "doAnimate": true, "patterns": [{{string.Join(", ", Enumerable.Repeat("\"0 0 1 1\"", 20))}}] }] },
                    {
                      "name": "Land", "components": [{ {{rule}} }, { "type": "AreaManager", "customController": ".", "disableDragFromLockedAreas": true }],
                      "children": [
                        {{Lay(0, "\"unlockedByDefault\": true")}}, {{Lay(1)}}, {{Lay(2, "\"level\": 3")}},
                        {{Lay(3, "\"mode\": \"frozen\"")}}, {{Lay(4)}}, {{Lay(5, "\"mode\": \"blocker\"")}}
                      ]
                    },
                    {
                      "name": "Player", "components": [{ "type": "GamePricing", "timeToGems": [{ "value": 1, "price": 10 }], "tapSpeedup": [{ "value": 100, "price": 30 }] }, { "type": "Player" }],
                      "children": [{ "name": "Items", "components": [{ "type": "PlayerItems", "storages": [{ "storageName": "barn" }] }] }, { "name": "Entities", "components": [{ "type": "PlayerEntities", "defaults": "plan" }] }]
                    }
                  ]
                }
                """));
        // LoadAll has to return nothing, so a mistake in the JSON above ends the test here and not
        // later as odd behaviour of the town.
        Assert.Empty(Assets.LoadAll());
        ComponentMapObject.InitSizes();
        // The definitions have to be loaded and the sizes known by now, as copying the template
        // places the town.
        Assets.Get<Template>("town").Copy();
        Play(3);
    }

    /// <param name="damage">Changes what was saved of the land.</param>
    protected void Reopen(double after = 0, Func<string, string>? damage = null)
    {
        // Forced, so that the save is written now and the next Open has something to load.
        Player.Current.Save(forced: true);
        if (damage != null)
        {
            // Works on a copy and replaces the entry for land alone. It is written back before the
            // restart, so the Open below meets the changed text.
            var profile = new Dictionary<string, string>(Player.param);
            profile[AreaSavedata.NameShort] = damage(profile[AreaSavedata.NameShort]);
            PlayerProfileLocal.SaveToPrefs(profile, PlayerProfile.GetPassword(Player.Sole), "data_0");
        }
        Restart();
        // The time away passes between the two towns, so the second one has to work it out while
        // loading.
        Clock.Advance(after);
        Open();
    }

    /// <summary>
    /// Index 5 lies in column 5 % 3 = 2 and row 5 / 3 = 1, which gives x = 8 and z = 4. Neighbours
    /// are 8 apart and 8 wide, so they touch without a gap. Passing more replaces the default, mode
    /// included.
    /// </summary>
    static string Lay(int index, string more = "\"mode\": \"normal\"") => $$"""
        { "name": "Land {{index}}", "position": [{{8 * (index % 3) - 8}}, 0, {{8 * (index / 3) - 4}}], "components": [{ "type": "Area", "index": {{index}}, "size": [8, 0, 8], {{more}} }] }
        """;

    static (string, string) Define(string name, int id) => (name, $$"""{ "type": "ItemData", "id": {{id}}, "weight": "weightless", "basicPrice": 1 }""");
}
