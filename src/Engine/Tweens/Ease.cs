namespace Tervik.Engine.Tweens;

/// <summary>How a movement speeds up and slows down on its way.</summary>
public enum Ease
{
    Linear, Smooth, Step,
    QuadIn, QuadOut, QuadInOut,
    CubicIn, CubicOut, CubicInOut,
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
            return 1;
        return ease switch
        {
            Ease.Smooth => time * time * (3 - 2 * time),
            Ease.Step => 0,
            Ease.QuadIn => Quad(time),
            Ease.QuadOut => 1 - Quad(1 - time),
            Ease.QuadInOut => time < 0.5f ? Quad(2 * time) / 2 : 1 - Quad(2 - 2 * time) / 2,
            Ease.CubicIn => Cubic(time),
            Ease.CubicOut => 1 - Cubic(1 - time),
            Ease.CubicInOut => time < 0.5f ? Cubic(2 * time) / 2 : 1 - Cubic(2 - 2 * time) / 2,
            Ease.BackIn => Back(time),
            Ease.BackOut => 1 - Back(1 - time),
            Ease.BackInOut => time < 0.5f ? Back(2 * time, HalfOvershoot) / 2 : 1 - Back(2 - 2 * time, HalfOvershoot) / 2,
            Ease.BounceIn => 1 - Bounce(1 - time),
            Ease.BounceOut => Bounce(time),
            Ease.BounceInOut => time < 0.5f ? (1 - Bounce(1 - 2 * time)) / 2 : (1 + Bounce(2 * time - 1)) / 2,
            Ease.ElasticIn => Elastic(time),
            Ease.ElasticOut => 1 - Elastic(1 - time),
            Ease.ElasticInOut => time < 0.5f ? Elastic(2 * time) / 2 : 1 - Elastic(2 - 2 * time) / 2,
            _ => time,
        };
    }

    static float Quad(float t) => t * t;

    static float Cubic(float t) => t * t * t;

    static float Back(float t, float overshoot = Overshoot) => t * t * ((overshoot + 1) * t - overshoot);

    /// <summary>A ball that lands and jumps three more times, each lower than the last.</summary>
    static float Bounce(float t) => 7.5625f * t switch
    {
        < 1 / 2.75f => t * t,
        < 2 / 2.75f => Quad(t - 1.5f / 2.75f) + 0.75f / 7.5625f,
        < 2.5f / 2.75f => Quad(t - 2.25f / 2.75f) + 0.9375f / 7.5625f,
        _ => Quad(t - 2.625f / 2.75f) + 0.984375f / 7.5625f,
    };

    static float Elastic(float t) => -MathF.Pow(2, 10 * t - 10) * MathF.Sin((10 * t - 10.75f) * MathF.Tau / 3);
}
