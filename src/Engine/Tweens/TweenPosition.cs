namespace Tervik.Engine.Tweens;

/// <summary>Moves its object within its parent.</summary>
public sealed class TweenPosition : Tween
{
    [Designer] public Vector3 From { get; set; }
    [Designer] public Vector3 To { get; set; }

    public Vector3 Value { get => Transform.LocalPosition; set => Transform.LocalPosition = value; }

    public override void SetStartToCurrentValue() => From = Value;
    public override void SetEndToCurrentValue() => To = Value;
    protected override void OnUpdate(float factor, bool isFinished) => Value = Vector3.Lerp(From, To, factor);
}
