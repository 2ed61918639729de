namespace Tervik.SDK.Widgets;

/// <summary>Moves a knob or a mark along a space.</summary>
public sealed class ShiftSlider : Slider
{
    /// <summary>Room that stays free at either end of the space.</summary>
    [Designer] public float left { get; set; }

    [Designer] public float right { get; set; }

    [Designer] public RectTransform slider { get; set; } = null!;

    /// <summary>The knob's parent when not given.</summary>
    [Designer] public RectTransform? space { get; set; }

    /// <summary>Has the knob count its way from the upper left corner of the space.</summary>
    public void LockAnchor() => slider.AnchorMin = slider.AnchorMax = new(0, 1);

    protected override void Show(float value)
    {
        if (space == null)
        {
            space = (RectTransform)slider.Parent!;
            LockAnchor();
        }
        slider.AnchoredPosition = slider.AnchoredPosition with { X = left + value * (space.Size.X - left - right) };
    }
}
