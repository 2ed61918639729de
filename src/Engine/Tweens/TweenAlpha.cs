/*
 * Blends only the alpha of one tinted component, found on first use and then kept.
 */
namespace Tervik.Engine.Tweens;

/// <summary>Fades what its object shows and leaves its colour.</summary>
public sealed class TweenAlpha : TweenBetween<float>
{
    ITinted? target;

    /// <summary>
    /// The clamp keeps curves that overshoot, such as backOut, from taking alpha past From or To.
    /// </summary>
    public TweenAlpha() : base((from, to, factor) => float.Lerp(from, to, Math.Clamp(factor, 0, 1))) => To = 1;

    public override float Value
    {
        get => Target?.Color.A ?? 1;
        set
        {
            if (Target is { } tinted)
                tinted.Color = tinted.Color.WithAlpha(value);
        }
    }

    ITinted? Target => target = target.OrNull() ?? Get<CanvasGroup>() ?? Get<ITinted>();
}
