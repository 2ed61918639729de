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

    /// <summary>Where a sprite lies with its pivot on a position, where y counts downwards. A negative scale mirrors the texture and not the rectangle.</summary>
    public static void GetSpriteRect(this Sprite? _spriteIndex, Vector2 _position, Vector2 _scale, out Rect _finalRect, out Rect _uvs)
    {
        (_finalRect, _uvs) = (default, _spriteIndex.UVs());
        if (_spriteIndex == null)
            return;
        var size = Size(_spriteIndex) * _scale;
        var corner = _position + size * new Vector2(-_spriteIndex.Pivot.X, _spriteIndex.Pivot.Y - 1);
        _finalRect = Rect.FromMinMax(Vector2.Min(corner, corner + size), Vector2.Max(corner, corner + size));
        if (_scale.Y < 0)
            _uvs = _uvs with { Y = _uvs.Max.Y, Height = -_uvs.Height };
        if (_scale.X < 0)
            _uvs = _uvs with { X = _uvs.Max.X, Width = -_uvs.Width };
    }

    /// <summary>Where a sprite lies that is fitted into a rectangle. Returns by how much it is scaled.</summary>
    public static float GetSpriteRect(this Sprite? _spriteIndex, Rect _rect, out Rect _finalRect, out Rect _uvs, ExRect.ScaleMode _scaleMode)
    {
        (_finalRect, _uvs) = (default, _spriteIndex.UVs());
        if (_spriteIndex == null)
            return 1;
        _finalRect = _rect.FitInRect(Size(_spriteIndex), _scaleMode);
        return _finalRect.Height / Size(_spriteIndex).Y;
    }
}
