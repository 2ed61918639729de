using System.Runtime.InteropServices;
using System.Text;

namespace Tervik.Engine.Fonts;

/// <summary>A text as letters, broken into lines. All widths are for a font size of 1.</summary>
sealed class TextFlow
{
    /// <summary>Keeps a text on one line that was given exactly the width it asked for.</summary>
    const float Slack = 0.002f;

    readonly List<Letter> letters = [];
    readonly List<TextLine> lines = [];

    public ReadOnlySpan<Letter> Letters => CollectionsMarshal.AsSpan(letters);
    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(lines);
    public float Width { get; private set; }

    /// <summary>Whether a word was too long for a line.</summary>
    public bool BreaksWord { get; private set; }

    /// <summary>Takes a text apart.</summary>
    /// <param name="hasMarks">Whether &lt;color=#RRGGBB&gt; and &lt;/color&gt; colour what stands between them.</param>
    public void Read(string text, bool hasMarks)
    {
        letters.Clear();
        Color? color = null;
        for (var i = 0; i < text.Length;)
        {
            if (hasMarks && text[i] == '<' && ReadMark(text.AsSpan(i), ref color) is > 0 and var length)
            {
                i += length;
                continue;
            }
            Rune.DecodeFromUtf16(text.AsSpan(i), out var letter, out var used);
            if (letter.Value != '\r')
                letters.Add(new(letter.Value, i, color));
            i += used;
        }
    }

    /// <summary>The length of a colour mark, or 0 for a "&lt;" that begins none.</summary>
    static int ReadMark(ReadOnlySpan<char> text, ref Color? color)
    {
        const string Open = "<color=", Close = "</color>";
        if (text.StartsWith(Close, StringComparison.OrdinalIgnoreCase))
        {
            color = null;
            return Close.Length;
        }
        var end = text.IndexOf('>');
        if (end < 0 || !text.StartsWith(Open, StringComparison.OrdinalIgnoreCase) || !Color.TryParse(text[Open.Length..end], out var found))
            return 0;
        color = found;
        return end + 1;
    }

    /// <summary>Breaks the lines at spaces so that none is wider than this; a word that is too long for a line is broken anywhere.</summary>
    public void Break(Font font, float widest)
    {
        lines.Clear();
        (Width, BreaksWord) = (0, false);
        for (var first = 0; first <= letters.Count;)
            first = AddLine(font, first, widest + Slack);
    }

    /// <summary>Adds the line that begins here and returns where the next one does.</summary>
    int AddLine(Font font, int first, float widest)
    {
        var all = CollectionsMarshal.AsSpan(letters);
        var x = 0f;
        var (space, widthBeforeSpace) = (-1, 0f);
        for (var i = first; i < all.Length; i++)
        {
            if (all[i].Code == '\n')
                return EndLine(first, i, x, next: i + 1);
            var width = font.WidthOf(all[i].Code);
            // A dash stays with the word before it.
            if (all[i].Code == ' ' && (i + 1 == all.Length || all[i + 1].Code != '—'))
            {
                if (space != i - 1 || space < 0)
                    widthBeforeSpace = x;
                space = i;
            }
            else if (x + width > widest && i > first)
            {
                BreaksWord |= space < 0;
                return space < 0 ? EndLine(first, i, x, next: i) : EndLine(first, space, widthBeforeSpace, next: space + 1);
            }
            all[i] = all[i] with { X = x };
            x += width;
        }
        return EndLine(first, all.Length, x, next: all.Length + 1);
    }

    int EndLine(int first, int end, float width, int next)
    {
        lines.Add(new(first, end, width));
        Width = MathF.Max(Width, width);
        return next;
    }
}
