/*
 * Drives buttons, a slider and a text field the way a player does, with pointer and key input, and
 * checks the values and looks that result. Controls are added to a graphic placed by Put, whose
 * rectangle is the area to be pressed. The canvas has one unit per pixel at the window's size, so
 * places can be read as pixels. One test builds its window from a JSON template instead, to cover
 * the way from a designer's text to a working click.
 */
using System.Text;

namespace Tervik.Engine.Tests.UI;

public class ControlTests : CanvasRun
{
    [Fact]
    public void A_pressed_button_sinks_with_all_that_stands_on_it()
    {
        var shape = Put<Shape>("button", new(0, 0, 100, 50));
        shape.Edge = 5;
        var button = shape.SceneObject.Add<Button>();
        button.Content = Put<Text>("label", new(0, 10, 100, 40), shape.Transform).Rect;
        Press(new(50, 25));
        // The content moves down by the shape's Edge, 10 - 5 = 5, and returns to its own place of
        // 10, not to 0, on release.
        Assert.Equal((1, 5), (shape.Sink, button.Content.AnchoredPosition.Y));
        Release();
        Assert.Equal((0, 10), (shape.Sink, button.Content.AnchoredPosition.Y));
    }

    [Fact]
    public void Designers_build_windows_from_templates()
    {
        Assets.Open(new([("window.json", Encoding.UTF8.GetBytes("""
            {
              "type": "Template",
              "rect": { "anchor": [0, 0], "size": [200, 100] },
              "components": [{ "type": "Shape", "color": "#FFF6E2", "edgeColor": "#B9793F", "border": 5, "rounded": "top", "tail": [20, 10] }],
              "children": [{
                "name": "Close", "rect": { "fill": 10 },
                "components": [{ "type": "Image" }, { "type": "Button", "content": "Label", "clicked": [{ "on": "/", "call": "SetActive", "with": false }] }],
                "children": [{
                  "name": "Label", "rect": { "fill": 0 },
                  "components": [{ "type": "Text", "value": "Close", "font": "Roboto-Black", "align": [0, 1] }, { "type": "Outline", "width": 2 }]
                }]
              }]
            }
            """))]));
        // LoadAll hands back what went wrong, so an empty result means that the template was read
        // without complaint.
        Assert.Empty(Assets.LoadAll());
        var window = Assets.Get<Template>("window").Copy(Canvas.Transform);
        Frames(1);
        Assert.Equal("Roboto-Black", window.GetInChildren<Text>()!.Font.Id);
        // The label fills the whole button and lies above it, so the click has to get through to
        // the button, whose "clicked" entry then switches off the template's root.
        Click(UIProbe.PixelOf(UIProbe.Find("Close")!));
        Assert.False(window.IsActive);
        Assert.Empty(UIProbe.Texts());
    }

    [Fact]
    public void A_slider_follows_the_pointer_in_steps()
    {
        var slider = Put<Image>("slider", new(100, 0, 200, 20)).SceneObject.Add<InputSlider>();
        (slider.Max, slider.Step) = (10, 1);
        var values = new List<float>();
        slider.Changed += values.Add;
        Press(new(161, 10));
        Move(new(239, 10));
        Move(new(900, 10));
        Release();
        // 200 pixels for 10 steps make 20 each: 161 is 61 pixels in, 3.05, and gives 3; 239 gives
        // 6.95, so 7; 900 lies beyond the end and stops at 10. Release tells nothing more.
        Assert.Equal([3, 7, 10], values);
    }

    [Fact]
    public void A_text_field_takes_keys_while_it_has_the_focus()
    {
        var field = Put<Image>("field", new(0, 0, 200, 40)).SceneObject.Add<InputField>();
        field.Label = Put<Text>("label", new(10, 0, 180, 40), field.Transform);
        field.Label.Align = new(0, 0.5f);
        (field.Limit, field.SceneObject.IsOn) = (8, false);
        field.SceneObject.IsOn = true;
        Type("lost");
        Click(new(190, 20));
        Type("Fa rm");
        // The click beyond the text put the caret at its end. Two steps left bring it behind the
        // space, which Backspace removes, so the next letter lands between "Fa" and "rm".
        Press(Key.Left, Key.Left, Key.Backspace);
        Type("т");
        Assert.Equal("Faтrm", field.Value);
        Assert.Equal("Faтrm", field.Label.Value);

        PressWith(Key.Shift, Key.Home);
        PressWith(Key.Control, Key.C);
        // Ends the selection at its right side, behind "Faт", so that the paste adds to the text
        // instead of replacing the selected part.
        Press(Key.Right);
        PressWith(Key.Control, Key.V);
        Assert.Equal("FaтFaтrm", field.Value);
        // The paste filled the field to its limit of 8, so this is dropped.
        Type("!");
        Assert.Equal("FaтFaтrm", field.Value);
        PressWith(Key.Control, Key.A);
        Press(Key.Delete);
        Assert.Equal("", field.Value);

        // AltGr on Windows.
        Input.FeedKey(Key.Control, true);
        Input.FeedKey(Key.Alt, true);
        Input.FeedText("ą");
        // Must not select all while Alt is down too: the next letter would then replace the "ą"
        // and leave only "ć".
        Press(Key.A);
        Input.FeedKey(Key.Control, false);
        Input.FeedKey(Key.Alt, false);
        Type("ć");
        Assert.Equal("ąć", field.Value);

        Click(new(500, 500));
        Type("lost");
        Assert.Equal("ąć", field.Value);
    }
}
