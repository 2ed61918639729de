namespace Tervik.Engine.Tweens;

/// <summary>Moves its object within its parent.</summary>
public sealed class TweenPosition() : TweenBetween<Vector3>(Vector3.Lerp)
{
    public override Vector3 Value { get => Transform.LocalPosition; set => Transform.LocalPosition = value; }
}
