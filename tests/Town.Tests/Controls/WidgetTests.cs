/*
 * Checks single controls in a small scene of their own, without the town. The constructor turns
 * the JSON into content, loads the scene and runs one frame so that the controls are set up. Each
 * test then finds its control by type, which works because the scene holds just one of each.
 */
using System.Text;

namespace Tervik.Town.Tests.Controls;

public class WidgetTests : FreshRun
{
    public WidgetTests()
    {
        // A "." points to a component on the same object, while "Label" names the child that
        // carries the text.
        const string Scene = """
            {
              "type": "SceneTemplate",
              "objects": [{
                "name": "Canvas", "layer": "UI", "rect": {}, "components": [{ "type": "Canvas" }],
                "children": [
                  { "name": "Title", "rect": { "size": [100, 30] }, "components": [{ "type": "AutoSizingText" }] },
                  { "name": "Box", "rect": { "at": [0, 100], "size": [30, 30] }, "components": [{ "type": "CheckBoxButton", "checkImage": "." }, { "type": "Image" }] },
                  { "name": "Switch", "rect": { "at": [0, 200] }, "components": [{ "type": "ToggleSlider", "animator": ".", "mode": 1, "modeObjects": [{}, {}] }, { "type": "Animator" }] },
                  { "name": "Go", "rect": { "at": [0, -100], "size": [90, 30] }, "components": [{ "type": "SimpleTextButton", "text": "Label" }, { "type": "Button" }, { "type": "Image" }], "children": [{ "name": "Label", "rect": {}, "components": [{ "type": "Text" }] }] }
                ]
              }]
            }
            """;
        Assets.Open(new ContentFiles([("controls.json", Encoding.UTF8.GetBytes(Scene))]));
        Assets.Get<SceneTemplate>("controls").Load().Finish();
        Frames(1);
    }

    [Fact]
    public void A_long_title_shrinks_until_it_fills_nine_tenths_of_its_place()
    {
        var title = Scenes.Find<AutoSizingText>()!;
        title.Value = "Hi";
        Assert.Equal(1, title.Transform.LocalScale.X);
        title.Value = "A much longer title than that";
        // The title's place is 100 wide, so the measured width times the scale has to come to 0.9
        // × 100 = 90.
        Assert.Equal(90, title.Measure().X * title.Transform.LocalScale.X, 0.01);
    }

    [Fact]
    public void Only_a_tap_on_a_check_box_is_told()
    {
        var box = Scenes.Find<CheckBoxButton>()!;
        var told = new List<bool>();
        box.OnChange += told.Add;
        Click(UIProbe.PixelOf(box.SceneObject));
        // The click has turned the box off, hence the single false; setting it from code changes
        // it without calling OnChange.
        box.Active = true;
        Assert.Equal([false], told);
    }

    [Fact]
    public void A_switch_slides_to_where_it_stands_whenever_it_appears()
    {
        var slider = Scenes.Find<ToggleSlider>()!;
        var animator = slider.Get<Animator>()!;
        // The scene sets mode 1, which has reached the animator without a tap.
        Assert.True(animator.GetBool("isOn"));
        slider.Mode = 0;
        Assert.False(animator.GetBool("isOn"));
    }

    [Fact]
    public void A_button_in_a_list_does_only_what_it_was_told_last()
    {
        var button = Scenes.Find<SimpleTextButton>()!;
        var done = new List<string>();
        button.Init(() => done.Add("old"), "Old");
        // Init replaces the earlier action instead of adding to it; otherwise a reused button
        // would do both.
        button.Init(() => done.Add("new"), "New");
        Click("New");
        Assert.Equal(["new"], done);
        // The caption stays, so Click still finds the button, but nothing is added to the list.
        button.Deinit();
        Click("New");
        Assert.Single(done);
    }
}
