/*
 * Tries the sliders that show one value between 0 and 1 in different ways: as picture fill, knob
 * position, width, anchors, scale, shares of a row or sprite size. Most tests add a slider to the
 * same bar of 200 × 20, set its value and read the geometry. Where a layout or an animated run is
 * involved, frames must pass first.
 */
namespace Tervik.SDK.Tests.Widgets;

public class SliderTests : CanvasRun
{
    readonly RectTransform bar;

    public SliderTests() => bar = Put<Image>("bar", new(0, 0, 200, 20)).Rect;

    T Add<T>() where T : Slider, new() => bar.SceneObject.Add<T>();

    [Theory]
    [InlineData(-0.5f, 0.1f)]
    [InlineData(0.5f, 0.5f)]
    [InlineData(1.7f, 0.9f)]
    public void A_picture_fills_between_its_borders(float value, float fill)
    {
        // The value is held to 0..1 and then mapped between the borders, so -0.5 gives 0.1 and 1.7
        // gives 0.9.
        var slider = Add<FillSlider>();
        (slider.fillImage, slider.fillBorders) = (bar.SceneObject.Get<Image>()!, new(0.1f, 0.9f));
        slider.Value = value;
        Assert.Equal(fill, slider.fillImage.Fill, 0.001f);
    }

    [Fact]
    public void A_knob_runs_along_the_room_that_its_margins_leave()
    {
        var knob = Put<Image>("knob", new(0, 0, 10, 10), bar).Rect;
        var slider = Add<ShiftSlider>();
        (slider.left, slider.right, slider.slider) = (20, 30, knob);
        slider.Value = 0.5f;
        // The margins leave 200 - 20 - 30 = 150, so half is 20 + 75 = 95 and the full value 20 +
        // 150 = 170.
        Assert.Equal(95, knob.AnchoredPosition.X);
        slider.Value = 1;
        Assert.Equal(170, knob.AnchoredPosition.X);
    }

    [Theory]
    [InlineData(false, 0.5f, 100)]
    [InlineData(false, 0.02f, 20)]
    [InlineData(true, 0.98f, 20)]
    public void A_bar_never_gets_narrower_than_its_ends(bool isInverted, float value, float width)
    {
        var slider = Add<SizeSlider>();
        slider.InvertSlider = isInverted;
        slider.Value = value;
        // 0.02 × 200 would be 4 and is raised to 20. Inverted, 0.98 leaves the same 0.02.
        Assert.Equal((width, 20), (MathF.Round(bar.Size.X, 3), bar.Size.Y));

        // From here the bar stretches with its parent. The inner slider has to keep the same share
        // of the bar, so the least width of 20 in 200 becomes a tenth.
        bar.SizeDelta = default;
        (bar.AnchorMin, bar.AnchorMax) = (Vector2.Zero, Vector2.One);
        var stretched = SceneObject.NewRect("stretched", bar).Rect!;
        stretched.Fill();
        var inner = stretched.SceneObject.Add<SizeSlider>();
        inner.InvertSlider = isInverted;
        inner.Value = value;
        Assert.Equal(bar.Size.X * width / 200, stretched.Size.X, 0.01f);
    }

    [Fact]
    public void A_bar_set_before_its_layout_is_done_shows_the_value_afterwards()
    {
        // The value arrives while the bar has no width. That zero must not be kept as the full
        // width: once the bar returns with 300, half of it is 150.
        bar.Size = default;
        var slider = Add<SizeSlider>();
        slider.Value = 0.5f;
        Frames(2);
        bar.SceneObject.IsOn = false;
        bar.Size = new(300, 20);
        bar.SceneObject.IsOn = true;
        Frames(2);
        Assert.Equal(new(150, 20), bar.Size);
    }

    [Fact]
    public void The_full_and_the_empty_part_share_their_row()
    {
        var row = Put<HorizontalLayout>("row", new(0, 0, 200, 20));
        row.SizesWidth = true;
        var slider = Add<PartedSlider>();
        slider.fillPart = Put<LayoutElement>("full", default, row.Transform);
        slider.emptyPart = Put<LayoutElement>("empty", default, row.Transform);
        slider.Value = 0.25f;
        Frames(1);
        Assert.Equal((50, 150), (((RectTransform)slider.fillPart.Transform).Size.X, ((RectTransform)slider.emptyPart.Transform).Size.X));
    }

    [Fact]
    public void A_value_runs_to_the_next_from_wherever_it_is()
    {
        var (anchors, scale) = (Add<AnchorSlider>(), Add<ScaleSlider>());
        scale.fillRect = bar;
        anchors.SetAnimated(1, 1);
        scale.SetAnimated(1, 1);
        Frames(5);
        // Five frames are half of a run that lasts 1, so a frame counts 0.1.
        Assert.Equal((0.5f, 0.5f), (MathF.Round(bar.AnchorMax.X, 3), MathF.Round(bar.LocalScale.X, 3)));
        // The new run starts from 0.5, where the old one stood, and the sixth frame is past its
        // end.
        anchors.SetAnimated(0, 0.5f);
        Frames(6);
        Assert.Equal(0, bar.AnchorMax.X);
        anchors.SetAnimated(1, 1);
        // Setting the value directly ends the run; otherwise the next two frames would move the
        // anchor on.
        anchors.Value = 0.25f;
        Frames(2);
        Assert.Equal(0.25f, bar.AnchorMax.X);

        bar.SceneObject.IsOn = false;
        // A hidden bar gets no run and takes the final value at once.
        anchors.SetAnimated(1, 1);
        Assert.Equal(1, bar.AnchorMax.X);
    }

    [Fact]
    public void A_picture_in_the_world_grows_between_its_sizes()
    {
        var slider = Add<SpriteSlider>();
        (slider.targetSprite, slider.minSize, slider.maxSize) = (new SceneObject("fuel").Add<SpriteRenderer>(), new(1, 2), new(3, 2));
        slider.Value = 0.5f;
        Assert.Equal(new Vector2(2, 2), slider.targetSprite.Size);
    }
}
