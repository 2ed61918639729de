namespace Tervik.Engine.Tweens;

/// <summary>A tween from one value to another.</summary>
public abstract class TweenBetween<T>(Func<T, T, float, T> blend) : Tween
{
    [Designer] public T From { get; set; } = default!;
    [Designer] public T To { get; set; } = default!;

    /// <summary>What the object shows now.</summary>
    public abstract T Value { get; set; }

    public override void SetStartToCurrentValue() => From = Value;
    public override void SetEndToCurrentValue() => To = Value;
    protected override void OnUpdate(float factor, bool isFinished) => Value = blend(From, To, factor);
}
