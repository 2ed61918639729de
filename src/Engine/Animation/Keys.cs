using System.Globalization;

namespace Tervik.Engine.Animation;

/// <summary>
/// Values at times, written in a line such as "0: 0 0 0, 0.4: 0 30 0 backOut, 1: 0 0 0". A value is one to four numbers, a colour or on or off;
/// the easing after it is that of the way towards it, smooth when missing, or a step to on and off. One number alone stands for all three directions.
/// </summary>
public readonly struct Keys
{
    readonly Key[]? keys;

    Keys(Key[] keys) => this.keys = keys;

    public bool IsEmpty => keys == null;
    public float End => keys?[^1].Time ?? 0;

    /// <summary>How far from nothing the values ever are.</summary>
    internal float Farthest => keys?.Max(key => key.Value.Length()) ?? 0;

    /// <summary>The value at a time; before the first and after the last key it stays.</summary>
    internal Vector4 At(float time)
    {
        var keys = this.keys!;
        if (time <= keys[0].Time)
            return keys[0].Value;
        for (var next = 1; next < keys.Length; next++)
        {
            if (time >= keys[next].Time)
                continue;
            ref readonly var from = ref keys[next - 1];
            ref readonly var to = ref keys[next];
            return from.Value + (to.Value - from.Value) * to.Ease.At((time - from.Time) / (to.Time - from.Time));
        }
        return keys[^1].Value;
    }

    public static Keys Parse(string text)
    {
        Key[] keys = [.. text.Split(',').Select(key => ReadKey(key) ?? throw Senseless(text))];
        return keys.Zip(keys.Skip(1)).All(pair => pair.First.Time < pair.Second.Time) ? new(keys) : throw Senseless(text);
    }

    static FormatException Senseless(string text) =>
        new($"\"{text}\" makes no keys; expected times and values such as \"0: 0 0 0, 0.4: 0 30 0 backOut\".");

    static Key? ReadKey(string text)
    {
        if (text.Split(':') is not [var time, var rest] || !float.TryParse(time, CultureInfo.InvariantCulture, out var at))
            return null;
        var words = rest.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // Between on and off there is nothing, so each holds until the next begins.
        var ease = words is ["on" or "off", ..] ? Ease.Step : Ease.Smooth;
        if (words.Length > 1 && char.IsAsciiLetter(words[^1][0]))
        {
            if (!Enum.TryParse(words[^1], ignoreCase: true, out ease))
                return null;
            words = words[..^1];
        }
        return ReadValue(words) is { } value ? new(at, value, ease) : null;
    }

    static Vector4? ReadValue(string[] words)
    {
        switch (words)
        {
            case ["on"]:
                return Vector4.One;
            case ["off"]:
                return Vector4.Zero;
            case [['#', ..] color]:
                return Color.TryParse(color, out var parsed) ? new(parsed.R, parsed.G, parsed.B, parsed.A) : null;
            case { Length: 0 or > 4 }:
                return null;
        }
        Span<float> numbers = stackalloc float[4];
        for (var i = 0; i < words.Length; i++)
            if (!float.TryParse(words[i], CultureInfo.InvariantCulture, out numbers[i]))
                return null;
        return words.Length == 1 ? new(numbers[0]) : new(numbers);
    }

    readonly record struct Key(float Time, Vector4 Value, Ease Ease);
}
