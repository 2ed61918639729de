/*
 * Holds a colour as four floats and turns it to and from hex text and packed bytes. Parse relies
 * on TryParse and throws where that returns false. Parts may leave the range from 0 to 1 when
 * colours are mixed; only Byte clamps them, on the way to ToBytes and ToString.
 */
using System.Globalization;

namespace Tervik.Engine.Geometry;

/// <summary>A colour of four parts from 0 to 1, not premultiplied.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Color Lerp(Color a, Color b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>Reads "#RRGGBB" or "#RRGGBBAA"; the "#" may be missing.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        // Stays white when the text can't be read.
        color = White;
        var digits = text.TrimStart('#');
        if (digits.Length is not (6 or 8) || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var bits))
            return false;
        // Six digits get a full alpha as their lowest byte, so both lengths are then read alike:
        // FF8000 becomes FF8000FF, which gives 1, 0.502, 0 and 1.
        if (digits.Length == 6)
            bits = bits << 8 | 0xFF;
        color = new((bits >> 24) / 255f, (bits >> 16 & 0xFF) / 255f, (bits >> 8 & 0xFF) / 255f, (bits & 0xFF) / 255f);
        return true;
    }

    public static Color Parse(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"\"{text}\" is no colour; expected \"#RRGGBB\" or \"#RRGGBBAA\".");

    /// <summary>A byte for each part, red the lowest.</summary>
    public uint ToBytes() => (uint)(Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24);

    /// <summary>
    /// Eight digits with red first, the order that TryParse reads, so a colour comes back rounded
    /// to steps of 1/255.
    /// </summary>
    public override string ToString() => $"#{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}{Byte(A):X2}";

    static int Byte(float part) => (int)MathF.Round(Math.Clamp(part, 0, 1) * 255);
}
