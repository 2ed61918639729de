namespace Tervik.Engine.Fonts;

/// <summary>
/// One texture with every letter in the very sizes in which it is drawn, and a white spot for whatever has no picture, so that texts and shapes
/// are drawn together.
/// </summary>
static class GlyphAtlas
{
    const int Side = 2048;
    const int SpotSide = 4;

    static readonly Dictionary<(Font, int Letter, int Size, int Spread), Glyph> glyphs = [];
    static readonly List<Shelf> shelves = [];
    static int nextShelf;

    static GlyphAtlas()
    {
        for (var row = 0; row < SpotSide; row++)
            Texture.Pixels.AsSpan(row * Side * 4, SpotSide * 4).Fill(255);
        Texture.MarkChanged(0, SpotSide);
        Empty();
    }

    public static Texture Texture { get; } = new(Side, Side) { Id = "letters" };

    /// <summary>The texture coordinates of the white spot.</summary>
    public static Vector2 White { get; } = new(SpotSide / 2f / Side);

    /// <summary>Grows when the atlas was full and began anew: every glyph got before is void.</summary>
    public static int Generation { get; private set; }

    /// <param name="spread">By how many pixels the letter is grown on all sides.</param>
    public static Glyph Get(Font font, int letter, int size, float spread = 0)
    {
        var quarters = (int)MathF.Round(spread * 4);
        if (glyphs.TryGetValue((font, letter, size, quarters), out var glyph))
            return glyph;
        var picture = font.Draw(letter, size);
        glyph = Store(quarters > 0 ? picture.Spread(quarters / 4f) : picture);
        return glyphs[(font, letter, size, quarters)] = glyph;
    }

    static Glyph Store(LetterPicture picture)
    {
        var (x, y) = FindPlace(picture.Width + 2, picture.Height + 2);
        for (var row = 0; row < picture.Height + 2; row++)
        {
            var pixels = Texture.Pixels.AsSpan(((y + row) * Side + x) * 4, (picture.Width + 2) * 4);
            var line = picture.Height - row;
            var isMargin = line < 0 || line >= picture.Height;
            for (var i = 0; i < picture.Width + 2; i++)
            {
                pixels.Slice(i * 4, 3).Fill(255);
                pixels[i * 4 + 3] = isMargin || i == 0 || i > picture.Width ? (byte)0 : picture.Pixels[line * picture.Width + i - 1];
            }
        }
        Texture.MarkChanged(y, picture.Height + 2);
        return new(
            new((x + 1f) / Side, (y + 1f) / Side, (float)picture.Width / Side, (float)picture.Height / Side),
            new(picture.Left, picture.Top), new(picture.Width, picture.Height));
    }

    static (int X, int Y) FindPlace(int width, int height)
    {
        foreach (var shelf in shelves)
            if (shelf.Height >= height && shelf.Height <= height + height / 4 + 2 && shelf.Used + width <= Side)
                return Take(shelf, width);
        if (nextShelf + height > Side)
            Empty();
        var added = new Shelf(nextShelf, height);
        shelves.Add(added);
        nextShelf += height;
        return Take(added, width);
    }

    static (int X, int Y) Take(Shelf shelf, int width)
    {
        shelf.Used += width;
        return (shelf.Used - width, shelf.Y);
    }

    static void Empty()
    {
        glyphs.Clear();
        shelves.Clear();
        nextShelf = SpotSide + 1;
        Generation++;
    }

    sealed class Shelf(int y, int height)
    {
        public int Y => y;
        public int Height => height;
        public int Used { get; set; }
    }
}
