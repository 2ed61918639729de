namespace Tervik.World.Tests.Quests;

/// <summary>A small place where carrots and wheat grow and people ask for things. Level 1 takes 100 experience, level 2 takes 200 and so on.</summary>
public abstract class Hamlet : FreshRun
{
    protected const int Coin = 1, Gem = 2, Exp = 3, Candy = 4, Carrot = 5, Wheat = 6, Plank = 7;

    const string Items = """
        {
          "type": "ItemDatabase", "basicCurrency": "coin", "bankCurrency": "gem", "exp": "exp", "secondaryCurrency": "candy",
          "tags": ["crop", "rare"], "rarityTags": ["rare"],
          "folders": [
            { "name": "Money", "settings": { "categoryName": "Money", "isCurrency": true }, "entries": ["coin", "gem", "exp", "candy"] },
            { "name": "Goods", "settings": { "categoryName": "Goods" }, "entries": ["carrot", "wheat", "plank"] }
          ]
        }
        """;

    /// <summary>How many quests the player may have at a time.</summary>
    protected int MostQuests { get; set; } = 3;

    protected static PlayerItems Inventory => PlayerItems.Current;

    /// <summary>Everything that was told by a <see cref="Tell"/>, in order.</summary>
    protected static List<string> Told => Tell.Told;

    /// <summary>Starts the game with what was saved, if anything was.</summary>
    /// <param name="lines">The lines of quests.</param>
    /// <param name="more">Further content; it takes the place of what has the same name here.</param>
    protected Player Open(string lines = "", params (string Path, string Json)[] more) => Open(lines, () => { }, more);

    /// <inheritdoc cref="Open(string, ValueTuple{string, string}[])"/>
    /// <param name="prepare">What else wakes before the player does.</param>
    protected Player Open(string lines, Action prepare, params (string Path, string Json)[] more)
    {
        (string Path, string Json)[] usual =
        [
            ("DataManager", """{ "type": "DataManager", "allAssets": ["ItemDatabase", "EntityDatabase", "PlayerExperience", "QuestDatabase", "TaskDatabase"] }"""),
            ("ItemDatabase", Items), ("EntityDatabase", """{ "type": "EntityDatabase" }"""),
            Define("coin", Coin, "\"weight\": \"weightless\", \"basicPrice\": 1"), Define("gem", Gem, "\"weight\": \"weightless\", \"basicPrice\": 10"),
            Define("exp", Exp, "\"weight\": \"weightless\""), Define("candy", Candy, "\"weight\": \"weightless\""),
            Define("carrot", Carrot, "\"tags\": [\"crop\"], \"basicPrice\": 10"), Define("wheat", Wheat, "\"tags\": [\"crop\"], \"basicPrice\": 25"),
            Define("plank", Plank, "\"tags\": [\"rare\"], \"basicPrice\": 50, \"level\": 4"),
            ("PlayerExperience", """{ "type": "PlayerExperience" }"""),
            ("QuestDatabase", """{ "type": "QuestDatabase" }"""),
            ("TaskDatabase", """{ "type": "TaskDatabase" }"""),
            ("player", $$"""
                {
                  "type": "Template", "components": [{ "type": "GamePricing" }, { "type": "Player" }],
                  "children": [
                    { "name": "Items", "components": [{ "type": "PlayerItems", "storages": [{ "storageName": "barn", "defaultSize": { "valueBase": 100 } }] }] },
                    { "name": "Quests", "components": [{ "type": "QuestManager", "isEnabled": true, "maxQuestsActive": {{MostQuests}}, "questGroups": [{{lines}}] }] }
                  ]
                }
                """),
        ];
        TestContent.Open([.. usual.Where(file => !more.Any(other => other.Path == file.Path)), .. more]);
        Assert.Empty(Assets.LoadAll());
        var town = new SceneObject("town");
        town.Add<Clocks>();
        town.Add<Delay>();
        prepare();
        var player = Assets.Get<Template>("player").Copy<Player>();
        Frames(6);
        return player;
    }

    /// <summary>Saves, ends the program and starts it again.</summary>
    protected void Reopen(string lines = "", params (string Path, string Json)[] more)
    {
        Player.Current.Save(forced: true);
        Restart();
        Open(lines, more);
    }

    protected static void Give(int id, double count) => Assert.True(Inventory.AddItem(id, count, null, ProcessMethod.NoCheck, DisplayType.Normal));

    protected static double Count(int id) => Inventory.ItemCount(id);

    static (string, string) Define(string name, int id, string rest) => (name, $$"""{ "type": "ItemData", "id": {{id}}, {{rest}} }""");
}
