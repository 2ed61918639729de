/*
 * Keeps the map as a flat array of cells with one or two layers each, and works out what each cell
 * shows. UpdateGrid sets the size and must come before any cells are applied. Fill then marks the
 * cells, CalculateType reads their neighbours in layer 0, and the merge passes let one element
 * stand for a whole rectangle. currentList remembers which cells were touched, so that the next
 * build clears those and not the entire map.
 */
namespace Tervik.World.Tiles;

public partial class TiledAreaBase
{
    /// <summary>What lies outside the map.</summary>
    static readonly GridElement[] emptyElement = [GridElement.Empty, GridElement.Empty];
    /// <summary>
    /// Two entries, as many as gridDepth can reach, so that either layer can be read.
    /// </summary>
    static readonly GridElement[] centerElement = [new(PatternType.Center, 1, 1), new(PatternType.Center, 1, 1)];

    /// <summary>The layers of every cell, one cell after the other.</summary>
    GridElement[] grid = [];
    int width, depth, gridDepth = 1;
    Vector3 startPosition;
    List<int> currentList = [];

    public bool IsInitialized => grid.Length > 0;

    /// <summary>Takes over the size and the place of the map.</summary>
    public void UpdateGrid(Vector3 _center, int _width, int _depth)
    {
        (width, depth, gridDepth) = (_width, _depth, BackgroundAsSubmesh ? 2 : 1);
        // A new array drops the old cells, and currentList is emptied with it because its indices
        // belong to the old width.
        grid = new GridElement[width * depth * gridDepth];
        Array.Fill(grid, GridElement.Empty);
        // The near corner of cell 0, half a unit out so that cells have their middles on whole
        // steps: with a width of 4, cell 2 lies centred on _center.
        startPosition = _center - new Vector3(width + 1, 0, depth + 1) / 2;
        currentList = [];
    }

    protected static int GetNodeIndex<T>(T tile) where T : ITile => tile.NodeInGridIndex;

    /// <summary>The layers of a cell.</summary>
    protected Span<GridElement> Get(int x, int y) => Get(x + y * width);

    protected ReadOnlySpan<GridElement> GetSafe(int x, int y) =>
        IsInside(x, y) ? Get(x, y) : EmptyOutsideBorders ? emptyElement : centerElement;

    protected void ApplyToNode(int index, PatternType type, int layer) => Get(index)[layer].Pattern = type;

    /// <summary>
    /// A view into grid and no copy, so writing to it changes the map.
    /// </summary>
    Span<GridElement> Get(int index) => grid.AsSpan(index * gridDepth, gridDepth);

    /// <summary>
    /// x needs its own test: at a width of 10, (-1, 1) would give index 9, the last cell of the row
    /// before.
    /// </summary>
    bool IsInside(int x, int y) => x >= 0 && y >= 0 && x < width && y < depth;

    void ResetCurrentList()
    {
        // Filling with Empty also sets the scales back to 1. ApplyToNode changes just the pattern,
        // so lengths from an earlier merge would otherwise remain.
        foreach (var index in currentList)
            Get(index).Fill(GridElement.Empty);
        currentList = [];
    }

    void Fill(List<int> cells)
    {
        currentList = cells;
        foreach (var index in cells)
        {
            ApplyToNode(index, PatternType.Center, 0);
            // Layer 1 exists only if BackgroundAsSubmesh was already set when UpdateGrid ran;
            // otherwise this index is out of range.
            if (BackgroundAsSubmesh)
                ApplyToNode(index, PatternType.Background, 1);
        }
    }

    PatternType CalculateType(int index)
    {
        var (y, x) = Math.DivRem(index, width);
        // No cell at x + 1 and none at y - 1 gives 1 + 2 = 3, which is Corner0. Diagonals count
        // only when the sum is 0, and the first empty one decides.
        var sides = (IsOpen(x + 1, y) ? 1 : 0) + (IsOpen(x, y - 1) ? 2 : 0) + (IsOpen(x - 1, y) ? 4 : 0) + (IsOpen(x, y + 1) ? 8 : 0);
        return sides != 0 ? (PatternType)sides
            : IsEmpty(x - 1, y - 1) ? PatternType.InvCorner270
            : IsEmpty(x + 1, y - 1) ? PatternType.InvCorner180
            : IsEmpty(x + 1, y + 1) ? PatternType.InvCorner90
            : IsEmpty(x - 1, y + 1) ? PatternType.InvCorner0
            : PatternType.Center;
    }

    /// <summary>Whether the land ends at this neighbour. It always does at the border of the map.</summary>
    bool IsOpen(int x, int y) => !IsInside(x, y) || IsEmpty(x, y);

    bool IsEmpty(int x, int y) => GetSafe(x, y)[0].Pattern == PatternType.Empty;

    bool IsMerging => BackgroundAsSubmesh || OptimizeCenter != OptimizationType.Tiled || OptimizeSides != OptimizationType.Tiled;

    bool CanMerge(PatternType type, bool alongX) => type switch
    {
        PatternType.Background => true,
        PatternType.Center => OptimizeCenter != OptimizationType.Tiled,
        PatternType.Border90 or PatternType.Border270 => alongX && OptimizeSides != OptimizationType.Tiled,
        PatternType.Border0 or PatternType.Border180 => !alongX && OptimizeSides != OptimizationType.Tiled,
        _ => false,
    };

    void MergeAlongX()
    {
        // In ascending order a run gathers in its last cell: of cells 0, 1 and 2, 1 takes 0 and
        // grows to 2, then 2 takes 1 and grows to 3. In another order the run stays in more pieces
        // but is still covered.
        foreach (var index in currentList)
            for (var layer = gridDepth - 1; layer >= 0; layer--)
            {
                ref var element = ref Get(index)[layer];
                // The first cell of a row has no neighbour here; index - 1 would be the end of the
                // row before.
                if (index % width == 0 || !CanMerge(element.Pattern, alongX: true))
                    continue;
                // Both are taken by ref because GridElement is a struct, and changes to a copy
                // would be lost.
                ref var neighbour = ref Get(index - 1)[layer];
                if (neighbour.Pattern != element.Pattern)
                    continue;
                neighbour.Pattern = PatternType.Empty;
                element.XScale += neighbour.XScale;
            }
    }

    void MergeAlongY()
    {
        foreach (var index in currentList)
            for (var layer = gridDepth - 1; layer >= 0; layer--)
            {
                ref var element = ref Get(index)[layer];
                if (index < width || !CanMerge(element.Pattern, alongX: false))
                    continue;
                ref var neighbour = ref Get(index - width)[layer];
                // Both stretches end at the same x, so equal XScale means equal width and the
                // union stays a rectangle. This is why the pass along x comes first: two rows of 3
                // become one element of 3 by 2.
                if (neighbour.Pattern != element.Pattern || neighbour.XScale != element.XScale)
                    continue;
                neighbour.Pattern = PatternType.Empty;
                element.YScale += neighbour.YScale;
            }
    }
}
