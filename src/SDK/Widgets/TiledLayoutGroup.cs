/*
 * Gives the flexible children of a row a shared width of whole tiles plus an offset, and scales
 * the preferred widths towards what is left. Measure sums the widths and takes the tallest height,
 * both with padding. PlaceTiles reads those sums back, derives one set of factors for the row and
 * applies it child by child; heights are read from the children and only used to align them.
 */
namespace Tervik.SDK.Widgets;

/// <summary>Sets its children side by side. The one that stretches always spans a whole number of tiles.</summary>
public sealed class TiledLayoutGroup : LayoutGroup
{
    public enum PreferedRounding { Round, Floor, Ceil }

    float tileSize = 45;
    float totalSizeOffset;
    PreferedRounding rounding;

    [Designer] public float TileSize { get => tileSize; set => Set(ref tileSize, value); }

    /// <summary>Added to the width of the tiles.</summary>
    [Designer] public float TotalSizeOffset { get => totalSizeOffset; set => Set(ref totalSizeOffset, value); }

    /// <summary>What becomes of room for a part of a tile.</summary>
    [Designer] public PreferedRounding Rounding { get => rounding; set => Set(ref rounding, value); }

    protected override Extent Measure(int axis)
    {
        var (min, preferred, flexible) = (0f, 0f, 0f);
        foreach (var child in Children)
            if (axis == 0)
            {
                var one = LayoutPass.ExtentOf(child, axis);
                (min, preferred, flexible) = (min + one.Min, preferred + one.Preferred, flexible + one.Flexible);
            }
            else
                min = preferred = MathF.Max(min, child.Size.Y);
        var padding = PaddingAlong(axis);
        return new(min + padding, MathF.Max(min, preferred) + padding, flexible);
    }

    protected override void Place(int axis)
    {
        if (axis == 0)
            PlaceTiles();
        else
            foreach (var child in Children)
                Place(child, axis, StartOf(axis, child.Size.Y));
    }

    void PlaceTiles()
    {
        var (size, padding, all) = (Rect.Size.X, PaddingAlong(0), Measure(0));
        // Counted in tiles and negative when the preferred widths don't fit: 300 wide with 100
        // preferred and tiles of 45 gives 4.44.
        var room = (size - all.Preferred) / tileSize;
        var tiles = Round(room);
        var flexible = MathF.Max(0, totalSizeOffset + tiles * tileSize);
        // Padding is taken off both sides because Measure included it. With 4 tiles, no padding
        // and no offset, (300 - 180) / 100 stretches preferred widths by 1.2.
        var stretch = all.Preferred > padding ? (size - flexible - padding) / (all.Preferred - padding) : 1;
        // Without tiles the factor may not shrink anything; fullness does that, between minimum
        // and preferred.
        if (flexible <= 0)
            stretch = MathF.Max(1, stretch);
        var fullness = all.Preferred > all.Min ? Math.Clamp((size - all.Min) / (all.Preferred - all.Min), 0, 1) : 0;
        var share = size > all.Preferred && all.Flexible > 0 ? flexible / all.Flexible : 0;
        var at = all.Flexible == 0 && size > all.Preferred
            ? StartOf(0, all.Preferred - padding)
            : Padding.X - Align.X * (MathF.Max(0, tiles) - room) * tileSize;
        foreach (var child in Children)
        {
            var one = LayoutPass.ExtentOf(child, 0);
            var width = float.Lerp(one.Min, one.Preferred * stretch, fullness) + share * one.Flexible;
            Place(child, 0, at, width);
            at += width;
        }
    }

    /// <summary>
    /// Halves go to the even number in the default case, so 2.5 tiles become 2 and 3.5 become 4.
    /// </summary>
    float Round(float tiles) => rounding switch
    {
        PreferedRounding.Floor => MathF.Floor(tiles),
        PreferedRounding.Ceil => MathF.Ceiling(tiles),
        _ => MathF.Round(tiles),
    };
}
