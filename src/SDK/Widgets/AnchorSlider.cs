/*
 * Shows the slider's value as the right anchor of a rectangle, its own when none is given.
 */
namespace Tervik.SDK.Widgets;

/// <summary>Stretches a rectangle across its parent.</summary>
public sealed class AnchorSlider : Slider
{
    [Designer] public RectTransform? Image { get; set; }

    protected override void Show(float value)
    {
        Image ??= (RectTransform)Transform;
        Image.AnchorMax = Image.AnchorMax with { X = value };
    }
}
