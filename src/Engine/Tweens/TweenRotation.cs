namespace Tervik.Engine.Tweens;

/// <summary>Turns its object, by degrees about x, y and z; more than a full turn is possible.</summary>
public sealed class TweenRotation : Tween
{
    [Designer] public Vector3 From { get; set; }
    [Designer] public Vector3 To { get; set; }

    public Vector3 Value { get => Transform.LocalAngles; set => Transform.LocalAngles = value; }

    public override void SetStartToCurrentValue() => From = Value;
    public override void SetEndToCurrentValue() => To = Value;
    protected override void OnUpdate(float factor, bool isFinished) => Value = Vector3.Lerp(From, To, factor);
}
