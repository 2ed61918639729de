namespace Tervik.Engine.Tweens;

/// <summary>Changes the size of an interface element.</summary>
public sealed class TweenSize : Tween
{
    [Designer] public Vector2 From { get; set; }
    [Designer] public Vector2 To { get; set; }

    public Vector2 Value
    {
        get => SceneObject.Rect?.Size ?? default;
        set
        {
            if (SceneObject.Rect is { } rect)
                rect.Size = value;
        }
    }

    public override void SetStartToCurrentValue() => From = Value;
    public override void SetEndToCurrentValue() => To = Value;
    protected override void OnUpdate(float factor, bool isFinished) => Value = Vector2.Lerp(From, To, factor);
}
