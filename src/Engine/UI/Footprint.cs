namespace Tervik.Engine.UI;

/// <summary>Which cells of a grid of 64 by 64 over the window something touches: a quick way to see that two things don't overlap.</summary>
readonly record struct Footprint(ulong Columns, int FirstRow, int LastRow)
{
    public const int Cells = 64;

    /// <summary>The footprint of a rectangle of pixels that lies at least partly in the window.</summary>
    public static Footprint Of(Rect rect)
    {
        var cell = Screen.Size / Cells;
        var (left, right) = (Clamp(rect.X / cell.X), Clamp(rect.Max.X / cell.X));
        var columns = (ulong.MaxValue << left) & (ulong.MaxValue >> (Cells - 1 - right));
        return new(columns, Clamp(rect.Y / cell.Y), Clamp(rect.Max.Y / cell.Y));

        static int Clamp(float place) => (int)Math.Clamp(place, 0, Cells - 1);
    }

    public bool Covers(Footprint other) =>
        (other.Columns & ~Columns) == 0 && FirstRow <= other.FirstRow && LastRow >= other.LastRow;
}
