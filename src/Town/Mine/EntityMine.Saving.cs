/*
 * Saves the shaft of a mine and restores it from data that may be damaged or incomplete.
 * Deserialize overwrites the tiles in place, so their grid must already exist; ReadTiles and
 * ReadOres replace or limit bad values and return a count of mistakes, which ends up in one
 * warning. Derived state comes last: the masks, then the check for a way down.
 */
namespace Tervik.Town.Mine;

partial class EntityMine
{
    const string ChanceKey = "c", OresKey = "o", TilesKey = "t";

    /// <summary>Nobody digs so deep, nor does a vein grow so long.</summary>
    const int DeepestRow = 1_000_000, LongestVein = 100;

    public override JsonObject? Serialize()
    {
        if (base.Serialize() is not { } data || !HasShaft)
            return null;
        data[ChanceKey] = currentOreChance;
        data[OresKey] = new JsonArray([.. Ores.Select(ore => ore.Serialize())]);
        data[TilesKey] = new JsonArray([.. Tiles.SelectMany(row => row).Select(tile => tile.Serialize())]);
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        if (!HasShaft)
            return;
        var saved = data.GetWhole<JsonArray>(TilesKey) ?? [];
        // The left call runs first, so rows and depth are set before ReadOres converts local rows
        // into global ones.
        var mistakes = ReadTiles(saved) + ReadOres(data.GetWhole<JsonArray>(OresKey) ?? []);
        var chance = data.Get(ChanceKey, Settings.OreChance);
        // NaN fails this range test as well and gives the default chance.
        currentOreChance = chance is >= 0 and <= 1 ? chance : Settings.OreChance;
        if (mistakes > 0)
            Log.Warning($"{mistakes} things in the saved shaft of {this} made no sense and were mended.");
        UpdateMasks(0);
        CheckPassable();
    }

    /// <summary>Their places follow from their order; only the first row is taken at its word.</summary>
    int ReadTiles(JsonArray saved)
    {
        var cells = Settings.GridWidth * Tiles.Length;
        var first = (saved.FirstOrDefault() as JsonObject).Get("y", 0);
        var top = first is >= 0 and <= DeepestRow ? first : 0;
        var mistakes = (top == first ? 0 : 1) + Math.Max(0, saved.Count - cells);
        // The number of the next row: 8 rows from 5 on end at 12, so depth is 13.
        depth = top + Tiles.Length;
        for (var i = 0; i < cells; i++)
        {
            var (row, x) = Math.DivRem(i, Settings.GridWidth);
            Tiles[row][x].Y = top + row;
            if (i < saved.Count && !(saved[i] is JsonObject tile && Tiles[row][x].Deserialize(tile)))
                mistakes++;
        }
        return mistakes;
    }

    int ReadOres(JsonArray saved)
    {
        var mistakes = 0;
        Ores.Clear();
        foreach (var data in saved.OfType<JsonObject>())
        {
            var (kind, x, y) = (data.Get("o", 0), data.Get("x", 0), data.Get("y", 0));
            // An unknown kind becomes the first type and counts as a mistake below; only without
            // types is the ore dropped.
            if (Settings.OreTypes.Get(kind, Settings.OreTypes.FirstOrDefault()) is not { } type)
                continue;
            // Unusable goods are sifted out; if none remain, the type supplies new ones.
            var goods = data.Get<JsonArray>("r")?.OfType<JsonObject>().Select(item => new Item(item)).Where(item => item is { Data: not null, Count: > 0 }).ToList();
            var ore = new OreItem(this, type, Math.Clamp(x, 0, Settings.GridWidth - 1), Math.Clamp(y, Local2Global(0), Local2Global(Settings.FloorLevel - 1)), goods is { Count: > 0 } ? goods : type.GetItems());
            Ores.Add(ore);
            if (ore.X != x || ore.Y != y || type.id != kind)
                mistakes++;
        }
        SortOres();
        return mistakes;
    }
}
