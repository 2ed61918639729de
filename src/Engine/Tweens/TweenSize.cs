namespace Tervik.Engine.Tweens;

/// <summary>Changes the size of an interface element.</summary>
public sealed class TweenSize() : TweenBetween<Vector2>(Vector2.Lerp)
{
    public override Vector2 Value
    {
        get => SceneObject.Rect?.Size ?? default;
        set
        {
            if (SceneObject.Rect is { } rect)
                rect.Size = value;
        }
    }
}
