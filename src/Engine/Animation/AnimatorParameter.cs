using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Tervik.Engine.Animation;

public enum ParameterType { Bool, Int, Float, Trigger }

/// <summary>What an animator can be told, written as its type and, if it isn't 0 or off, its first value: "trigger", "float 1", "bool on".</summary>
public readonly record struct AnimatorParameter(ParameterType Type, float First = 0) : IParsable<AnimatorParameter>
{
    public static AnimatorParameter Parse(string text, IFormatProvider? provider = null) =>
        TryParse(text, provider, out var parameter)
            ? parameter
            : throw new FormatException($"\"{text}\" is no parameter; expected \"bool\", \"int\", \"float\" or \"trigger\" and perhaps a first value.");

    public static bool TryParse([NotNullWhen(true)] string? text, IFormatProvider? provider, out AnimatorParameter parameter)
    {
        parameter = default;
        var words = text?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];
        if (words.Length is not (1 or 2) || !char.IsAsciiLetter(words[0][0]) || !Enum.TryParse<ParameterType>(words[0], ignoreCase: true, out var type))
            return false;
        var first = 0f;
        if (words is [_, var value])
        {
            first = value == "on" ? 1 : 0;
            if (value is not ("on" or "off") && !float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out first))
                return false;
        }
        parameter = new(type, first);
        return true;
    }
}
