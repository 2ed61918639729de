namespace Tervik.Engine.UI;

/// <summary>
/// Shows a text, sharp at every size. <c>&lt;color=#RRGGBB&gt;...&lt;/color&gt;</c> colours a part of it. An <see cref="Outline"/> and a
/// <see cref="Shadow"/> on the same object are drawn behind the letters.
/// </summary>
public class Text : Graphic, IExtent
{
    /// <summary>Larger letters are drawn in this size and enlarged.</summary>
    const int LargestLetter = 160;

    readonly TextFlow flow = new();
    string value = "";
    Font? font;
    float size = 22;
    float smallestSize = 10;
    float lineSpacing = 1;
    Vector2 align = new(0.5f);
    bool wraps = true;
    bool fits;
    bool hasMarks = true;
    bool isUnread = true;
    int letterGeneration;
    int letterSize;
    float drawnSize;

    public Text() => CatchesPointer = false;

    [Designer]
    public virtual string Value
    {
        get => value;
        set => SetText(ref this.value, value ?? "");
    }

    [Designer] public Font Font { get => font ?? Font.Default; set => SetText(ref font, value); }

    /// <summary>The font size in units.</summary>
    [Designer] public float Size { get => size; set => SetAndLayOut(ref size, value); }

    /// <summary>Best fit: the text shrinks, down to <see cref="SmallestSize"/>, until it fits its rectangle, if possible with whole words.</summary>
    [Designer] public bool Fits { get => fits; set => SetAndLayOut(ref fits, value); }
    [Designer] public float SmallestSize { get => smallestSize; set => Set(ref smallestSize, value); }

    /// <summary>From line to line, in heights of a line.</summary>
    [Designer] public float LineSpacing { get => lineSpacing; set => SetAndLayOut(ref lineSpacing, value); }

    /// <summary>Where the text lies in its rectangle: (0, 0) lower left, (1, 1) upper right.</summary>
    [Designer] public Vector2 Align { get => align; set => Set(ref align, value); }

    /// <summary>Whether a line that is too wide goes on below.</summary>
    [Designer] public bool Wraps { get => wraps; set => SetAndLayOut(ref wraps, value); }

    /// <summary>Whether colour marks are understood, or shown as they are written.</summary>
    [Designer] public bool HasMarks { get => hasMarks; set => SetText(ref hasMarks, value); }

    /// <summary>The text as the player reads it, without marks.</summary>
    public string Shown
    {
        get
        {
            Read();
            return string.Concat(flow.Letters.ToArray().Select(letter => char.ConvertFromUtf32(letter.Code)));
        }
    }

    /// <summary>The font size after the text was made to fit.</summary>
    public float ShownSize => Flow();

    /// <summary>The size of the text when its lines may be this wide.</summary>
    public Vector2 Measure(float widest = float.PositiveInfinity)
    {
        Read();
        flow.Break(Font, widest / size);
        return new(flow.Width * size, HeightAt(size));
    }

    /// <summary>Where a letter of a single line begins, in the rectangle's units; the end of the text for a place beyond it.</summary>
    internal float CaretAt(int index)
    {
        var shownSize = Flow();
        var x = flow.Width;
        foreach (var letter in flow.Letters)
            if (letter.Index >= index)
            {
                x = letter.X;
                break;
            }
        return Rect.Rect.X + (Rect.Size.X - flow.Width * shownSize) * align.X + x * shownSize;
    }

    /// <summary>Which letter of a single line begins closest to a place.</summary>
    internal int IndexAt(float place)
    {
        var (closest, distance) = (value.Length, MathF.Abs(CaretAt(value.Length) - place));
        foreach (var letter in flow.Letters)
            if (MathF.Abs(CaretAt(letter.Index) - place) is var next && next < distance)
                (closest, distance) = (letter.Index, next);
        return closest;
    }

    Extent IExtent.GetExtent(int axis)
    {
        var wanted = Measure(axis == 0 || !wraps ? float.PositiveInfinity : Rect.Size.X)[axis];
        return new(axis == 0 ? 0 : wanted, wanted, 0);
    }

    protected internal override void OnResized()
    {
        base.OnResized();
        if (wraps)
            LayoutPass.Mark(Rect);
    }

    protected internal override bool SnapsToPixels => true;

    protected internal override bool IsSharpAt(float pixelsPerUnit) =>
        letterGeneration == GlyphAtlas.Generation && MathF.Abs(pixelsPerUnit / PixelsPerUnit - 1) < 0.0005f;

    protected internal override void Draw(UIMesh mesh)
    {
        drawnSize = Flow();
        letterSize = LetterSize(drawnSize * PixelsPerUnit);
        letterGeneration = GlyphAtlas.Generation;
        var outline = Get<Outline>() is { IsActive: true } active ? active : null;
        if (Get<Shadow>() is { IsActive: true } shadow)
            Draw(mesh, outline?.Width ?? 0, shadow.Offset, shadow.Color);
        if (outline != null)
            Draw(mesh, outline.Width, Vector2.Zero, outline.Color);
        Draw(mesh, 0, Vector2.Zero, null);
    }

    void Draw(UIMesh mesh, float spread, Vector2 offset, Color? background)
    {
        var rect = Rect.Rect;
        var top = rect.Max.Y - (rect.Height - HeightAt(drawnSize)) * (1 - align.Y);
        var pixel = MathF.Max(1 / PixelsPerUnit, drawnSize / LargestLetter);
        foreach (var line in flow.Lines)
        {
            var start = new Vector2(rect.X + (rect.Width - line.Width * drawnSize) * align.X, top) + offset;
            foreach (var letter in flow.Letters[line.First..line.End])
            {
                if (letter.Code == ' ')
                    continue;
                var glyph = GlyphAtlas.Get(Font, letter.Code, letterSize, spread / pixel);
                var pen = ToPixel(start + new Vector2(letter.X * drawnSize, 0));
                var corner = pen + new Vector2(glyph.Offset.X, -glyph.Offset.Y - glyph.Size.Y) * pixel;
                var size = glyph.Size * pixel;
                mesh.AddQuad(new(corner.X, corner.Y, size.X, size.Y), glyph.UV, background is { } color
                    ? color with { A = color.A * Color.A }
                    : letter.Color is { } own ? own with { A = own.A * Color.A } : Color);
            }
            top -= drawnSize * lineSpacing;
        }
    }

    Vector2 ToPixel(Vector2 place) => new Vector2(MathF.Round(place.X * PixelsPerUnit), MathF.Round(place.Y * PixelsPerUnit)) / PixelsPerUnit;

    static int LetterSize(float pixels) => (int)Math.Clamp(MathF.Round(pixels), 1, LargestLetter);

    float HeightAt(float fontSize) => fontSize * (1 + (flow.Lines.Length - 1) * lineSpacing);

    /// <summary>Breaks the text into lines for its rectangle and returns the font size in which it is shown.</summary>
    float Flow()
    {
        Read();
        var (room, mayBreakWords) = (Rect.Size, false);
        if (!fits || FitsAt(size))
            return BreakAt(size);
        BreakAt(smallestSize);
        mayBreakWords = flow.BreaksWord;
        var (low, high) = (smallestSize, size);
        while (high - low > 0.5f)
        {
            var middle = (low + high) / 2;
            (low, high) = FitsAt(middle) ? (middle, high) : (low, middle);
        }
        return BreakAt(low);

        float BreakAt(float fontSize)
        {
            flow.Break(Font, wraps ? room.X / fontSize : float.PositiveInfinity);
            return fontSize;
        }

        bool FitsAt(float fontSize)
        {
            BreakAt(fontSize);
            return (mayBreakWords || !flow.BreaksWord) && HeightAt(fontSize) <= room.Y + 0.01f && flow.Width * fontSize <= room.X + 0.01f;
        }
    }

    void Read()
    {
        if (isUnread)
            flow.Read(value, hasMarks);
        isUnread = false;
    }

    void SetText<T>(ref T field, T value)
    {
        isUnread = true;
        SetAndLayOut(ref field, value);
    }
}
