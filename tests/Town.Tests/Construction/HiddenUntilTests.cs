/*
 * Puts an entity named "show", hidden until quest 1 is complete, into the town and checks that
 * loading the game brings it into view. Both JSON texts go to the base constructor as content
 * files, so they are part of the game before Enter opens the town.
 */
using System.Text;

namespace Tervik.Town.Tests.Construction;

/// <summary>Something that nobody sees before a quest is done.</summary>
public class HiddenUntilTests : TownRun
{
    const string Definition = """
        {
          "type": "EntityData", "id": 999, "icon": "circus", "prefab": { "template": "on-map" }, "components": [{ "type": "MapObject" }],
          "behaviour": { "type": "EntityUnlockable", "hideIfUnavailable": true, "questsComplete": [1] }
        }
        """;

    /// <summary>
    /// The name "show" ties these pieces together: the database entry, the thing placed as number
    /// 999 and its text in both languages.
    /// </summary>
    const string Additions = """
        [
          { "addTo": "EntityDatabase", "folders": [{ "name": "Show", "settings": { "categoryName": "Show" }, "entries": ["show"] }] },
          { "addTo": "new-town", "entities": [{ "number": 999, "entity": "show", "position": [-6.5, 0, 0.5] }] },
          { "addTo": "EN_Goggle Sheets", "texts": { "show": "Show" } }, { "addTo": "RU_Goggle Sheets", "texts": { "show": "Show" } }
        ]
        """;

    public HiddenUntilTests() : base(("show/show.json", Encoding.UTF8.GetBytes(Definition)), ("show/additions.json", Encoding.UTF8.GetBytes(Additions))) => Enter();

    /// <summary>
    /// Looked up anew on every use, so the assertions after ComeBack don't rest on an object from
    /// before it.
    /// </summary>
    static EntityUnlockable Hidden => (EntityUnlockable)PlayerEntities.Current.GetEntity("show")!;

    [Fact]
    public void What_waited_for_a_quest_that_is_done_already_appears_when_the_game_is_loaded()
    {
        Assert.Null(Hidden.ViewObject);
        QuestManager.Current.MarkComplete(QuestDatabase.Instance![1]);
        ComeBack();
        Assert.True(Hidden.IsRepaired);
        Assert.NotNull(Hidden.ViewObject);
    }
}
