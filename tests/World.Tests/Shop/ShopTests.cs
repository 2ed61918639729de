/*
 * Checks when the shop sells a building, at what price, and what a new level adds to the offer.
 * The class hands its base the definitions of a hut, a tower and a pond, together with a folder
 * that puts them into the category "Sold". The tests then change the player's level and the number
 * of buildings, and ask the shop data of an entity again. One test opens content of its own
 * instead, to see the errors that badly ordered packs cause.
 */
namespace Tervik.World.Tests.Shop;

public class ShopTests() : Production.Workshops(
    ("more", """{ "addTo": "EntityDatabase", "folders": [{ "name": "Sold", "settings": { "categoryName": "Sold" }, "entries": ["hut", "tower", "pond"] }] }"""),
    Define("hut", 20, """{ "item": "5 coin", "maxSelfCount": 2, "time": 30 }, { "item": "9 coin", "maxSelfCount": 4, "level": 5 }"""),
    Define("tower", 21, """{ "item": "50 coin", "level": 4, "parent": "hut", "minParentCount": 2 }"""),
    Define("pond", 23, ""))
{
    static ComponentShopData Shop(string name) => EntityDatabase.Instance[name]!.GetData<ComponentShopData>()!;

    /// <summary>
    /// The var pattern matches whatever CanBuy returns; it gives the result a name within a single
    /// expression.
    /// </summary>
    static string Ask(string name) => Shop(name).CanBuy(null) is var answer ? $"{answer.Type}: {answer.Message}" : "";

    [Fact]
    public void Each_level_lets_the_player_own_more()
    {
        Player.Current.level = 3;
        Assert.Equal("Success: Success", Ask("hut"));
        Build("hut");
        Town.AddEntityInStorage(EntityDatabase.Instance["hut"]!, forced: true);
        // One hut built and one in storage make two, the limit of the first pack. The level is
        // named as well, since the pack of level 5 would allow four.
        Assert.Equal("FailInsufficientLevel, FailLimitReached: FailInsufficientLevel", Ask("hut"));
        Player.Current.level = 5;
        Assert.Equal("Success: Success", Ask("hut"));
        // At level 5 the limit is four, but the next hut still costs the 5 coins of the first
        // pack; after one more build the price is 9, while selling still brings 5.
        Assert.Equal((4, 5, 30, 5), (Shop("hut").GetMaximum(null), Shop("hut").GetPrice(null).Count, Shop("hut").GetBuildTime(null), Shop("hut").SellPrice(null).Count));
        Build("hut");
        Assert.Equal((9, 5), (Shop("hut").GetPrice(null).Count, Shop("hut").SellPrice(null).Count));
        Build("hut");
        // Three builds and the one in storage make four. No further pack is left to unlock, so the
        // level is no longer named.
        Assert.Equal("FailLimitReached: FailLimitReached", Ask("hut"));
    }

    [Fact]
    public void Some_buildings_need_others_first()
    {
        Assert.Equal("FailInsufficientLevel: FailInsufficientLevel", Ask("tower"));
        Player.Current.level = 4;
        Build("hut");
        Assert.Equal("FailNeedParent: FailNeedParent", Ask("tower"));
        Build("hut");
        Assert.Equal("Success: Success", Ask("tower"));
        // The handler gets the verdict and the message by reference, so it can refuse a tower that
        // meets the conditions for level and huts.
        ComponentShopData.OnCanBuy += (EntityData data, ref bool canBuy, ref string message) => (canBuy, message) = (false, $"No {data.Name} today");
        Assert.Equal("FailCustom: No tower today", Ask("tower"));
    }

    [Fact]
    public void The_tightest_offer_counts_unless_one_is_unlimited_but_such_a_mix_is_a_mistake()
    {
        TestContent.Open(
            ("EntityDatabase", """{ "type": "EntityDatabase", "components": [{ "type": "Shop" }], "entries": ["bench"] }"""),
            ("bench", """
                {
                  "type": "EntityData", "id": 1,
                  "components": [{ "type": "Shop", "shopPacks": [{ "maxSelfCount": 5 }, { "level": 2 }, { "maxSelfCount": 3, "level": 3 }, { "maxSelfCount": 4, "level": 3 }] }]
                }
                """));
        // The second pack has no limit and so clashes with its neighbours on both sides; the last
        // two packs share level 3, which breaks the rising order.
        Assert.Equal(
            [
                "content/bench.json(3): the \"maxSelfCount\" of level 2 has to be larger than that of level 1",
                "content/bench.json(3): the \"maxSelfCount\" of level 3 has to be larger than that of level 2",
                "content/bench.json(3): the packs have to stand by rising level, but 3 comes after 3",
            ],
            Assets.LoadAll().Select(error => error.ToString()));
        var bench = Assets.Get<EntityData>("bench").GetData<ComponentShopData>()!;
        // A pack without "maxSelfCount" reads as -1. Level 1 reaches just the pack with 5; from
        // level 2 on the unlimited pack is reached and wins over 5, 3 and 4.
        Assert.Equal([5, -1, -1], new[] { 1, 2, 3 }.Select(level => bench.GetPack(level, 2, 0)!.maxSelfCount));
    }

    [Fact]
    public void What_has_no_packs_is_not_sold()
    {
        Assert.Equal("FailNotBuyable: FailNotBuyable", Ask("pond"));
        Assert.Equal((-1, 0, "coin"), (Shop("pond").GetMinLevel(), Shop("pond").GetPrice(null).Count, Shop("pond").GetPrice(null).Name));
        Assert.Equal((4, -1), (EntityDatabase.Instance["tower"]!.Level, EntityDatabase.Instance["pond"]!.Level));
    }

    [Fact]
    public void A_new_level_brings_news()
    {
        Assert.False(NewsReport.IsNewEntity(EntityDatabase.Instance["tower"]!));
        Build("ruin");
        var four = NewsReport.CreateReport(4);
        Assert.Equal(["tower"], four.NewEntities.Select(data => data.Name));
        Assert.Empty(four.IncreasedCapacity);
        Assert.Equal(["ruin"], four.Unlocked.Select(entity => entity.name));

        var five = NewsReport.CreateReport(5);
        // The hut's limit rises from 2 to 4 at level 5, so the report tells the difference, 2.
        Assert.Equal([new EntityCapacity(EntityDatabase.Instance["hut"]!, 2)], five.IncreasedCapacity);
        // The tower was news of level 4; the report for level 5 has taken its place.
        Assert.Equal((true, false), (NewsReport.IsNewEntity(EntityDatabase.Instance["hut"]!), NewsReport.IsNewEntity(EntityDatabase.Instance["tower"]!)));
        Assert.Equal(["bread", "bread"], NewsReport.CreateReport(6).NewReceipes.Select(item => item.Name));
        five.RemoveFromNews(Database.GetCategoryHash("Sold"));
        Assert.Empty(five.IncreasedCapacity);
    }

    /// <summary>
    /// The packs are pasted between the brackets of "shopPacks", so an empty string gives an entity
    /// with shop data but nothing to buy.
    /// </summary>
    static (string, string) Define(string name, int id, string packs) =>
        (name, $$"""{ "type": "EntityData", "id": {{id}}, "components": [{ "type": "Shop", "shopPacks": [{{packs}}] }, { "type": "JobQueue", "recipeList": [{ "item": "bread", "level": 2 }] }] }""");
}
