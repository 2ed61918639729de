namespace Tervik.Engine.Particles;

/// <summary>The picture of a particle that has no other: a white dot with a soft edge.</summary>
static class SoftDot
{
    const int Size = 64;

    public static readonly Sprite Sprite = Draw();

    static Sprite Draw()
    {
        var texture = new Texture(Size, Size) { Id = "soft-dot" };
        for (var i = 0; i < Size * Size; i++)
        {
            var place = (new Vector2(i % Size, i / Size) + new Vector2(0.5f)) / Size * 2 - Vector2.One;
            var alpha = Ease.Smooth.At((1 - place.Length()) * 2.5f);
            texture.Pixels.AsSpan(4 * i, 3).Fill(255);
            texture.Pixels[4 * i + 3] = (byte)(255 * alpha);
        }
        texture.MarkChanged();
        return Sprite.Whole(texture);
    }
}
