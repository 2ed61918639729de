namespace Tervik.SDK.Tweens;

/// <summary>Moves an interface element against its anchors, perhaps along one axis only.</summary>
public sealed class TweenAnchoredPoint : Tween
{
    [Designer] public Vector2 from { get; set; }
    [Designer] public Vector2 to { get; set; }

    /// <summary>Leaves the element's x to others.</summary>
    [Designer] public bool LockX { get; set; }

    [Designer] public bool LockY { get; set; }

    public Vector2 value
    {
        get => SceneObject.Rect?.AnchoredPosition ?? default;
        set
        {
            if (SceneObject.Rect is { } rect)
                rect.AnchoredPosition = value;
        }
    }

    /// <summary>Moves an element from where it is; without a duration at once.</summary>
    public static TweenAnchoredPoint Begin(SceneObject target, float duration, Vector2 place)
    {
        var tween = Begin<TweenAnchoredPoint>(target, duration);
        (tween.from, tween.to) = (tween.value, place);
        if (duration > 0)
            return tween;
        tween.Sample(1, isFinished: true);
        tween.IsEnabled = false;
        return tween;
    }

    public override void SetStartToCurrentValue() => from = value;
    public override void SetEndToCurrentValue() => to = value;

    protected override void OnUpdate(float factor, bool isFinished)
    {
        var eased = (1 - MathF.Cos(MathF.PI * factor)) / 2;
        var next = Vector2.Lerp(from, to, eased);
        value = new(LockX ? value.X : next.X, LockY ? value.Y : next.Y);
    }
}
