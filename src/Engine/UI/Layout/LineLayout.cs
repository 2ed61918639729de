/*
 * Adds up what the children want along the line and takes the largest across it, then places them
 * by the same numbers. LayoutPass calls Place for widths before heights, and each axis goes to
 * PlaceAlong or PlaceAcross depending on whether it is the line.
 */
namespace Tervik.Engine.UI.Layout;

/// <summary>Sets its children in a line.</summary>
public abstract class LineLayout(int line) : LayoutGroup
{
    float spacing;
    bool sizesWidth;
    bool sizesHeight;

    [Designer] public float Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>
    /// Whether the children's widths are set too: along the line to what each wants and its share of the rest, across it to the whole room.
    /// Otherwise they keep their own.
    /// </summary>
    [Designer] public bool SizesWidth { get => sizesWidth; set => Set(ref sizesWidth, value); }

    /// <summary>The same for their heights.</summary>
    [Designer] public bool SizesHeight { get => sizesHeight; set => Set(ref sizesHeight, value); }

    protected override Extent Measure(int axis)
    {
        var sum = default(Extent);
        foreach (var child in Children)
        {
            var one = ExtentOf(child, axis);
            sum = axis == line
                ? new(sum.Min + one.Min, sum.Preferred + one.Preferred, sum.Flexible + one.Flexible)
                : new(MathF.Max(sum.Min, one.Min), MathF.Max(sum.Preferred, one.Preferred), MathF.Max(sum.Flexible, one.Flexible));
        }
        // Padding and gaps are lengths, so they go into Min and Preferred but not into Flexible,
        // which is only a weight.
        var extra = PaddingAlong(axis) + (axis == line ? Gaps : 0);
        return new(sum.Min + extra, sum.Preferred + extra, sum.Flexible);
    }

    protected override void Place(int axis)
    {
        if (axis == line)
            PlaceAlong();
        else
            PlaceAcross(axis);
    }

    void PlaceAlong()
    {
        var wanted = Measure(line);
        var size = Rect.Size[line];
        // Two children with Min 20 and Preferred 60 in a room of 80 give (80 - 40) / (120 - 40) =
        // 0.5, so each gets 40.
        var squeeze = wanted.Preferred > wanted.Min ? Math.Clamp((size - wanted.Min) / (wanted.Preferred - wanted.Min), 0, 1) : 1;
        // In a room of 200 the same two have 80 left over; with Flexible 1 and 3 they get 20 and
        // 60 of it.
        var share = wanted.Flexible > 0 ? MathF.Max(0, size - wanted.Preferred) / wanted.Flexible : 0;
        // StartOf takes off the padding itself, so it is left out here. Children that stretch or
        // are squeezed leave nothing to align.
        var at = StartOf(line, share > 0 ? size - PaddingAlong(line) : MathF.Min(size, wanted.Preferred) - PaddingAlong(line));
        foreach (var child in Children)
        {
            var one = ExtentOf(child, line);
            var length = one.Min + (one.Preferred - one.Min) * squeeze + one.Flexible * share;
            Place(child, line, at, Sizes(line) ? length : null);
            at += length + spacing;
        }
    }

    void PlaceAcross(int axis)
    {
        var room = Rect.Size[axis] - PaddingAlong(axis);
        foreach (var child in Children)
            if (Sizes(axis))
                Place(child, axis, StartOf(axis, room), room);
            else
                Place(child, axis, StartOf(axis, child.Size[axis]));
    }

    /// <summary>
    /// A child that keeps its size wants exactly that, so it is neither squeezed nor stretched.
    /// </summary>
    Extent ExtentOf(RectTransform child, int axis) =>
        Sizes(axis) ? LayoutPass.ExtentOf(child, axis) : new(child.Size[axis], child.Size[axis], 0);

    bool Sizes(int axis) => axis == 0 ? sizesWidth : sizesHeight;
    float Gaps => spacing * Math.Max(0, Children.Count - 1);
}
