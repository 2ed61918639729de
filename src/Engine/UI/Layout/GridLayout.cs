namespace Tervik.Engine.UI.Layout;

/// <summary>Sets its children in rows of equal cells, from the upper left; or in columns.</summary>
public sealed class GridLayout : LayoutGroup
{
    Vector2 cellSize = new(100);
    Vector2 spacing;
    int columns, rows;
    bool centersLastRow;

    [Designer] public Vector2 CellSize { get => cellSize; set => Set(ref cellSize, value); }
    [Designer] public Vector2 Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>Cells in a row; 0 for as many as find room.</summary>
    [Designer] public int Columns { get => columns; set => Set(ref columns, value); }

    /// <summary>Cells in a column, each of which is filled before the next; 0 to fill row after row.</summary>
    [Designer] public int Rows { get => rows; set => Set(ref rows, value); }

    /// <summary>Whether a last row with fewer cells stands in the middle.</summary>
    [Designer] public bool CentersLastRow { get => centersLastRow; set => Set(ref centersLastRow, value); }

    protected override Extent Measure(int axis)
    {
        // A row takes as many as find room.
        if (axis == 0 && columns == 0 && rows == 0)
            return new(Length(0, 1), Length(0, Children.Count), 0);
        var length = Length(axis, axis == 0 ? ColumnsNow : RowsNow);
        return new(length, length, 0);
    }

    protected override void Place(int axis)
    {
        var count = axis == 0 ? Math.Min(ColumnsNow, Children.Count) : RowsNow;
        var start = StartOf(axis, Length(axis, count) - PaddingAlong(axis));
        for (var i = 0; i < Children.Count; i++)
        {
            var (column, row) = rows > 0 ? (i / rows, i % rows) : (i % ColumnsNow, i / ColumnsNow);
            float place = axis == 0 ? column : row;
            if (axis == 0 && centersLastRow && rows == 0 && row == RowsNow - 1)
                place += (count - Children.Count + (RowsNow - 1) * ColumnsNow) / 2f;
            Place(Children[i], axis, start + place * (cellSize[axis] + spacing[axis]), cellSize[axis]);
        }
    }

    int RowsNow => rows > 0 ? Math.Min(rows, Children.Count) : (Children.Count + ColumnsNow - 1) / ColumnsNow;

    int ColumnsNow => rows > 0 ? (Children.Count + rows - 1) / rows
        : columns > 0 ? columns
        : Math.Max(1, (int)((Rect.Size.X - PaddingAlong(0) + spacing.X + 0.01f) / (cellSize.X + spacing.X)));

    float Length(int axis, int count) => PaddingAlong(axis) + count * cellSize[axis] + Math.Max(0, count - 1) * spacing[axis];
}
