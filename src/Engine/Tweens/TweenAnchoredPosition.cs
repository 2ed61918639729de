namespace Tervik.Engine.Tweens;

/// <summary>Moves an interface element against its anchors.</summary>
public sealed class TweenAnchoredPosition : Tween
{
    [Designer] public Vector2 From { get; set; }
    [Designer] public Vector2 To { get; set; }

    public Vector2 Value
    {
        get => SceneObject.Rect?.AnchoredPosition ?? default;
        set
        {
            if (SceneObject.Rect is { } rect)
                rect.AnchoredPosition = value;
        }
    }

    public override void SetStartToCurrentValue() => From = Value;
    public override void SetEndToCurrentValue() => To = Value;
    protected override void OnUpdate(float factor, bool isFinished) => Value = Vector2.Lerp(From, To, factor);
}
