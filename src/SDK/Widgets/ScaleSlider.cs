namespace Tervik.SDK.Widgets;

/// <summary>Scales a rectangle in its width.</summary>
public sealed class ScaleSlider : Slider
{
    [Designer] public RectTransform fillRect { get; set; } = null!;

    protected override void Show(float value) => fillRect.LocalScale = fillRect.LocalScale with { X = value };
}
