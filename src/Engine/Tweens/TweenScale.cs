/*
 * Writes each blended value to the transform's local scale.
 */
namespace Tervik.Engine.Tweens;

/// <summary>Scales its object.</summary>
public sealed class TweenScale : TweenBetween<Vector3>
{
    /// <summary>
    /// Left at their default of zero, both ends would shrink the object to nothing.
    /// </summary>
    public TweenScale() : base(Vector3.Lerp) => (From, To) = (Vector3.One, Vector3.One);

    public override Vector3 Value { get => Transform.LocalScale; set => Transform.LocalScale = value; }
}
