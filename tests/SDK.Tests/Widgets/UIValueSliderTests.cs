/*
 * Checks the bar that shows a number beside a slider: its counting runs, text patterns, behaviour
 * while hidden and three derived kinds. Open builds the bar from a JSON fragment and must come
 * first, since it fills the slider field that Bar, Count and Run read. Run then plays time in
 * small steps and records the texts that appear.
 */
namespace Tervik.SDK.Tests.Widgets;

public class UIValueSliderTests : CanvasRun
{
    /// <summary>
    /// Ends the JSON that a test begins. The test's fragment opens the component and stops after a
    /// comma, so that these properties can follow; then the component, its list and the template
    /// are closed.
    /// </summary>
    const string Parts = """
        "slider": "Bar", "count": "Count"}], "children": [
            {"name": "Bar", "rect": {}, "components": [{"type": "AnchorSlider"}]}, {"name": "Count", "rect": {}, "components": [{"type": "Text"}]}]}
        """;

    readonly List<string> shown = [];
    UIValueSlider slider = null!;

    float Bar => slider.SceneObject.Find("Bar")!.Get<AnchorSlider>()!.Value;
    string Count => slider.SceneObject.Find("Count")!.Get<Text>()!.Value;

    [Fact]
    public void The_number_runs_to_its_new_value_in_whole_steps()
    {
        Open("""{"type": "UIValueSlider",""");
        var finished = 0;
        slider.OnAnimationFinish += () => finished++;
        slider.SetMax(200);
        slider.Set(100, false);
        Run(0.3f);
        // RealValue is the new value from the start, while the shown number is still on its way.
        Assert.Equal((0, 100), (finished, slider.RealValue));
        Run(0.05f);
        Assert.Equal((1, "100/200", 0.5f), (finished, Count, Bar));
        // More than twenty different texts prove that the number really ran and did not jump.
        Assert.True(shown.Count > 20);
        Assert.All(shown, text => Assert.Matches("^[0-9]+/200$", text));
    }

    [Fact]
    public void A_full_bar_may_say_so_in_other_words()
    {
        Open("""{"type": "UIValueSlider", "usePatterns": true, "normalMode": "{0} of {1}", "fullMode": "{1}!",""");
        slider.Set(39, 40, true);
        Assert.Equal("39 of 40", Count);
        slider.Set(41, true);
        // 41 of 40 counts as full: the pattern names the maximum, and the bar stops at 1.
        Assert.Equal(("40!", 1), (Count, Bar));
        slider.SetMax(0);
        // With a maximum of 0 there is nothing to compare with, so the plain number is shown and
        // the bar stays full.
        Assert.Equal(("41", 1), (Count, Bar));
    }

    [Theory]
    [InlineData(50, "10/100", "50/100")]
    [InlineData(3, "3/100", "3/100")]
    public void A_bar_that_changed_out_of_sight_shows_the_new_value_when_it_comes_back(double value, string atOnce, string later)
    {
        Open("""{"type": "UIValueSlider",""");
        slider.Set(10, 100, true);
        slider.SceneObject.IsOn = false;
        slider.Set(value, false);
        slider.SceneObject.IsOn = true;
        // A rise from 10 to 50 is played after the return, so 10 still shows at first. A drop to 3
        // shows immediately.
        Assert.Equal(atOnce, Count);
        Run(0.5f);
        Assert.Equal(later, Count);
    }

    [Fact]
    public void Hiding_a_running_bar_ends_its_run()
    {
        Open("""{"type": "UIValueSlider",""");
        var finished = 0;
        slider.OnAnimationFinish += () => finished++;
        slider.Set(100, 100, false);
        Run(0.1f);
        slider.SceneObject.IsOn = false;
        // The end is reported although the number stopped somewhere on the way.
        Assert.Equal(1, finished);
        Assert.InRange(slider.Value, 1, 99);
    }

    [Fact]
    public void A_bar_can_begin_anew_when_it_is_full()
    {
        Open("""{"type": "LevelBar",""");
        var finished = 0;
        slider.OnAnimationFinish += () => finished++;
        slider.SetMax(10);
        slider.Set(10, false);
        Frames(5, 1);
        // Both runs report their end, the one to 10 and the one that LevelBar starts from within
        // it.
        Assert.Equal(("4/20", 2), (Count, finished));
    }

    [Theory]
    [InlineData(false, "50 100")]
    [InlineData(true, "150 100")]
    public void Stages_are_marked_along_the_bar_whatever_its_width(bool isInverted, string places)
    {
        Open($$"""{"type": "UIMultistageSlider", "delimiterList": ".", "isSliderInverted": {{(isInverted ? "true" : "false")}},""");
        var list = slider.Get<GUIList>()!;
        list.prefab = SceneObject.NewTemplate("mark", isRect: true).Transform;
        ((RectTransform)list.prefab).Size = new(4, 20);
        // The stages are set at width 100 and the list is widened afterwards, so the marks have to
        // follow.
        list.SceneObject.Rect!.Size = new(100, 20);
        ((UIMultistageSlider)slider).SetStages([0, 0.25f, 0.5f, 1]);
        list.SceneObject.Rect!.Size = new(200, 20);
        // Only the inner stages get marks: 0.25 × 200 = 50 and 0.5 × 200 = 100. Inverted, the
        // first is 200 - 50 = 150.
        Assert.Equal(places, string.Join(' ', list.Select(mark =>
        {
            var rect = mark.SceneObject.Rect!;
            // Adding 100, half the width, counts from the left end. The measured edge of a mark is
            // its left one, or the right one when inverted.
            return rect.LocalPosition.X + (isInverted ? rect.Rect.Max.X : rect.Rect.X) + 100;
        })));
    }

    [Fact]
    public void A_countdown_fills_as_the_time_runs_out()
    {
        Open("""{"type": "UITimeSlider",""");
        slider.SetMax(60);
        slider.Init(15);
        // With 15 of 60 seconds left the bar shows 45 / 60 = 0.75, while the text shows the time
        // left.
        Assert.Equal((0.75f, Language.SecToTime(15)), (Bar, Count));
    }

    void Open(string component)
    {
        TestContent.Open(("bar", $$"""{"type": "Template", "rect": {}, "components": [{"type": "GUIList"}, {{component}} {{Parts}}"""));
        slider = Assets.Get<Template>("bar").Copy<UIValueSlider>(Canvas.Transform);
    }

    void Run(float seconds)
    {
        // Steps of 0.01 are fine enough to catch the numbers in between; a text is recorded when
        // it differs from the last.
        for (var passed = 0f; passed < seconds; passed += 0.01f)
        {
            Frames(1, 0.01f);
            if (shown.Count == 0 || shown[^1] != Count)
                shown.Add(Count);
        }
    }
}

/// <summary>Shows the way to the next level, and then the beginning of the one after it.</summary>
public sealed class LevelBar : UIValueSlider
{
    public override void SetValue(double _value)
    {
        base.SetValue(_value);
        // Set raises the maximum to 20, and this check then keeps the second run from starting a
        // third.
        if (_value < 10 || maxValue > 10)
            return;
        // Cleared before Set, so that the new run climbs from 0 and does not fall from 10 to 4.
        valueCurrent = 0;
        Set(4, 20, false);
    }
}
