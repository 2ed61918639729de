namespace Tervik.Engine.Fonts;

/// <summary>How much of each pixel a letter covers, the highest row first.</summary>
/// <param name="Left">From the pen to the picture, in pixels.</param>
/// <param name="Top">From the line's upper edge down to the picture.</param>
sealed record LetterPicture(byte[] Pixels, int Width, int Left, int Top, int Advance)
{
    public int Height => Width == 0 ? 0 : Pixels.Length / Width;

    /// <summary>The letter grown on all sides, to lie behind itself as an outline.</summary>
    public LetterPicture Spread(float radius)
    {
        var margin = (int)MathF.Ceiling(radius);
        var width = Width + 2 * margin;
        var pixels = new byte[width * (Height + 2 * margin)];
        for (var dy = -margin; dy <= margin; dy++)
            for (var dx = -margin; dx <= margin; dx++)
                if (radius + 0.5f - MathF.Sqrt(dx * dx + dy * dy) is > 0 and var reach)
                    Press(pixels, width, margin + dx, margin + dy, MathF.Min(1, reach));
        return new(pixels, width, Left - margin, Top - margin, Advance);
    }

    void Press(byte[] target, int targetWidth, int x, int y, float strength)
    {
        for (var row = 0; row < Height; row++)
        {
            var from = Pixels.AsSpan(row * Width, Width);
            var to = target.AsSpan((row + y) * targetWidth + x, Width);
            for (var i = 0; i < from.Length; i++)
                to[i] = Math.Max(to[i], (byte)(from[i] * strength));
        }
    }
}
