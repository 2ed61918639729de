namespace Tervik.SDK.Tests.Configuration;

public class DatabaseTests : FreshRun
{
    readonly Plant carrot = new() { Id = "plants/carrot", ID = 1 };
    readonly Plant rose = new() { Id = "plants/rose", ID = 3 };
    readonly Plant moss = new() { Id = "plants/moss", ID = 4 };
    readonly Plants plants = new();
    readonly PlantSettings crops = new() { CategoryName = "Crops", Water = 2 };
    readonly PlantSettings flowers = new() { CategoryName = "Flowers" };

    public DatabaseTests()
    {
        plants.Fill([moss], new DesignedFolder<Plant, PlantSettings>("Garden")
        {
            Settings = crops,
            Entries = [carrot],
            Folders = [new("Bed") { Folders = [new("Flowers") { Settings = flowers, IsHidden = true, Entries = [rose] }] }],
        });
        new DataManager(plants).OnLoad();
    }

    [Fact]
    public void A_definition_is_found_by_its_id_or_name()
    {
        Assert.Same(carrot, Plants.Instance[1]);
        Assert.Same(rose, Plants.Instance["rose"]);
        foreach (var id in new[] { -1, 0, 2, 5, int.MaxValue, int.MinValue })
            Assert.Null(plants[id]);
        Assert.Null(plants["Rose"]);
        Assert.Null(plants[(string?)null]);
        Assert.Equal((4, 3), (plants.MaxID, plants.Count));
        Assert.Equal(0, new Plants().MaxID);
        Assert.Equal([moss, carrot, rose], plants);
    }

    [Fact]
    public void A_definition_has_the_settings_of_the_nearest_folder_that_has_some()
    {
        Assert.Same(crops, carrot.Settings);
        Assert.Same(flowers, rose.Settings);
        Assert.Equal(("Default", -1), (moss.Settings.Name, moss.Category));
        Assert.Equal("moss [ #4 ] Settings: Default", moss.ToString());
        Assert.Equal([carrot, rose], plants[crops]);
        Assert.Equal([rose], plants[plants.GetSettings("Flowers")]);
        Assert.Equal([crops, plants.DefaultSettings], plants.EnumerateParentSettings(flowers));
        Assert.Equal([flowers, plants.DefaultSettings], plants.EnumerateChildSettings(crops));
    }

    [Fact]
    public void Definitions_are_listed_by_category()
    {
        var hash = Database.GetCategoryHash("Flowers");
        Assert.Equal([rose], plants.GetByCategory(hash));
        Assert.Equal([rose, carrot, rose], plants.GetByCategory([hash, crops.Category, hash]));
        Assert.Equal("Flowers", plants.GetCategoryName(hash));
        Assert.Equal("Unknown", plants.GetCategoryName(7));
        Assert.Empty(plants.GetByCategory(7));
        Assert.Same(plants.GetByCategory(7), plants.GetByCategory(7));
    }

    [Fact]
    public void A_folder_tells_its_path_unless_it_is_hidden()
    {
        Assert.Equal("Garden/Bed/Flowers/rose", plants.GetEntryPath(rose, ignoreHidden: false));
        Assert.Null(plants.GetSettingsPath(flowers, ignoreHidden: false));
        Assert.Equal("Garden/Bed/Flowers", plants.GetSettingsPath(flowers, ignoreHidden: true));
        Assert.Equal("moss", plants.GetEntryPath(moss, ignoreHidden: false));
    }

    [Fact]
    public void Two_definitions_cannot_share_an_id()
    {
        var beet = new Plant { Id = "beet", ID = 1 };
        plants.Fill([carrot, beet]);
        Assert.Same(carrot, plants[1]);
        Assert.Empty(carrot.FindMistakes());
        // Made by hand, the carrot stands in no file.
        Assert.Equal("\"beet\" has the same id 1 as \"carrot\" in ; the one that saved towns know must keep it, and 2 is free for the other", Assert.Single(beet.FindMistakes()));
    }

    [Fact]
    public void A_definition_stands_in_one_place_only()
    {
        Statics.Reset();
        TestContent.Open(
            ("DataManager", """{ "type": "DataManager", "allAssets": ["Plants"] }"""),
            ("Plants", """{ "type": "Plants", "entries": ["moss"], "folders": [{ "name": "Garden", "entries": ["moss"] }] }"""),
            ("plants/moss", """{ "type": "Plant", "id": 1 }"""));
        Assert.Equal(["\"moss\" is among the entries more than once"], Assets.LoadAll().Select(error => error.Message));
    }

    [Fact]
    public void Designers_write_definitions_in_files_and_sort_them_into_folders()
    {
        Statics.Reset();
        TestContent.Open(
            ("DataManager", """{ "type": "DataManager", "allAssets": ["Plants"] }"""),
            ("Plants", """
                {
                    "type": "Plants",
                    "entries": ["moss"],
                    "folders": [{ "name": "Garden", "settings": { "categoryName": "Crops", "water": 3 }, "entries": ["beet"] }]
                }
                """),
            ("plants/moss", """{ "type": "Plant", "id": 1 }"""),
            ("plants/beet", """{ "type": "Plant", "id": 2 }"""));
        var beet = Plants.Instance[2]!;
        Assert.Equal(("beet", "Garden", 3), (beet.Name, beet.Settings.Name, beet.Settings.Water));
        Assert.Equal(["Crops"], Plants.Instance.Categories);
        Assert.Equal([beet], Plants.Instance.GetByCategory(beet.Category));
        Assert.Equal("moss", Plants.Instance.First()!.Name);
    }

    sealed class Plants : Database<Plants, Plant, PlantSettings>;

    sealed class Plant : DatabaseEntry<Plants, Plant, PlantSettings>;

    sealed class PlantSettings : Database.Settings
    {
        [Designer] public int Water { get; set; }
    }
}
