using System.Globalization;

namespace Tervik.Engine.Tweens;

/// <summary>
/// A curve that a designer draws in a line of text: the name of an easing ("backOut"), or points of time and value ("0 0, 0.3 1.2, 1 1")
/// through which it runs smoothly, without going beyond them. An empty one rises evenly from 0 to 1.
/// </summary>
public readonly struct Curve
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

    public static Curve Parse(string text)
    {
        if (text.Length > 0 && char.IsAsciiLetter(text[0]) && Enum.TryParse<Ease>(text, ignoreCase: true, out var ease))
            return new(ease);
        Vector2[] points = [.. text.Split(',').Select(point => ReadPoint(point) ?? throw Senseless(text))];
        return points.Zip(points.Skip(1)).All(pair => pair.First.X < pair.Second.X) ? new(points) : throw Senseless(text);
    }

    static FormatException Senseless(string text) =>
        new($"\"{text}\" is no curve; expected an easing such as \"quadOut\" or points such as \"0 0, 0.3 1.2, 1 1\".");

    static Vector2? ReadPoint(string text) =>
        text.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var time, var value]
        && float.TryParse(time, CultureInfo.InvariantCulture, out var x) && float.TryParse(value, CultureInfo.InvariantCulture, out var y)
            ? new(x, y)
            : null;
}
