using Raylib_cs;

namespace Tervik.Engine.Fonts;

/// <summary>A typeface. Its size is the height from the top of the tallest letter to the bottom of the deepest.</summary>
public sealed class Font : Asset
{
    /// <summary>Widths are read off letters of this size, so that a text is equally wide at every window size.</summary>
    const int MeasuringSize = 256;

    static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "fonts");
    static readonly Dictionary<string, Font> loaded = [];

    readonly byte[] file;
    readonly Dictionary<int, float> widths = [];

    Font(string name, byte[] file)
    {
        Id = name;
        this.file = file;
    }

    public static Font Default => Named("Roboto-Bold");

    public static IEnumerable<string> Names => Directory.EnumerateFiles(Folder, "*.ttf").Select(file => Path.GetFileNameWithoutExtension(file)!);

    /// <summary>The font of a file in the program's "fonts" folder, such as "Roboto-Black".</summary>
    public static Font Named(string name) => Find(name) ?? throw new FileNotFoundException($"There is no font \"{name}\".");

    public static Font? Find(string name)
    {
        if (loaded.TryGetValue(name, out var font))
            return font;
        var path = Path.Combine(Folder, name + ".ttf");
        return File.Exists(path) ? loaded[name] = new(name, File.ReadAllBytes(path)) : null;
    }

    /// <summary>How far a letter moves the next one on, for a size of 1.</summary>
    public float WidthOf(int letter)
    {
        if (!widths.TryGetValue(letter, out var width))
            widths[letter] = width = (Draw(letter, MeasuringSize).Advance + 0.5f) / MeasuringSize;
        return width;
    }

    /// <summary>Draws letters in a size in pixels before they are needed.</summary>
    public void Prepare(string letters, int size)
    {
        foreach (var letter in letters.EnumerateRunes())
            GlyphAtlas.Get(this, letter.Value, size);
    }

    /// <summary>A letter as a picture; one that the font lacks looks like a question mark.</summary>
    internal unsafe LetterPicture Draw(int letter, int size)
    {
        fixed (byte* data = file)
        {
            var glyph = Raylib.LoadFontData(data, file.Length, size, &letter, 1, FontType.Default);
            try
            {
                var image = glyph->Image;
                if (image.Data == null)
                    return letter == '?' ? throw new InvalidDataException($"The font \"{Id}\" can't be read.") : Draw('?', size);
                var pixels = new ReadOnlySpan<byte>(image.Data, image.Width * image.Height).ToArray();
                return new(pixels, image.Width, glyph->OffsetX, glyph->OffsetY, glyph->AdvanceX);
            }
            finally
            {
                Raylib.UnloadFontData(glyph, 1);
            }
        }
    }
}
