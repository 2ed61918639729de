namespace Tervik.Engine.Tweens;

/// <summary>Scales its object.</summary>
public sealed class TweenScale : Tween
{
    [Designer] public Vector3 From { get; set; } = Vector3.One;
    [Designer] public Vector3 To { get; set; } = Vector3.One;

    public Vector3 Value { get => Transform.LocalScale; set => Transform.LocalScale = value; }

    public override void SetStartToCurrentValue() => From = Value;
    public override void SetEndToCurrentValue() => To = Value;
    protected override void OnUpdate(float factor, bool isFinished) => Value = Vector3.Lerp(From, To, factor);
}
