using System.Globalization;

namespace Tervik.Engine.Particles;

/// <summary>A number that is drawn anew for each particle, written as its limits, "0.5 1", or as one number that always holds.</summary>
public readonly record struct Between(float Low, float High)
{
    public float Pick(Random random) => Low + (High - Low) * random.NextSingle();

    public static implicit operator Between(float number) => new(number, number);

    public static Between Parse(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length is 1 or 2
            && float.TryParse(words[0], CultureInfo.InvariantCulture, out var low) && float.TryParse(words[^1], CultureInfo.InvariantCulture, out var high))
            return new(low, high);
        throw new FormatException($"\"{text}\" is neither a number nor two, such as \"0.5 1\".");
    }
}
