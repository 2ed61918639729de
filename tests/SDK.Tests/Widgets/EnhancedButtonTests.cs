/*
 * Drives buttons in a small scene through press, release and hiding, and checks the scale,
 * material and colour they show. The constructor loads the scene, takes the active button and
 * collects sounds and taps in one list, so their order can be checked as well. Tests then press,
 * run frames for the tweens and compare with the resting look: scale 2, plain material, red.
 */
namespace Tervik.SDK.Tests.Widgets;

public class EnhancedButtonTests : FreshRun
{
    readonly EnhancedButton button;
    readonly List<string> told = [];

    public EnhancedButtonTests()
    {
        // The settings entry has index 1 and asks for half size and an empty sound. "Buy" names no
        // index, and the tests expect 0.9 of its size and the sound "tap", so that entry must not
        // reach it.
        TestContent.Open(
            ("glow", """{ "type": "Material", "tone": "lit" }"""),
            ("plain", """{ "type": "Material" }"""),
            ("town", """
                {
                  "type": "SceneTemplate",
                  "objects": [
                    { "name": "Looks", "components": [{ "type": "Materials", "swaps": [{ "materials": ["plain", "glow", "plain"] }] }] },
                    { "name": "Settings", "components": [{ "type": "EnhancedButtonSettings", "allSettings": [{ "index": 1, "pressedSize": [0.5, 0.5, 1], "pressSound": "" }] }] },
                    {
                      "name": "Canvas", "layer": "UI", "rect": {}, "components": [{ "type": "Canvas" }],
                      "children": [{
                        "name": "Buy", "rect": { "size": [100, 100] }, "scale": 2,
                        "components": [
                          { "type": "Image", "material": "plain", "color": "#FF0000" }, { "type": "TweenScale" }, { "type": "TweenColor" },
                          { "type": "EnhancedButton", "scaleTweener": ["."], "colorTweener": ["."] }
                        ]
                      },
                      {
                        "name": "Later", "active": false, "rect": {}, "scale": 3,
                        "components": [{ "type": "Image" }, { "type": "TweenScale" }, { "type": "TweenColor" }, { "type": "EnhancedButton", "scaleTweener": ["."], "colorTweener": ["."] }]
                      }]
                    }
                  ]
                }
                """));
        Assets.Get<SceneTemplate>("town").Load().Finish();
        button = Scenes.Find<EnhancedButton>()!;
        button.OnTap += pressed => told.Add($"{pressed}");
        AudioController.OnAudioRequested2D += (id, _) => told.Add(id);
        Frames(1);
    }

    Image Image => button.Get<Image>()!;

    [Fact]
    public void A_button_shrinks_and_glows_under_the_finger_and_comes_back()
    {
        Press(At("Buy"));
        Frames(2);
        // The pressed size is relative to the button's own scale: 2 × 0.9 = 1.8. The colour is
        // likewise a darkened form of its red, not a fixed tone.
        Assert.Equal((1.8f, "glow"), (button.Transform.LocalScale.X, Image.Material!.Name));
        Assert.Equal(new(0.37f, 0, 0), Image.Color);
        Release();
        // Letting go does not restore the material at once; the glow lasts until the way back has
        // run.
        Assert.Equal("glow", Image.Material.Name);
        Frames(2);
        Assert.Equal((2, "plain", Color.Parse("#FF0000")), (button.Transform.LocalScale.X, Image.Material.Name, Image.Color));
        Assert.Equal(["tap", "True", "False"], told);
    }

    [Fact]
    public void A_button_hidden_under_the_finger_comes_back_at_rest()
    {
        Press(At("Buy"));
        Frames(2);
        // No release is sent here, so the return to rest has to come from switching the object off
        // and on.
        button.SceneObject.IsOn = false;
        button.SceneObject.IsOn = true;
        Frames(1);
        Assert.Equal((2, "plain", Color.Parse("#FF0000")), (button.Transform.LocalScale.X, Image.Material!.Name, Image.Color));
    }

    [Fact]
    public void A_button_that_was_never_seen_can_be_put_to_rest()
    {
        // "Later" starts inactive, so it is found only with withInactive. UpdateScale runs before
        // the button was ever switched on, and must still leave its own scale of 3 and its white
        // colour.
        var later = Scenes.FindAll<EnhancedButton>(withInactive: true)[1];
        later.UpdateScale();
        later.SceneObject.IsOn = true;
        Assert.Equal((3, Color.White), (later.Transform.LocalScale.X, later.Get<Image>()!.Color));
    }
}
