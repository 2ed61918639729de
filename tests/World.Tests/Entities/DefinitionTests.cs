/*
 * Checks how JSON definitions become entity data: the class they build, their components, settings
 * and level, and the errors told for faulty content. The first three tests run on the town of
 * Village, extended by one folder, and start it with Open. The others call TestContent.Open with a
 * few files of their own and ask Assets directly, so no town runs in them.
 */
namespace Tervik.World.Tests.Entities;

/// <summary>
/// The first file adds a folder to the database through "addTo". Its entry, kennel, names its own
/// behaviour and only the Ringer component, so the tests can tell what comes from the definition
/// and what from the folder or database.
/// </summary>
public class DefinitionTests() : Village(
    ("more", """{ "addTo": "EntityDatabase", "folders": [{ "name": "Odds", "settings": { "componentSettings": [{ "type": "Ticker", "sound": "tock" }] }, "entries": ["kennel"] }] }"""),
    ("kennel", """{ "type": "EntityData", "id": 8, "behaviour": { "type": "TestHouse", "rooms": 3 }, "components": [{ "type": "Ringer", "level": 4 }] }"""))
{
    static EntityDatabase Database => EntityDatabase.Instance;

    [Fact]
    public void The_class_of_an_entity_comes_from_its_definition_or_its_category()
    {
        Open();
        // The kennel names TestHouse itself, the house gets it from its folder's
        // "customBehaviour", and the tree, with neither, falls back to EntityBase.
        Assert.Equal([typeof(TestHouse), typeof(EntityBase), typeof(TestHouse)], new[] { "house", "tree", "kennel" }.Select(name => Database[name]!.GetBehaviour()));
        Assert.Equal(["house", "inn", "kennel"], Database.GetByBehaviour<TestHouse>().Select(data => data.Name));
    }

    [Fact]
    public void An_entity_is_as_designers_described_it_and_one_that_they_placed_may_differ()
    {
        Open();
        // The kennel's 3 comes from its definition, and a newly built inn keeps the property's
        // initial 1. Id 25 is the inn placed as number 12 (12 * 2 + 1), whose "overrides" say 7.
        Assert.Equal([3, 1, 7], new[] { Build("kennel"), Build("inn"), Town.GetEntityByID(25)! }.Cast<TestHouse>().Select(house => house.Rooms));
    }

    [Fact]
    public void A_definition_has_every_kind_of_component_with_the_settings_of_its_category()
    {
        Open();
        // The order follows the database's "components", so TICK comes first even for the kennel,
        // which lists only a Ringer.
        Assert.All(Database, data => Assert.Equal(["TICK", "RING"], data.dataList.Select(component => component.NameShort())));
        Assert.Equal(["tick", "tock"], new[] { "house", "kennel" }.Select(name => Database[name]!.GetData<ComponentTickerData>()!.Settings.Sound));
        Assert.Equal("tock", Build("kennel").GetSettings<ComponentTickerSettings>()!.Sound);
        Assert.Null(Database["house"]!.GetData<ComponentShopData>());
    }

    /// <summary>
    /// Negative levels don't count: 5 and -1 give 5, 7 and 3 give 3, and with -3 and -1 nothing is
    /// left, which gives -1.
    /// </summary>
    [Theory]
    [InlineData(5, -1, 5)]
    [InlineData(7, 3, 3)]
    [InlineData(-3, -1, -1)]
    public void A_definition_opens_with_the_lowest_level_that_its_components_name(int ticker, int ringer, int level)
    {
        TestContent.Open(
            ("EntityDatabase", """{ "type": "EntityDatabase", "components": [{ "type": "Ticker" }, { "type": "Ringer" }], "entries": ["hut"] }"""),
            ("hut", $$"""{ "type": "EntityData", "id": 1, "components": [{ "type": "Ringer", "level": {{ringer}} }, { "type": "Ticker", "level": {{ticker}} }] }"""));
        Assert.Equal(level, Assets.Get<EntityDatabase>("EntityDatabase")["hut"]!.Level);
    }

    [Theory]
    [InlineData("EntityData")]
    [InlineData("QuestData")]
    [InlineData("TaskData")]
    public void A_definition_that_nobody_lists_is_told(string kind)
    {
        TestContent.Open(("lost", $$"""{ "type": "{{kind}}", "id": 1 }"""));
        Assert.Equal(["content/lost.json(1): no database has \"lost\" among its entries"], Assets.LoadAll().Select(error => error.ToString()));
    }

    [Fact]
    public void Whatever_is_wrong_with_a_new_town_is_told_with_its_place()
    {
        TestContent.Open(
            ("EntityDatabase", """{ "type": "EntityDatabase", "entries": ["hut"] }"""),
            ("hut", """{ "type": "EntityData", "id": 1, "behaviour": { "type": "TestHouse" } }"""),
            ("plan", """
                {
                  "type": "EntityDefaults",
                  "entities": [
                    { "number": 1, "entity": "hut", "hides": [2, 3] },
                    { "number": 2 },
                    { "number": 1, "entity": "hut" },
                    { "number": 4, "entity": "hut", "overrides": { "doors": 2 } }
                  ]
                }
                """));
        // The number in brackets is the line within the JSON text, so adding a line to the plan
        // above shifts these. One run tells all four errors, and entry 2 still counts as something
        // to hide although it lacks its entity.
        Assert.Equal(
            [
                "content/plan.json(4): there is no 3 to hide",
                "content/plan.json(5): EntityDefaultCache needs a \"entity\"",
                "content/plan.json(6): the number 1 belongs to \"hut\" already",
                "content/plan.json(7): TestHouse has no \"doors\"; did you mean \"rooms\"?",
            ],
            Assets.LoadAll().Select(error => error.ToString()));
    }
}
