using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Tervik.Engine.Tweens;

/// <summary>
/// A curve that a designer draws in a line of text: the name of an easing ("backOut"), or points of time and value ("0 0, 0.3 1.2, 1 1")
/// through which it runs smoothly, without going beyond them. An empty one rises evenly from 0 to 1.
/// </summary>
public readonly struct Curve : IParsable<Curve>
{
    readonly Ease ease;
    readonly Vector2[]? points;
    readonly float[]? slopes;

    public Curve(Ease ease) => this.ease = ease;

    /// <param name="points">Times and values, in the order of time.</param>
    public Curve(params Vector2[] points)
    {
        this.points = points;
        slopes = SlopesOf(points);
    }

    /// <summary>The value at a time; before the first and after the last point it stays.</summary>
    public float At(float time)
    {
        if (points == null)
            return ease.At(time);
        if (time <= points[0].X)
            return points[0].Y;
        var next = 1;
        while (next < points.Length && points[next].X <= time)
            next++;
        if (next == points.Length)
            return points[^1].Y;
        return Blend(next - 1, time);
    }

    float Blend(int index, float time)
    {
        var (from, to) = (points![index], points[index + 1]);
        var width = to.X - from.X;
        var t = (time - from.X) / width;
        var rest = 1 - t;
        return rest * rest * ((1 + 2 * t) * from.Y + t * width * slopes![index])
            + t * t * ((3 - 2 * t) * to.Y - rest * width * slopes[index + 1]);
    }

    /// <summary>The slope at a point is the harmonic mean of those beside it, and level at peaks: that keeps the curve between its points.</summary>
    static float[] SlopesOf(Vector2[] points)
    {
        var slopes = new float[points.Length];
        for (var i = 1; i < points.Length - 1; i++)
        {
            var (before, after) = (Slope(points[i - 1], points[i]), Slope(points[i], points[i + 1]));
            slopes[i] = before * after <= 0 ? 0 : 2 * before * after / (before + after);
        }
        if (points.Length > 1)
            (slopes[0], slopes[^1]) = (EndSlope(Slope(points[0], points[1]), slopes[1]), EndSlope(Slope(points[^2], points[^1]), slopes[^2]));
        return slopes;
    }

    static float Slope(Vector2 from, Vector2 to) => (to.Y - from.Y) / (to.X - from.X);

    static float EndSlope(float along, float inner) => 1.5f * along - 0.5f * inner;

    public static Curve Parse(string text, IFormatProvider? provider = null) =>
        TryParse(text, provider, out var curve)
            ? curve
            : throw new FormatException($"\"{text}\" is no curve; expected an easing such as \"quadOut\" or points such as \"0 0, 0.3 1.2, 1 1\".");

    public static bool TryParse([NotNullWhen(true)] string? text, IFormatProvider? provider, out Curve curve)
    {
        curve = default;
        if (string.IsNullOrWhiteSpace(text))
            return false;
        if (char.IsAsciiLetter(text.TrimStart()[0]))
        {
            var isEase = Enum.TryParse<Ease>(text, ignoreCase: true, out var ease);
            curve = new(ease);
            return isEase;
        }
        var points = text.Split(',').Select(ReadPoint).ToArray();
        if (points.Contains(null) || points.Zip(points.Skip(1)).Any(pair => pair.First!.Value.X >= pair.Second!.Value.X))
            return false;
        curve = new([.. points.Select(point => point!.Value)]);
        return true;
    }

    static Vector2? ReadPoint(string text) =>
        text.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var time, var value] && IsNumber(time, out var x) && IsNumber(value, out var y)
            ? new(x, y)
            : null;

    static bool IsNumber(string text, out float number) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
}
