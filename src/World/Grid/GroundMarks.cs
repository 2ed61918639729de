namespace Tervik.SDK.World;

/// <summary>Draws what marks cells on the ground.</summary>
static class GroundMarks
{
    const int TileSize = 64;

    /// <summary>In parts of half a tile.</summary>
    const float Gap = 0.05f;
    const float Rounding = 0.5f;
    const float Softness = 0.05f;
    const float LineWidth = 0.1f;

    /// <summary>For a dragged thing: above the corner of a footprint and a plain tile, below one for a single cell.</summary>
    public static readonly Texture Tiles = Draw("tiles", 2, static (tile, place) =>
        Cover(place, tile.X == 0 && (tile.Y == 0 || place is { X: < 0, Y: > 0 }) ? Rounding : 0));

    /// <summary>A line around what was tapped.</summary>
    public static readonly Sprite Frame = Sprite.Whole(Draw("frame", 1, static (_, place) =>
        Cover(place, Rounding) - Cover(place / (1 - LineWidth), Rounding)));

    static Texture Draw(string name, int tiles, Func<Point, Vector2, float> cover)
    {
        var size = tiles * TileSize;
        var texture = new Texture(size, size) { Id = name, HasMipmaps = true };
        for (var i = 0; i < size * size; i++)
        {
            var (y, x) = Math.DivRem(i, size);
            var place = (new Vector2(x % TileSize, y % TileSize) + new Vector2(0.5f)) / TileSize * 2 - Vector2.One;
            texture.Pixels.AsSpan(4 * i, 3).Fill(255);
            texture.Pixels[4 * i + 3] = (byte)(255 * cover(new(x / TileSize, y / TileSize), place));
        }
        texture.MarkChanged();
        return texture;
    }

    /// <summary>How much of a point between -1 and 1 lies on a tile.</summary>
    static float Cover(Vector2 place, float rounding)
    {
        var beyond = Vector2.Abs(place) - new Vector2(1 - Gap - rounding);
        var outside = Vector2.Max(beyond, Vector2.Zero).Length() + MathF.Min(MathF.Max(beyond.X, beyond.Y), 0) - rounding;
        return Math.Clamp(0.5f - outside / Softness, 0, 1);
    }
}
