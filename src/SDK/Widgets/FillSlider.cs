namespace Tervik.SDK.Widgets;

/// <summary>Fills a picture.</summary>
public sealed class FillSlider : Slider
{
    [Designer] public Image fillImage { get; set; } = null!;

    /// <summary>How much of the picture is filled at 0 and at 1.</summary>
    [Designer] public Vector2 fillBorders { get; set; } = new(0, 1);

    protected override void Show(float value) => fillImage.Fill = float.Lerp(fillBorders.X, fillBorders.Y, value);
}
