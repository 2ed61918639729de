namespace Tervik.SDK.Geometry;

/// <summary>Measures sprites inside their textures.</summary>
public static class ExSprites
{
    /// <summary>In texture coordinates, 0 to 1; empty for no sprite.</summary>
    public static Rect UVs(this Sprite? _sprite) => _sprite?.UV ?? default;

    /// <summary>The same without a margin of some pixels.</summary>
    public static Rect UVs(this Sprite? _sprite, Vector2 _pixelOffset) =>
        _sprite == null
            ? default
            : Rect.FromMinMax((_sprite.Region.Min + _pixelOffset) / _sprite.Texture.Size, (_sprite.Region.Max - _pixelOffset) / _sprite.Texture.Size);

    /// <summary>In pixels.</summary>
    public static Vector2 Size(Sprite _sprite) => _sprite.Region.Size;
}
