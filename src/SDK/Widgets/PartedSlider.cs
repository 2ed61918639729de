namespace Tervik.SDK.Widgets;

/// <summary>Shares a row between a full and an empty part.</summary>
public sealed class PartedSlider : Slider
{
    /// <summary>Makes the shares so large that nothing else in the row gets any room.</summary>
    const float Multiplier = 10000;

    [Designer] public LayoutElement fillPart { get; set; } = null!;
    [Designer] public LayoutElement emptyPart { get; set; } = null!;

    protected override void Show(float value)
    {
        fillPart.FlexibleWidth = value * Multiplier;
        emptyPart.FlexibleWidth = (1 - value) * Multiplier;
    }
}
