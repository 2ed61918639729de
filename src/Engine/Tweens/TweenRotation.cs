namespace Tervik.Engine.Tweens;

/// <summary>Turns its object, by degrees about x, y and z; more than a full turn is possible.</summary>
public sealed class TweenRotation() : TweenBetween<Vector3>(Vector3.Lerp)
{
    public override Vector3 Value { get => Transform.LocalAngles; set => Transform.LocalAngles = value; }
}
