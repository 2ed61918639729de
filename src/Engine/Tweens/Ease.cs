namespace Tervik.Engine.Tweens;

/// <summary>How a movement speeds up and slows down on its way.</summary>
public enum Ease
{
    Linear, Smooth, Step,
    /// <summary>Swings around the end.</summary>
    Spring,
    /// <summary>Swings around the start, and stays there.</summary>
    Punch,
    QuadIn, QuadOut, QuadInOut,
    CubicIn, CubicOut, CubicInOut,
    QuartIn, QuartOut, QuartInOut,
    QuintIn, QuintOut, QuintInOut,
    SineIn, SineOut, SineInOut,
    ExpoIn, ExpoOut, ExpoInOut,
    CircIn, CircOut, CircInOut,
    BackIn, BackOut, BackInOut,
    BounceIn, BounceOut, BounceInOut,
    ElasticIn, ElasticOut, ElasticInOut,
}

public static class Easing
{
    const float Overshoot = 1.70158f;

    /// <summary>For one that swings on both ends, where each half has less time.</summary>
    const float HalfOvershoot = Overshoot * 1.525f;

    /// <summary>The part of the way that is done after a part of the time, both 0 to 1; back and elastic go beyond.</summary>
    public static float At(this Ease ease, float time)
    {
        if (time <= 0)
            return 0;
        if (time >= 1)
            return ease == Ease.Punch ? 0 : 1;
        return ease switch
        {
            Ease.Linear => time,
            Ease.Smooth => time * time * (3 - 2 * time),
            Ease.Step => 0,
            Ease.Spring => (MathF.Sin(time * MathF.PI * (0.2f + 2.5f * time * time * time)) * MathF.Pow(1 - time, 2.2f) + time) * (1 + 1.2f * (1 - time)),
            Ease.Punch => MathF.Pow(2, -10 * time) * MathF.Sin(time * MathF.Tau / 0.3f),
            // From here on each kind has its three forms.
            _ => ((ease - Ease.QuadIn) % 3) switch
            {
                0 => In(ease, time, Overshoot),
                1 => 1 - In(ease - 1, 1 - time, Overshoot),
                _ => time < 0.5f ? In(ease - 2, 2 * time, HalfOvershoot) / 2 : 1 - In(ease - 2, 2 - 2 * time, HalfOvershoot) / 2,
            },
        };
    }

    static float In(Ease kind, float time, float overshoot) => kind switch
    {
        Ease.QuadIn => Quad(time),
        Ease.CubicIn => time * time * time,
        Ease.QuartIn => Quad(time * time),
        Ease.QuintIn => Quad(time * time) * time,
        Ease.SineIn => 1 - MathF.Cos(time * MathF.PI / 2),
        Ease.ExpoIn => MathF.Pow(2, 10 * time - 10),
        Ease.CircIn => 1 - MathF.Sqrt(1 - time * time),
        Ease.BackIn => time * time * ((overshoot + 1) * time - overshoot),
        Ease.BounceIn => 1 - Bounce(1 - time),
        _ => -MathF.Pow(2, 10 * time - 10) * MathF.Sin((10 * time - 10.75f) * MathF.Tau / 3),
    };

    static float Quad(float t) => t * t;

    /// <summary>A ball that lands and jumps three more times, each lower than the last.</summary>
    static float Bounce(float t) => 7.5625f * t switch
    {
        < 1 / 2.75f => t * t,
        < 2 / 2.75f => Quad(t - 1.5f / 2.75f) + 0.75f / 7.5625f,
        < 2.5f / 2.75f => Quad(t - 2.25f / 2.75f) + 0.9375f / 7.5625f,
        _ => Quad(t - 2.625f / 2.75f) + 0.984375f / 7.5625f,
    };
}
