namespace Tervik.World.Tests.Entities;

/// <summary>A town with houses and trees in which a designer's stump hides a spring.</summary>
public abstract class Village : FreshRun
{
    const string Definitions = """
        {
          "type": "EntityDatabase",
          "components": [{ "type": "Ticker" }, { "type": "Secret" }],
          "folders": [
            { "name": "Houses", "settings": { "categoryName": "Houses", "customBehaviour": "TestHouse" }, "entries": ["house", "inn"] },
            { "name": "Woods", "settings": { "categoryName": "Woods" }, "entries": ["tree", "stump", "spring"] }
          ]
        }
        """;

    const string Defaults = """
        {
          "type": "EntityDefaults",
          "entities": [
            { "number": 10, "entity": "stump", "position": [5, 0, 6], "hides": [11] },
            { "number": 11, "entity": "spring", "position": [5, 0, 7] },
            { "number": 12, "entity": "tree", "position": [9, 0, 9] }
          ]
        }
        """;

    protected static PlayerEntities Town => PlayerEntities.Current;

    protected static IEnumerable<string> Names => Town.GetEntities().Select(entity => entity.name);

    /// <summary>Starts the game, with the town as it was saved.</summary>
    protected static void Open(params (string Path, string Json)[] more)
    {
        TestContent.Open([
            ("DataManager", """{ "type": "DataManager", "allAssets": ["ItemDatabase", "EntityDatabase"] }"""),
            ("ItemDatabase", """{ "type": "ItemDatabase" }"""),
            ("EntityDatabase", Definitions), ("plan", Defaults),
            Define("house", 0), Define("inn", 1), Define("tree", 2), Define("stump", 3), Define("spring", 4),
            ("view", """{ "type": "Template", "children": [{ "name": "Model" }] }"""),
            ("player", """
                {
                  "type": "Template", "components": [{ "type": "Player" }],
                  "children": [{ "name": "Entities", "components": [{ "type": "PlayerEntities", "defaults": "plan" }] }]
                }
                """),
            .. more]);
        Assert.Empty(Assets.LoadAll());
        new SceneObject("clock").Add<Clocks>();
        Assets.Get<Template>("player").Copy();
        Frames(10);
    }

    protected void Reopen()
    {
        Player.Current.Save(forced: true);
        Restart();
        Open();
    }

    protected static EntityBase Build(string name, float x = 0, float z = 0) =>
        EntityBase.Create(EntityDatabase.Instance[name], new(x, 0, z))!;

    static (string, string) Define(string name, int id) => (name, $$"""{ "type": "EntityData", "id": {{id}}, "prefab": "view" }""");
}

/// <summary>A house that remembers a number.</summary>
public sealed class TestHouse : EntityBase
{
    [Designer] public int Rooms { get; set; } = 1;
}

[ComponentUpdate(UpdateEvent.PerSecond)]
public sealed class ComponentTicker : ComponentController<ComponentTickerSettings, ComponentTickerData>
{
    public override string NameShort => "TICK";
    public override string NameFull => "Ticker";
}

public sealed class ComponentTickerSettings : ComponentSettings<ComponentTicker>;

/// <summary>Notes its updates, and saves how many there were.</summary>
public sealed class ComponentTickerData : ComponentData<ComponentTicker, ComponentTickerSettings>
{
    public List<float> Ticks { get; } = [];
    public int Saved { get; private set; }

    public override void UpdateSecond(float delta) => Ticks.Add(delta);

    public override JsonObject? Serialize() => Ticks.Count == 0 ? null : new() { ["n"] = Ticks.Count };

    public override void Deserialize(JsonObject? data) => Saved = data.Get<int>("n");
}

/// <summary>A kind that asks for no updates.</summary>
public sealed class ComponentSecret : ComponentController<ComponentSecretSettings, ComponentSecretData>
{
    public override string NameShort => "SECRET";
    public override string NameFull => "Secret";
}

public sealed class ComponentSecretSettings : ComponentSettings<ComponentSecret>;

public sealed class ComponentSecretData : ComponentData<ComponentSecret, ComponentSecretSettings>
{
    public override void UpdateSecond(float delta) => throw new InvalidOperationException("Nobody should ask.");
}
