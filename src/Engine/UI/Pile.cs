/*
 * Gathers items for one batch and keeps a coarse grid of the cells they cover, a row to each
 * number and a column to each bit, which Add and Clear keep in step with the list.
 */
namespace Tervik.Engine.UI;

/// <summary>Elements with the same look that are gathered for one batch.</summary>
sealed class Pile
{
    readonly ulong[] cells = new ulong[Footprint.Cells];

    public List<DrawItem> Items { get; } = [];
    public int VertexCount { get; private set; }

    public void Clear()
    {
        Items.Clear();
        VertexCount = 0;
        Array.Clear(cells);
    }

    public bool Takes(DrawItem item)
    {
        // Compares with the first item only, as it stands for the look of all, so the pile must
        // not be empty.
        var first = Items[0];
        return first.Texture == item.Texture && first.Material == item.Material && first.Clip == item.Clip
            && VertexCount + item.VertexCount <= ushort.MaxValue;
    }

    public bool IsTouchedBy(Footprint footprint)
    {
        for (var row = footprint.FirstRow; row <= footprint.LastRow; row++)
            if ((cells[row] & footprint.Columns) != 0)
                return true;
        return false;
    }

    public void Add(DrawItem item)
    {
        Items.Add(item);
        VertexCount += item.VertexCount;
        for (var row = item.Footprint.FirstRow; row <= item.Footprint.LastRow; row++)
            cells[row] |= item.Footprint.Columns;
    }
}
