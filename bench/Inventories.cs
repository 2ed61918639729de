/*
 * Gives the player one of each of 200 items, then measures the garbage of a round that adds an
 * item twice, with different checks, and removes it once.
 */
namespace Tervik.Bench;

/// <summary>What it costs to gain and spend an item when the player has some of everything.</summary>
static class Inventories
{
    const int Count = 200;

    public static void Measure(Table table)
    {
        Table.Title($"A full inventory with {Count:N0} items");
        var database = new ItemDatabase();
        database.Fill(Enumerable.Range(0, Count).Select(id => new ItemData { Id = $"item {id}", ID = id }));
        new DataManager(database).OnLoad();
        new SceneObject("player").Add<Player>();
        var items = PlayerItems.Current;
        for (var id = 0; id < Count; id++)
            items.AddItem(id, 1, null, ProcessMethod.NoCheck, DisplayType.Hidden);

        table.Row("garbage of gaining and spending one", Table.Garbage(GainAndSpend, 1000), 0, "B");
        Statics.Reset();

        // Each round uses item 199, which the player already holds, so it changes an amount and
        // brings no new kind into the inventory.
        void GainAndSpend()
        {
            items.AddItem(Count - 1, 1, null, ProcessMethod.Reject, DisplayType.Normal);
            items.AddItem(Count - 1, 1, null, ProcessMethod.NoCheck, DisplayType.Normal);
            items.RemoveItem(Count - 1, 1, null, DisplayType.Normal);
        }
    }
}
