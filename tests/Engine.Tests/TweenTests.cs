/*
 * Checks tweens, the easings and the curves that shape them. The tests add a tween to a scene
 * object, let frames pass with Frames and compare the value with what the elapsed time should
 * give; the expected numbers rest on a frame of 0.1 seconds. Most of them set a linear curve, so
 * that the value is simply the share of the duration that has passed. Curves and easings are also
 * asked directly, without a scene.
 */
namespace Tervik.Engine.Tests;

public class TweenTests : FreshRun
{
    [Fact]
    public void A_tween_runs_there_and_back_and_tells_at_each_end()
    {
        var tween = New<TweenPosition>();
        (tween.To, tween.Duration, tween.Curve) = (new(10, 0, 0), 1, new(Ease.Linear));
        var ends = new List<bool>();
        tween.Finished += ended => ends.Add(ended.IsForward);

        Frames(5);
        Assert.Equal(5, tween.Value.X, 0.001f);
        // Turning back midway goes on from the value reached: 5 frames forward and 2 back leave 3.
        // It isn't an end, so Finished stays silent until 10 or 0 is reached.
        tween.PlayReverse();
        Frames(2);
        Assert.Equal(3, tween.Value.X, 0.001f);
        tween.PlayForward();
        // From 3 this would lead to 11, so the value must stop at 10 and the tween switch itself
        // off.
        Frames(8);
        Assert.Equal(10, tween.Value.X);
        Assert.False(tween.IsEnabled);

        tween.PlayReverse();
        Frames(11);
        Assert.Equal(0, tween.Value.X);
        Assert.Equal([true, false], ends);
    }

    [Fact]
    public void An_element_moves_to_its_place_or_only_along_the_axis_that_is_free()
    {
        var coin = SceneObject.NewRect("coin");
        coin.Rect!.AnchoredPosition = new(10, 20);
        TweenAnchoredPosition.Begin(coin, 0.4f, new(50, 60)).LockY = true;
        Frames(2);
        // Two frames are half of 0.4 seconds, so X is halfway from 10 to 50, while the locked Y
        // keeps its 20 instead of nearing 60.
        Assert.Equal(new(30, 20), coin.Rect.AnchoredPosition, (a, b) => Vector2.Distance(a, b) < 0.1f);
        Frames(3);
        Assert.Equal(new(50, 20), coin.Rect.AnchoredPosition);

        // With no duration the end value is there as soon as Begin returns, with no frame in
        // between.
        var tween = TweenAnchoredPosition.Begin(coin, 0, new(7, 8));
        Assert.Equal((7, false), (coin.Rect.AnchoredPosition.X, tween.IsEnabled));
    }

    [Fact]
    public void The_delay_passes_before_the_first_move()
    {
        var tween = New<TweenScale>();
        (tween.From, tween.Duration, tween.Delay, tween.Curve) = (Vector3.Zero, 1, 0.25f, new(Ease.Linear));
        // Puts the From value on the object before the delay runs, so that it doesn't show its old
        // scale meanwhile.
        tween.ResetToBeginning();
        Frames(2);
        Assert.Equal(0, tween.Value.X);
        Frames(1);
        // After three frames 0.3 seconds have passed, 0.25 of them as delay, so 0.05 of the one
        // second is done.
        Assert.Equal(0.05f, tween.Value.X, 0.001f);
    }

    [Theory]
    [InlineData(TweenStyle.Loop, 0.2f)]
    [InlineData(TweenStyle.PingPong, 0.8f)]
    public void A_repeating_tween_goes_on_past_its_end(TweenStyle style, float expected)
    {
        var tween = New<TweenPosition>();
        (tween.To, tween.Duration, tween.Curve, tween.Style) = (Vector3.UnitX, 1, new(Ease.Linear), style);
        // 1.2 seconds are 0.2 past the end: a loop starts again and stands at 0.2, a ping-pong
        // comes back from 1 and stands at 0.8.
        Frames(12);
        Assert.Equal(expected, tween.Value.X, 0.001f);
        Assert.True(tween.IsEnabled);
    }

    [Fact]
    public void Fading_leaves_the_colour_and_colouring_takes_all_of_it()
    {
        var thing = new SceneObject();
        var picture = thing.Add<Picture>();
        picture.Color = new(1, 0.5f, 0.25f);
        // Sample sets the value at once, without a frame. Only the alpha may change here, whereas
        // the colour tween below replaces all four parts.
        thing.Add<TweenAlpha>().Sample(0.5f, false);
        Assert.Equal(new Color(1, 0.5f, 0.25f, 0.5f), picture.Color);
        thing.Add<TweenColor>().To = Color.Black;
        thing.Get<TweenColor>()!.Sample(1, true);
        Assert.Equal(Color.Black, picture.Color);
    }

    [Fact]
    public void Begun_again_a_tween_starts_over()
    {
        var thing = new SceneObject();
        var tween = Tween.Begin<TweenScale>(thing, 0.5f);
        tween.To = new(2);
        // 0.9 seconds, well past the end, so the tween has finished before it is begun again.
        Frames(9);
        Assert.Equal(new(2), thing.Transform.LocalScale);
        // Begin takes up the tween the object already has instead of adding a second one that
        // would write to the same scale.
        Assert.Same(tween, Tween.Begin<TweenScale>(thing, 1));
        Assert.Equal((0, true), (tween.Factor, tween.IsEnabled));
    }

    [Fact]
    public void Every_easing_starts_at_0_ends_at_1_and_never_jumps()
    {
        foreach (var ease in Enum.GetValues<Ease>().Except([Ease.Step, Ease.Punch]))
        {
            Assert.Equal((0, 1), (ease.At(0), ease.At(1)));
            // The limit of 0.07 for a step of 0.001 leaves room for steep ends: a quarter circle,
            // for one, moves by about 0.045 in its last step.
            for (var t = 0f; t < 1; t += 0.001f)
                Assert.True(MathF.Abs(ease.At(t + 0.001f) - ease.At(t)) < 0.07f, $"{ease} at {t}");
        }
    }

    /// <summary>
    /// A text is either the name of an easing or a list of "time value" points. quadOut at 0.5
    /// gives 1 - 0.5² = 0.75, and a time of 5, beyond the last point, gives that point's value.
    /// </summary>
    [Theory]
    [InlineData("linear", 0.25f, 0.25f)]
    [InlineData("quadOut", 0.5f, 0.75f)]
    [InlineData("0 1, 1 3", 0.5f, 2)]
    [InlineData("0 0, 0.3 1.2, 1 1", 0.3f, 1.2f)]
    [InlineData("0 0, 0.3 1.2, 1 1", 5, 1)]
    public void A_curve_reads_as_the_designer_wrote_it(string text, float time, float expected) =>
        Assert.Equal(expected, Curve.Parse(text).At(time), 0.0001f);

    [Fact]
    public void A_curve_stays_between_its_points()
    {
        // Between the two points at 1 a smooth curve could easily swing above 1, as it arrives
        // rising and leaves falling.
        var curve = Curve.Parse("0 0, 0.1 1, 0.9 1, 1 0");
        for (var t = 0f; t <= 1; t += 0.01f)
            Assert.InRange(curve.At(t), 0, 1);
    }

    /// <summary>
    /// Refused are an empty text, an unknown name, a point without a value and two points at the
    /// same time.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("wobble")]
    [InlineData("0 0, 1")]
    [InlineData("0.5 0, 0.5 1")]
    public void A_senseless_curve_is_refused(string text) => Assert.Throws<FormatException>(() => Curve.Parse(text));

    static T New<T>() where T : Component, new() => new SceneObject().Add<T>();

    sealed class Picture : Component, ITinted
    {
        public Color Color { get; set; }
    }
}
