namespace Tervik.SDK.Tweens;

/// <summary>Moves an interface element across its parent by its anchors and pivot, so that 0 and 1 are the edges whatever the sizes.</summary>
public sealed class TweenAnchor : Tween
{
    public TweenAnchor() => Curve = new(Ease.Linear);

    [Designer] public Vector2 from { get; set; }
    [Designer] public Vector2 to { get; set; }

    public Vector2 value
    {
        get => SceneObject.Rect?.Pivot ?? default;
        set
        {
            if (SceneObject.Rect is { } rect)
                rect.Pivot = rect.AnchorMin = rect.AnchorMax = value;
        }
    }

    public override void SetStartToCurrentValue() => from = value;
    public override void SetEndToCurrentValue() => to = value;

    protected override void OnUpdate(float factor, bool isFinished) => value = Vector2.Lerp(from, to, (1 - MathF.Cos(MathF.PI * factor)) / 2);
}
