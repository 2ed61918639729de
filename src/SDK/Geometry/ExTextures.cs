namespace Tervik.SDK.Geometry;

/// <summary>Looks at the pixels of textures.</summary>
public static class ExTextures
{
    /// <summary>The smallest rectangle around all pixels that can be seen; turned inside out when there are none.</summary>
    /// <param name="_sourceRect">Where to look, with the pixels on its far edges; null for everywhere.</param>
    /// <param name="_flip">Whether the answer counts its rows from the top.</param>
    public static Rect FindTrimRect(this Texture _tex, Rect? _sourceRect, bool _flip)
    {
        var area = _sourceRect ?? new(0, 0, _tex.Width, _tex.Height);
        var first = Vector2.Truncate(Vector2.Max(area.Min, Vector2.Zero));
        var last = Vector2.Truncate(Vector2.Min(area.Max, _tex.Size - Vector2.One));
        var (min, max) = (last, first);
        for (var y = (int)first.Y; y <= last.Y; y++)
            for (var x = (int)first.X; x <= last.X; x++)
                if (_tex.Pixels[(y * _tex.Width + x) * 4 + 3] > 0)
                    (min, max) = (Vector2.Min(min, new(x, y)), Vector2.Max(max, new(x, y)));
        return new(min.X, _flip ? _tex.Height - max.Y - 1 : min.Y, max.X - min.X + 1, max.Y - min.Y + 1);
    }

    /// <summary>The same picture with pixels of its own.</summary>
    public static Texture? GetReadableCopy(this Texture? source)
    {
        if (source == null)
            return null;
        var copy = new Texture(source.Width, source.Height);
        source.Pixels.CopyTo(copy.Pixels, 0);
        copy.MarkChanged();
        return copy;
    }
}
