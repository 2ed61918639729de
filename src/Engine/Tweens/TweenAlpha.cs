namespace Tervik.Engine.Tweens;

/// <summary>Fades what its object shows and leaves its colour.</summary>
public sealed class TweenAlpha : Tween
{
    ITinted? target;

    [Designer] public float From { get; set; }
    [Designer] public float To { get; set; } = 1;

    public float Value
    {
        get => Target?.Color.A ?? 1;
        set
        {
            if (Target is { } tinted)
                tinted.Color = tinted.Color.WithAlpha(value);
        }
    }

    ITinted? Target => target = target.OrNull() ?? Get<ITinted>();

    public override void SetStartToCurrentValue() => From = Value;
    public override void SetEndToCurrentValue() => To = Value;
    protected override void OnUpdate(float factor, bool isFinished) => Value = float.Lerp(From, To, Math.Clamp(factor, 0, 1));
}
