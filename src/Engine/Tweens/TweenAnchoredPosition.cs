namespace Tervik.Engine.Tweens;

/// <summary>Moves an interface element against its anchors, perhaps along one axis only.</summary>
public sealed class TweenAnchoredPosition() : TweenBetween<Vector2>(Vector2.Lerp)
{
    /// <summary>Leaves the element's x to others.</summary>
    [Designer] public bool LockX { get; set; }

    [Designer] public bool LockY { get; set; }

    public override Vector2 Value
    {
        get => SceneObject.Rect?.AnchoredPosition ?? default;
        set
        {
            if (SceneObject.Rect is { } rect)
                rect.AnchoredPosition = new(LockX ? rect.AnchoredPosition.X : value.X, LockY ? rect.AnchoredPosition.Y : value.Y);
        }
    }

    /// <summary>Moves an element from where it is; without a duration at once.</summary>
    public static TweenAnchoredPosition Begin(SceneObject target, float duration, Vector2 place)
    {
        var tween = Begin<TweenAnchoredPosition>(target, duration);
        (tween.From, tween.To) = (tween.Value, place);
        if (duration > 0)
            return tween;
        tween.Sample(1, isFinished: true);
        tween.IsEnabled = false;
        return tween;
    }
}
