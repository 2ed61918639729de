/*
 * Sets up the small game that the entity tests share. Open writes the content, creates the clock
 * and the player from templates and runs ten frames, after which Town is ready. Reopen goes
 * through a save and a restart to the same content, while Load replaces the town of the running
 * player. Build, Remove, Names and Saved all work on the current player's town, so they need Open
 * first.
 */
namespace Tervik.World.Tests.Entities;

/// <summary>A town with houses and trees in which a designer's stump hides a spring.</summary>
/// <param name="more">What a test adds to its content.</param>
public abstract class Village(params (string Path, string Json)[] more) : FreshRun
{
    /// <summary>
    /// Houses become TestHouse through their folder, while the woods name no class. The order of
    /// "components" is the order in which an entity holds its component data.
    /// </summary>
    const string Definitions = """
        {
          "type": "EntityDatabase",
          "components": [{ "type": "Ticker" }, { "type": "Ringer" }],
          "folders": [
            { "name": "Houses", "settings": { "categoryName": "Houses", "customBehaviour": "TestHouse" }, "entries": ["house", "inn"] },
            { "name": "Woods", "settings": { "categoryName": "Woods" }, "entries": ["tree", "stump", "spring"] }
          ]
        }
        """;

    /// <summary>
    /// These numbers have their own range of ids: 10, 11 and 12 become 21, 23 and 25, which tests
    /// use directly.
    /// </summary>
    const string Defaults = """
        {
          "type": "EntityDefaults",
          "entities": [
            { "number": 10, "entity": "stump", "position": [5, 0, 6], "hides": [11] },
            { "number": 11, "entity": "spring", "position": [5, 0, 7] },
            { "number": 12, "entity": "inn", "position": [9, 0, 9], "overrides": { "rooms": 7 } }
          ]
        }
        """;

    protected static PlayerEntities Town => PlayerEntities.Current;

    protected static IEnumerable<string> Names => Town.GetEntities().Select(entity => entity.name);

    /// <summary>Starts the game, with the town as it was saved.</summary>
    protected void Open(bool isChecked = true)
    {
        // The ids given to Define appear as "sId" and in "stlist" in the saved towns of tests, so
        // changing one changes what those saves mean.
        TestContent.Open([
            ("DataManager", """{ "type": "DataManager", "allAssets": ["ItemDatabase", "EntityDatabase"] }"""),
            ("ItemDatabase", """{ "type": "ItemDatabase" }"""),
            ("EntityDatabase", Definitions), ("plan", Defaults),
            Define("house", 0), Define("inn", 1), Define("tree", 2), Define("stump", 3), Define("spring", 4),
            ("view", """{ "type": "Template", "children": [{ "name": "Model", "components": [{ "type": "Bell" }] }] }"""),
            ("player", """
                {
                  "type": "Template", "components": [{ "type": "Player" }],
                  "children": [{ "name": "Entities", "components": [{ "type": "PlayerEntities", "defaults": "plan" }] }]
                }
                """),
            .. more]);
        if (isChecked)
            Assert.Empty(Assets.LoadAll());
        new SceneObject("clock").Add<Clocks>();
        Assets.Get<Template>("player").Copy();
        Frames(10);
    }

    protected void Reopen()
    {
        // Must come before Restart, since the new game knows only what was saved.
        Player.Current.Save(forced: true);
        Restart();
        Open();
    }

    protected static EntityBase Build(string name, float x = 0, float z = 0) =>
        EntityBase.Create(EntityDatabase.Instance[name], new(x, 0, z))!;

    /// <summary>Goes on with another saved town.</summary>
    protected static void Load(string town, string? version = null)
    {
        // The town is passed as text inside the player's save. Without a version it counts as
        // saved by the running one.
        Player.Current.Load(new() { ["lvl"] = "9", ["ver"] = version ?? App.Version, ["en"] = town });
        Frames(10);
    }

    protected static void Remove(EntityBase entity) => entity.Destroy(isClearing: false, removeViewObject: true);

    protected static string Saved => JSONHelper.ToText(Town.Serialize());

    static (string, string) Define(string name, int id) => (name, $$"""{ "type": "EntityData", "id": {{id}}, "prefab": "view" }""");
}
