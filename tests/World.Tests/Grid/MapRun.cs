/*
 * Gives the grid tests a running game whose content is written out as JSON in the code. The
 * constructor keeps the settings and calls Open, which loads the content through Load, prepares
 * safety zones and sizes, copies the camera, map and town into the scene and lets 60 frames pass.
 * Reopen saves, restarts and goes through Open again, so a test can see what survives. Tests place
 * things with Build and find where to click with PixelOf.
 */
namespace Tervik.World.Tests.Grid;

/// <summary>A bare map of 50 by 50 cells under the town's camera, on which the player may build houses and plant trees.</summary>
public abstract class MapRun : FreshRun
{
    /// <summary>
    /// Goes into the JSON of the map right after its type, so text that isn't empty has to begin
    /// with a comma.
    /// </summary>
    readonly string settings;

    /// <param name="settings">What a designer would write about the map.</param>
    protected MapRun(string settings = "")
    {
        // Has to be set before Open, because Load reads it.
        this.settings = settings;
        Open();
    }

    protected static Map Map => Map.Instance;

    /// <summary>Starts the game, with the town as it was saved.</summary>
    protected void Open()
    {
        // An even side centres on a line between cells and an odd one within a cell, hence x 10
        // for a width of 2 and z 7.5 for a depth of 3.
        Assert.Empty(Load("""{ "number": 10, "entity": "house", "position": [10, 0, 7.5] }"""));
        SafetyZones.Init();
        ComponentMapObject.InitSizes();
        foreach (var part in new[] { "eye", "map", "town" })
            Assets.Get<Template>(part).Copy();
        Frames(60, 0.03f);
    }

    /// <summary>Loads the content with what designers placed, and returns what has to be mended.</summary>
    protected IReadOnlyList<ContentError> Load(string entities)
    {
        TestContent.Open(
            ("General", """{ "type": "General" }"""),
            ("DataManager", """{ "type": "DataManager", "allAssets": ["General", "ItemDatabase", "EntityDatabase"] }"""),
            ("ItemDatabase", """{ "type": "ItemDatabase" }"""),
            ("EntityDatabase", """
                {
                  "type": "EntityDatabase",
                  "components": [{ "type": "ComponentMapObject", "nodeCheckers": [{ "type": "NodeCheckerFree" }, { "type": "NodeCheckerTag", "tagMask": 1 }] }],
                  "folders": [
                    { "name": "Houses", "settings": { "categoryName": "Houses" }, "entries": ["house", "shed", "mat"] },
                    { "name": "Animals", "settings": { "categoryName": "Animals", "componentSettings": [{ "type": "ComponentMapObjectSettings", "isDynamic": true }] }, "entries": ["cow"] }
                  ]
                }
                """),
            Define("house", 1, "2, 2, 3"), Define("shed", 2, "1, 1, 1"), Define("cow", 3, "1, 1, 1"), Define("mat", 4, "1, 0, 1"),
            ("body", """{ "type": "Template", "children": [{ "name": "Body" }] }"""),
            ("plan", $$"""{ "type": "EntityDefaults", "entities": [{{entities}}] }"""),
            ("eye", """{ "type": "Template", "position": [30, 24.5, 30], "angles": [30, 225, 0], "components": [{ "type": "GameCamera" }, { "type": "Camera" }] }"""),
            ("map", $$"""{ "type": "Template", "components": [{ "type": "Map"{{settings}} }] }"""),
            ("town", """
                {
                  "type": "Template", "components": [{ "type": "Clocks" }, { "type": "Delay" }],
                  "children": [{ "name": "Player", "components": [{ "type": "Player" }], "children": [{ "name": "Entities", "components": [{ "type": "PlayerEntities", "defaults": "plan" }] }] }]
                }
                """));
        return Assets.LoadAll();
    }

    /// <summary>Saves, closes the game and starts it again.</summary>
    protected void Reopen()
    {
        Player.Current.Save(forced: true);
        Restart();
        Open();
    }

    /// <summary>Puts a plain thing on the map.</summary>
    protected static Block Build(Vector3 size, Vector3 place, Action<Block>? prepare = null)
    {
        var block = new SceneObject("block").Add<Block>();
        (block.Size, block.Transform.Position) = (size, place);
        // Runs before the thing is put on the map, so that rules and flags are already set when
        // ObjectPut sees them.
        prepare?.Invoke(block);
        Map.ObjectPut(block, 0);
        return block;
    }

    /// <summary>
    /// The pattern with var matches whatever comes, so default is never returned; the depth in Z is
    /// dropped.
    /// </summary>
    protected static Vector2 PixelOf(Vector3 place) => Camera.Main!.WorldToScreen(place) is var pixel ? new(pixel.X, pixel.Y) : default;

    /// <summary>
    /// The size is pasted between the brackets of a JSON array, so it is written as three numbers
    /// with commas.
    /// </summary>
    static (string, string) Define(string name, int id, string size) =>
        (name, $$"""{ "type": "EntityData", "id": {{id}}, "prefab": "body", "components": [{ "type": "ComponentMapObjectData", "size": [{{size}}] }] }""");
}
