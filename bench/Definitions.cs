/*
 * Fills a database with 1000 crops and times a pass over all their ids, which divided by Count
 * gives the cost of one lookup.
 */
namespace Tervik.Bench;

/// <summary>What it costs to reach a definition by its id.</summary>
static class Definitions
{
    const int Count = 1000;

    public static void Measure(Table table)
    {
        Table.Title("A definition by its id");
        var crops = new Crops();
        crops.Fill(Enumerable.Range(0, Count).Select(id => new Crop { Id = $"crop {id}", ID = id }));
        new DataManager(crops).OnLoad();
        var seconds = Table.Seconds(FindAll, 1000) / Count;
        table.Row($"one of {Count:N0}", seconds * 1e9, 5, "ns");
        Statics.Reset();
    }

    static void FindAll()
    {
        // The check uses each result, and a missing crop ends the benchmark instead of passing for
        // a quick lookup.
        for (var id = 0; id < Count; id++)
            if (Crops.Instance[id] == null)
                throw new InvalidOperationException($"Crop {id} is missing.");
    }

    sealed class Crops : Database<Crops, Crop>;

    sealed class Crop : DatabaseEntry<Crops, Crop>;
}
