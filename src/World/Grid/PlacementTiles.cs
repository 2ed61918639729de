namespace Tervik.SDK.World;

/// <summary>Draws the tiles that lie under something while it is dragged: above the corner of a footprint and a plain tile, below one for a single cell.</summary>
static class PlacementTiles
{
    const int TileSize = 64;

    /// <summary>In parts of half a tile.</summary>
    const float Gap = 0.05f;
    const float Rounding = 0.5f;
    const float Softness = 0.05f;

    public static readonly Texture Texture = Draw();

    static Texture Draw()
    {
        const int Size = 2 * TileSize;
        var texture = new Texture(Size, Size) { Id = "placement-tiles", HasMipmaps = true };
        for (var i = 0; i < Size * Size; i++)
        {
            var (x, y) = (i % Size, i / Size);
            var place = (new Vector2(x % TileSize, y % TileSize) + new Vector2(0.5f)) / TileSize * 2 - Vector2.One;
            var isRound = x < TileSize && (y < TileSize || place is { X: < 0, Y: > 0 });
            texture.Pixels.AsSpan(4 * i, 3).Fill(255);
            texture.Pixels[4 * i + 3] = (byte)(255 * Cover(place, isRound ? Rounding : 0));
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
