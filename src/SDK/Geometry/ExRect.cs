namespace Tervik.SDK.Geometry;

/// <summary>Cuts rectangles into rows and columns and fits pictures into them.</summary>
public static class ExRect
{
    public enum ScaleMode
    {
        Original,
        FitInParent,

        /// <summary>By whole multiples or whole fractions of the picture's own size.</summary>
        FitInParentPixelPerfect,
    }

    public static Rect Slice(this Rect r, float width) => r with { Width = width };
    public static Rect Slice(this Rect r, float offset, float width) => r with { X = r.X + offset, Width = width };
    public static Rect Slice(this Rect r, float offset, float width, float height) => new(r.X + offset, r.Y, width, height);

    /// <summary>The neighbour on the right.</summary>
    public static Rect Right(this Rect r) => r.Right(r.Width);
    public static Rect Right(this Rect r, float width) => r with { X = r.X + r.Width, Width = width };

    /// <summary>The neighbour below, where y counts downwards.</summary>
    public static Rect Down(this Rect r) => r.Down(r.Height);
    public static Rect Down(this Rect r, float height) => r with { Y = r.Y + r.Height, Height = height };

    public static Rect Height(this Rect r, float height) => r with { Height = height };
    public static Rect Padding(this Rect r, float p) => new(r.X + p, r.Y + p, r.Width - 2 * p, r.Height - 2 * p);

    /// <summary>A rectangle of the box's proportions in the middle of the parent.</summary>
    public static Rect FitInRect(this Rect parent, Vector2 boxSize, ScaleMode scaleMode)
    {
        var size = boxSize * scaleMode switch
        {
            ScaleMode.Original => 1,
            ScaleMode.FitInParent => FittingScale(parent, boxSize),
            ScaleMode.FitInParentPixelPerfect => ToWhole(FittingScale(parent, boxSize)),
            _ => throw new ArgumentException($"Unknown ScaleMode type: {scaleMode}"),
        };
        return new(parent.Center.X - size.X / 2, parent.Center.Y - size.Y / 2, size.X, size.Y);
    }

    static float FittingScale(Rect parent, Vector2 box) => MathF.Min(parent.Width / box.X, parent.Height / box.Y);

    static float ToWhole(float scale) => scale >= 1 ? MathF.Floor(scale) : 1 / MathF.Ceiling(1 / scale);
}
