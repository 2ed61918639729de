using System.Globalization;

namespace Tervik.Engine.Animation;

public enum ParameterType { Bool, Int, Float, Trigger }

/// <summary>What an animator can be told, written as its type and, if it isn't 0 or off, its first value: "trigger", "float 1", "bool on".</summary>
public readonly record struct AnimatorParameter(ParameterType Type, float First = 0)
{
    public static AnimatorParameter Parse(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length is 1 or 2 && char.IsAsciiLetter(words[0][0]) && Enum.TryParse<ParameterType>(words[0], ignoreCase: true, out var type)
            && ReadFirst(words.ElementAtOrDefault(1)) is { } first)
            return new(type, first);
        throw new FormatException($"\"{text}\" is no parameter; expected \"bool\", \"int\", \"float\" or \"trigger\" and perhaps a first value.");
    }

    static float? ReadFirst(string? word) => word switch
    {
        null or "off" => 0,
        "on" => 1,
        _ => float.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : null,
    };
}
