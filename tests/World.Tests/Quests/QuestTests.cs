namespace Tervik.World.Tests.Quests;

public class QuestTests : Hamlet
{
    const string Line = """{ "quests": ["first", "second"], "useQuestPending": false }""";

    static readonly (string, string)[] quests =
    [
        ("QuestDatabase", """{ "type": "QuestDatabase", "entries": ["first", "second"] }"""),
        Quest("first", 1, "carrot"), Quest("second", 2, "wheat"),
    ];

    [Fact]
    public void Quests_follow_each_other_and_pay()
    {
        Open(Line, quests);
        Assert.Equal(["first"], Running);
        Give(Carrot, 2);
        Assert.Equal(0, Count(Coin));
        Give(Carrot, 1);
        Assert.Equal(["first done"], Told);
        Assert.Equal(10, Count(Coin));
        Assert.Equal(["second"], Running);
    }

    static IEnumerable<string> Running => QuestManager.Current.activeQuests.Select(order => order.OwnerQuest!.Name);

    static (string, string) Quest(string name, int id, string item) => (name, $$"""
        {
          "type": "QuestData", "id": {{id}}, "reward": [{ "item": "coin", "count": 10 }],
          "order": { "acts": [{ "name": "Gather", "stages": [{ "type": "Gather", "objectives": [{ "item": "{{item}}" }] }, { "type": "Tell", "text": "{{name}} done" }] }] }
        }
        """);
}
