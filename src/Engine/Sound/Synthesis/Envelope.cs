namespace Tervik.Engine.Sound.Synthesis;

/// <summary>A value that runs over time along straight lines between points, or stays the same.</summary>
sealed class Envelope(params (float Time, float Value)[] points)
{
    public static implicit operator Envelope(float value) => new((0, value));

    public float At(float time)
    {
        if (time <= points[0].Time)
            return points[0].Value;
        for (var i = 1; i < points.Length; i++)
        {
            var (from, to) = (points[i - 1], points[i]);
            if (time < to.Time)
                return from.Value + (to.Value - from.Value) * (time - from.Time) / (to.Time - from.Time);
        }
        return points[^1].Value;
    }
}
