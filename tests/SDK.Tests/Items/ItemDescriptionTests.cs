/*
 * Checks how an item finds its description text and icon. The constructor loads the texts,
 * initialises the language and then registers a small database with two items in one category. The
 * tests change the item or the category afterwards and ask for the description, which works
 * because the database holds these same objects.
 */
namespace Tervik.SDK.Tests.Items;

public class ItemDescriptionTests : FreshRun
{
    readonly ItemData bread = new() { Id = "Bread", ID = 1 };
    /// <summary>
    /// Cake has an icon and bread has none, which the missing icon test relies on.
    /// </summary>
    readonly ItemData cake = new() { Id = "Cake", ID = 2, Icon = Picture() };
    readonly ItemDatabase.CategorySettings food = new();

    public ItemDescriptionTests()
    {
        TestContent.Open(("Languages/EN", """
            {
              "type": "LocalizationTable", "languageCode": "EN",
              "texts": { "bread": "Bread", "cake": "Cake", "bakery": "Bakery", "cake_info": "{0} is sweet.", "cake_bakery": "{0} comes from the {1}.", "food": "Eat it!" }
            }
            """));
        Language.Init();
        var database = new ItemDatabase();
        database.Fill([], new DesignedFolder<ItemData, ItemDatabase.CategorySettings>("Food") { Settings = food, Entries = [bread, cake] });
        new DataManager(database).OnLoad();
    }

    [Fact]
    public void An_item_has_a_text_of_its_own_or_that_of_its_category()
    {
        food.DefaultDescriptions = [new(), new() { Tag = "food" }];
        Assert.Equal("Cake is sweet.", cake.GetDecription(ItemDescription.Type.info));
        Assert.Equal("Eat it!", cake.GetDecription(ItemDescription.Type.info_use));
        // Bread has no info text, yet its tag stays Bread_info: the second default does not stand
        // in for a missing text.
        Assert.Equal("Bread_info", bread.GetDescriptionTag(ItemDescription.Type.info));
    }

    [Fact]
    public void A_text_can_name_and_show_the_maker_of_an_item()
    {
        var bakery = new ItemData { Id = "Bakery", Icon = Picture() };
        ItemDescription.GetParentEntry = id => id == cake.ID ? bakery : null;
        // The ids fill the tag to Cake_Bakery, which finds cake_bakery regardless of case; the
        // names of both then fill the text.
        cake.ItemDescriptions = [new() { Tag = "{0}_{1}" }];
        cake.GetDecription(ItemDescription.Type.info, out var text, out var icon);
        Assert.Equal("Cake comes from the Bakery.", text);
        Assert.Same(bakery.Icon, icon);
    }

    [Fact]
    public void A_missing_icon_is_told()
    {
        bread.GetDecription(ItemDescription.Type.info, out _, out var icon);
        Assert.Null(icon);
        Assert.Equal(["Description icon for Bread info not found!"], TakeErrors());
    }

    static Sprite Picture() => Sprite.Whole(new(1, 1));
}
