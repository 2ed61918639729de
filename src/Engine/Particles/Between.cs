using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Tervik.Engine.Particles;

/// <summary>A number that is drawn anew for each particle, written as its limits, "0.5 1", or as one number that always holds.</summary>
public readonly record struct Between(float Low, float High) : IParsable<Between>
{
    public float Pick(Random random) => Low + (High - Low) * random.NextSingle();

    public static implicit operator Between(float number) => new(number, number);

    public static Between Parse(string text, IFormatProvider? provider = null) =>
        TryParse(text, provider, out var between) ? between : throw new FormatException($"\"{text}\" is neither a number nor two, such as \"0.5 1\".");

    public static bool TryParse([NotNullWhen(true)] string? text, IFormatProvider? provider, out Between between)
    {
        between = default;
        var words = text?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];
        if (words.Length is not (1 or 2) || !IsNumber(words[0], out var low) || !IsNumber(words[^1], out var high))
            return false;
        between = new(low, high);
        return true;
    }

    static bool IsNumber(string text, out float number) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
}
