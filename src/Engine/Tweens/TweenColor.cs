namespace Tervik.Engine.Tweens;

/// <summary>Changes the colour of what its object shows.</summary>
public sealed class TweenColor : Tween
{
    ITinted? target;

    [Designer] public Color From { get; set; } = Color.White;
    [Designer] public Color To { get; set; } = Color.White;

    public Color Value
    {
        get => Target?.Color ?? Color.White;
        set
        {
            if (Target is { } tinted)
                tinted.Color = value;
        }
    }

    ITinted? Target => target = target.OrNull() ?? Get<ITinted>();

    public override void SetStartToCurrentValue() => From = Value;
    public override void SetEndToCurrentValue() => To = Value;
    protected override void OnUpdate(float factor, bool isFinished) => Value = Color.Lerp(From, To, factor);
}
