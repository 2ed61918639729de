namespace Tervik.World.Tests.Grid;

/// <summary>A bare map of 50 by 50 cells under the town's camera.</summary>
public abstract class MapRun : FreshRun
{
    protected static readonly Vector2 Middle = new(640, 360);

    /// <param name="settings">What a designer would write about the map.</param>
    protected MapRun(string settings = "")
    {
        TestContent.Open(
            ("general", """{ "type": "General" }"""),
            ("eye", """{ "type": "Template", "position": [30, 24.5, 30], "angles": [30, 225, 0], "components": [{ "type": "GameCamera" }, { "type": "Camera" }] }"""),
            ("map", $$"""{ "type": "Template", "components": [{ "type": "Map"{{settings}} }] }"""));
        new DataManager(new ItemDatabase()).OnLoad();
        SafetyZones.Init();
        Add("eye");
        Add("map");
        var town = new SceneObject("Town");
        town.Add<Clocks>();
        town.Add<Delay>();
        town.Add<Player>();
        Frames(60, 0.03f);
    }

    protected static Map Map => Map.Instance;

    /// <summary>Puts a thing on the map.</summary>
    private protected static Block Build(Vector3 size, Vector3 place, Action<Block>? prepare = null)
    {
        var block = new SceneObject("block").Add<Block>();
        (block.Size, block.Transform.Position) = (size, place);
        prepare?.Invoke(block);
        Map.ObjectPut(block, 0);
        return block;
    }

    protected static Vector2 PixelOf(Vector3 place) => Camera.Main!.WorldToScreen(place) is var pixel ? new(pixel.X, pixel.Y) : default;

    static void Add(string template) => Assets.Get<Template>(template).Copy();
}
