namespace Tervik.Engine.Sound;

/// <summary>Turns the volume down for a moment when many sounds together get too loud.</summary>
struct Limiter()
{
    const float Ceiling = 0.95f;

    /// <summary>How quickly the volume comes back: in about a tenth of a second.</summary>
    const float Recovery = 0.0002f;

    float volume = 1;

    public void Apply(Span<float> frames)
    {
        for (var i = 0; i < frames.Length; i += 2)
        {
            var peak = MathF.Max(MathF.Abs(frames[i]), MathF.Abs(frames[i + 1]));
            volume = MathF.Min(1, volume * (1 + Recovery));
            if (peak * volume > Ceiling)
                volume = Ceiling / peak;
            frames[i] *= volume;
            frames[i + 1] *= volume;
        }
    }
}
