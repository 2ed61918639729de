namespace Tervik.Engine.Tweens;

/// <summary>Moves an interface element against its anchors, perhaps along one axis only.</summary>
public sealed class TweenAnchoredPosition : Tween
{
    [Designer] public Vector2 From { get; set; }
    [Designer] public Vector2 To { get; set; }

    /// <summary>Leaves the element's x to others.</summary>
    [Designer] public bool LockX { get; set; }

    [Designer] public bool LockY { get; set; }

    public Vector2 Value
    {
        get => SceneObject.Rect?.AnchoredPosition ?? default;
        set
        {
            if (SceneObject.Rect is { } rect)
                rect.AnchoredPosition = value;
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

    public override void SetStartToCurrentValue() => From = Value;
    public override void SetEndToCurrentValue() => To = Value;

    protected override void OnUpdate(float factor, bool isFinished)
    {
        var next = Vector2.Lerp(From, To, factor);
        Value = new(LockX ? Value.X : next.X, LockY ? Value.Y : next.Y);
    }
}
