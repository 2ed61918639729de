namespace Tervik.Engine.Sound.Synthesis;

/// <summary>Makes all sounds equally loud, so that a designer's volume means the same for each.</summary>
static class Loudness
{
    const float Target = 0.11f;
    const float Peak = 0.85f;

    /// <summary>The ear sums up about this many samples.</summary>
    const int Window = AudioClip.Rate / 10 * 2;

    public static void Level(float[] samples, float volume)
    {
        var (loudness, peak) = Measure(samples);
        if (peak == 0)
            return;
        var gain = volume * MathF.Min(Target / loudness, Peak / peak);
        foreach (ref var sample in samples.AsSpan())
            sample *= gain;
    }

    /// <summary>The loudest moment, with deep tones counting less, as they do for the ear; and the highest sample.</summary>
    public static (float Loudness, float Peak) Measure(ReadOnlySpan<float> samples)
    {
        var (loudest, peak, energy) = (0f, 0f, 0f);
        var (left, right) = (0f, 0f);
        for (var i = 0; i < samples.Length; i += 2)
        {
            left += (samples[i] - left) * 0.04f;
            right += (samples[i + 1] - right) * 0.04f;
            var (l, r) = (samples[i] - left, samples[i + 1] - right);
            energy += (l * l + r * r - energy) * (2f / Window);
            loudest = MathF.Max(loudest, energy);
            peak = MathF.Max(peak, MathF.Max(MathF.Abs(samples[i]), MathF.Abs(samples[i + 1])));
        }
        return (MathF.Sqrt(loudest / 2), peak);
    }
}
