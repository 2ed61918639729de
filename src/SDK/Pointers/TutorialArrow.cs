namespace Tervik.SDK.Pointers;

/// <summary>An arrow that swings to and fro.</summary>
public sealed class TutorialArrow : FloatingElement
{
    /// <summary>Ways in a second.</summary>
    const float Speed = 2;

    [Designer] Curve tweenerCurve = new(Ease.Smooth);
    [Designer] Vector3 fromScale = new(0.9f, 1.1f, 1);
    [Designer] Vector3 toScale = new(1.1f, 0.9f, 1);
    [Designer] Vector3 fromPosition = new(0, -20, 0);
    [Designer] Vector3 toPosition = new(0, 20, 0);

    /// <summary>What swings.</summary>
    RectTransform Picture => (RectTransform)Transform.Children[0];

    /// <summary>Lets the tip, and not the middle, stand at the place that is pointed at.</summary>
    internal void StandOnTip(bool onTip) => Picture.Pivot = new(0.5f, onTip ? 0 : 0.5f);

    protected override void OnEnable()
    {
        base.OnEnable();
        var tweener = Picture.GetOrAdd<FloatLinearTweener>();
        tweener.Set(0, 0, 1, Speed, Speed, Swing, isForward =>
        {
            if (isForward)
                tweener.PlayReverse();
            else
                tweener.PlayForward();
        });
        tweener.ResetToBeginning();
        tweener.PlayForward();
    }

    void Swing(float value)
    {
        var part = Math.Clamp(tweenerCurve.At(value), 0, 1);
        Picture.LocalScale = Vector3.Lerp(fromScale, toScale, part);
        Picture.LocalPosition = Vector3.Lerp(fromPosition, toPosition, part);
    }
}
