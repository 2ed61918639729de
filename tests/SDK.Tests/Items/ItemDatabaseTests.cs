/*
 * Checks the item database: lookup by tag, rarity, level limits, gem prices, tables filtered by
 * tag, and the mistakes reported for broken content. The constructor opens the farm before each
 * test, and the tests then read the current database through one shared property. Two tests leave
 * that setup: one resets the statics and one opens content of its own.
 */
namespace Tervik.SDK.Tests.Items;

public class ItemDatabaseTests : Farm
{
    /// <summary>
    /// Read anew at each use, since the instance belongs to the farm that the constructor has just
    /// opened.
    /// </summary>
    static ItemDatabase Database => ItemDatabase.Instance;

    public ItemDatabaseTests() => Open();

    [Fact]
    public void Items_are_found_by_their_tags()
    {
        Assert.Equal(7, Database.eraser);
        Assert.Equal(["wheat"], Names(Database.GetByTag(1, 4)));
        // 64 lies outside the 7 (1 + 2 + 4) of the eraser, so both masks mean the same query and
        // yield the same list object.
        Assert.Same(Database.GetByTag(1, 4), Database.GetByTag(1, 4 | 64));
        Assert.Equal(["wheat", "carrot"], Names(Database.GetByTag("crop")));
        // An unknown tag yields as many items as the whole database, whereas empty masks and null
        // yield none.
        Assert.Equal(Database.Count, Database.GetByTag("crup").Count);
        Assert.Empty(Database.GetByTag(0, 0));
        Assert.Empty(Database.GetByTag(null));
    }

    [Fact]
    public void An_item_knows_its_tags_and_how_rare_it_is()
    {
        var (wheat, carrot, plank) = (Item.Get(Wheat)!, Item.Get(Carrot)!, Item.Get(Plank)!);
        Assert.True(carrot.GotTag("epic") && !wheat.GotTag("epic") && !wheat.GotTag("crup"));
        Assert.Equal(["crop", "epic"], carrot.TagList);
        Assert.Equal([0, 1, 0], new int[] { wheat.Rarity, carrot.Rarity, plank.Rarity });
        Assert.Equal("epic", carrot.Rarity.RarityName);
        Assert.True(carrot.Rarity > wheat.Rarity && carrot.Rarity == new Rarity("epic"));
        // A tag that is no rarity counts as index 0, the same as an item without a rarity tag.
        Assert.Equal(0, new Rarity("crop").RarityIndex);
        Statics.Reset();
        // With the database gone, the name becomes a message instead of an exception.
        Assert.Equal("ItemDatabase not found", new Rarity(1).RarityName);
    }

    [Fact]
    public void An_item_can_be_made_from_its_level_on_unless_somebody_denies_it()
    {
        var (player, carrot) = (Player.Current, Item.Get(Carrot)!);
        Assert.False(carrot.CanBeProduced(player));
        player.level = 3;
        Assert.True(carrot.CanBeProduced(player));
        // Using &= lets a handler deny production without granting what the level or another
        // handler has refused.
        ItemData.OnCanBeProduced += (ItemData item, ref bool canBeUsed) => canBeUsed &= item != carrot;
        Assert.False(carrot.CanBeProduced(player));
        Assert.True(Item.Get(Wheat)!.CanBeProduced(player));
    }

    [Fact]
    public void A_gem_is_worth_its_price_in_coins()
    {
        Assert.Equal((10, 0.1), (Database.HardToSoft, Database.SoftToHard));
        Assert.Equal((3, 1, 0), (Item.Get(Carrot)!.HardPrice, Item.Get(Wheat)!.HardPrice, Item.Get(Plank)!.HardPrice));
        Assert.Equal((Coin, Gem, Exp, Candy), (Item.CoinID, Item.GemID, Item.ExperienceID, Item.CandyID));
    }

    [Fact]
    public void A_table_gives_the_first_row_that_fits_an_item()
    {
        var table = new CountByTag
        {
            Values =
            [
                new() { Value = 1, Filter = new() { CategoryFilter = [ItemDatabase.GetCategoryHash("Money")], IncludeUntagged = true } },
                new() { Value = 2, Filter = new() { TagInclude = 1, TagExclude = 4 } },
                new() { Value = 3 },
            ],
        };
        table.RefreshFilters();
        // Coin fits the Money row. Wheat has tag 1 without 4, while carrot has both and falls to
        // the third row with plank. Deed fits no row and 97 is no item, so both get the fallback
        // 9.
        Assert.Equal([1, 2, 3, 3, 9, 9], new[] { Coin, Wheat, Carrot, Plank, Deed, 97 }.Select(id => table.GetByItem(Item.Get(id), 9)));
    }

    [Fact]
    public void Whatever_is_wrong_with_items_is_told_at_once_and_where_it_stands()
    {
        TestContent.Open(
            ("ItemDatabase", """{ "type": "ItemDatabase", "tags": ["crop"], "entries": ["wheat", "beet", "corn"] }"""),
            ("beet", """{ "type": "ItemData", "id": 1 }"""),
            ("corn", """{ "type": "ItemData" }"""),
            ("lost", """{ "type": "ItemData", "id": 2 }"""),
            ("wheat", """{ "type": "ItemData", "id": 1, "tags": ["crup"] }"""));
        // The mistakes come in order of file name. Beet is blamed because the entries name wheat
        // first, and 2 still counts as free although "lost" uses it, since no database lists that
        // item.
        Assert.Equal(
            [
                "content/beet.json(1): \"beet\" has the same id 1 as \"wheat\" in content/wheat.json(1); the one that saved towns know must keep it, and 2 is free for the other",
                "content/corn.json(1): \"corn\" needs an \"id\"; 2 is free",
                "content/lost.json(1): no database has \"lost\" among its entries",
                "content/wheat.json(1): there is no item tag \"crup\", only crop",
            ],
            Assets.LoadAll().Select(mistake => mistake.ToString()));
    }

    static IEnumerable<string> Names(IEnumerable<ItemData> items) => items.Select(item => item.Name);
}
