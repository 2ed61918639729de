/*
 * Builds the content for the production tests as JSON and opens it. Additions extends the
 * databases and the player, while Item and Workshop turn short calls into whole files; the
 * constructor joins them and calls Open, so a derived test begins in a running village. Start then
 * puts up a workshop and hands back its queue, and Waiting turns its drops into text to compare.
 * The names in the entries of Additions have to agree with the files passed to base.
 */
namespace Tervik.World.Tests.Production;

/// <summary>
/// A village with a mill that can be given more slots, a bakery with gifts for the quick, a field without slots,
/// a ruined mint, and a barn with room for 10.
/// </summary>
public abstract class Workshops : Entities.Village
{
    /// <summary>
    /// The tests count on these numbers: 20 gems at the start, room for 10 in the barn, and a gem
    /// for every 10 seconds begun, so 60 seconds cost 6.
    /// </summary>
    const string Additions = """
        [
          {
            "addTo": "EntityDatabase", "components": [{ "type": "JobQueue" }, { "type": "Shop" }],
            "folders": [{ "name": "Workshops", "settings": { "categoryName": "Workshops" }, "entries": ["mill", "bakery", "field", "ruin"] }]
          },
          { "addTo": "ItemDatabase", "basicCurrency": "coin", "bankCurrency": "gem", "exp": "exp", "entries": ["coin", "gem", "exp", "wheat", "flour", "bread", "cake"] },
          {
            "addTo": "player", "components": [{ "type": "GamePricing", "timeToGems": [{ "value": 1, "expression": "ceiling(V / 10)" }] }],
            "children": [{ "name": "Items", "components": [{ "type": "PlayerItems", "itemsDefault": ["20 gem"], "storages": [{ "storageName": "barn", "defaultSize": { "valueBase": 10 } }] }] }]
          }
        ]
        """;

    /// <summary>
    /// Currencies are weightless and leave the barn's room to the goods. Tests and saved queues use
    /// the ids directly, such as 10 for the mill or 5 for flour, and expected values follow from
    /// the times, counts and expOnUse given here, so a change shifts results in several test
    /// classes.
    /// </summary>
    protected Workshops(params (string Path, string Json)[] more) : base([
        ("additions", Additions),
        Item("coin", 1, "\"weight\": \"weightless\""), Item("gem", 2, "\"weight\": \"weightless\", \"basicPrice\": 10"), Item("exp", 3, "\"weight\": \"weightless\""),
        Item("wheat", 4, "\"expOnUse\": 2"), Item("flour", 5, "\"expOnUse\": 0.2"), Item("bread", 6, "\"level\": 6"), Item("cake", 7, "\"expOnUse\": 0"),
        Workshop("mill", 10, """
            "queueSlotsBasic": 1, "queueSlotsMax": 3,
            "recipeList": [{ "item": "2 flour", "components": ["3 wheat"], "time": 60 }, { "item": "bread", "components": ["flour"], "time": 30, "level": 2 }, { "item": "exp", "time": -1 }]
            """),
        Workshop("bakery", 11, """
            "queueSlotsBasic": 2, "queueSlotsMax": 2, "useBonusTime": true, "bonusTime": 20, "bonus": "3 cake",
            "recipeList": [{ "item": "bread", "components": ["flour"], "time": 60 }]
            """),
        Workshop("field", 12, """ "recipeList": [{ "item": "wheat", "time": 10 }] """),
        Workshop("ruin", 13, """ "recipeList": [{ "item": "coin", "time": 10 }] """, "\"behaviour\": { \"type\": \"Ruin\" },"),
        .. more]) => Open();

    protected static PlayerItems Items => PlayerItems.Current;

    protected static ItemData The(string item) => ItemDatabase.Instance[item]!;

    private protected static ComponentJobQueueData Start(string workshop) => Build(workshop).GetData<ComponentJobQueueData>()!;

    /// <summary>What waits to be collected.</summary>
    private protected static string Waiting(ComponentJobQueueData queue) => string.Join(", ", queue.GetDrop().Select(drop => $"{drop.Count} {drop.AsItem?.Name}"));

    /// <summary>
    /// The rest comes last in the object, so it brings no comma of its own.
    /// </summary>
    static (string, string) Item(string name, int id, string rest) => (name, $$"""{ "type": "ItemData", "id": {{id}}, {{rest}} }""");

    /// <summary>
    /// What is passed as more stands before "prefab" and has to end with a comma, as the ruin's
    /// behaviour does.
    /// </summary>
    static (string, string) Workshop(string name, int id, string queue, string more = "") =>
        (name, $$"""{ "type": "EntityData", "id": {{id}}, {{more}} "prefab": "view", "components": [{ "type": "JobQueue", {{queue}} }] }""");
}

/// <summary>Makes nothing until it is repaired.</summary>
public sealed class Ruin : EntityBase, IUnlockable
{
    public event Action<IUnlockable>? OnRepaired;

    public bool IsRepaired { get; private set; }

    public int GetUnlockLevel() => 4;

    public List<Item>? GetPrice() => null;

    public void Repair()
    {
        // The flag is set before the event, so a listener that reads IsRepaired already sees true.
        IsRepaired = true;
        OnRepaired?.Invoke(this);
    }
}
