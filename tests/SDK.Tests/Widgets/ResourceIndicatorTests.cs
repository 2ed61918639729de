/*
 * Follows a resource counter while pieces fly in. AnimationStart registers a gain under a key with
 * its target and number of pieces, and AnimationStep reports one arrival, which moves the number,
 * plays the sound and makes the icon glow. End events and sounds go into one list, so their order
 * is part of what is checked. Every test begins at the 20 set by the constructor.
 */
namespace Tervik.SDK.Tests.Widgets;

public class ResourceIndicatorTests : CanvasRun
{
    readonly ResourceIndicator indicator;
    readonly List<string> heard = [];

    public ResourceIndicatorTests()
    {
        TestContent.Open(
            ("sounds/coin", """{ "tracks": [{ "play": [{}], "notes": "C4" }] }"""),
            ("glow", """{"type": "Material", "blend": "additive"}"""),
            ("looks", """{"type": "Template", "components": [{"type": "Materials", "swaps": [{"materials": [null, "glow", null]}]}]}"""),
            ("counter", """
                {
                    "type": "Template", "rect": {},
                    "components": [{
                        "type": "ResourceIndicator", "label": "Label", "icon": "Icon", "iconScaleTweener": "Icon", "iconColorTweener": "Icon", "soundOnHit": "coin"
                    }],
                    "children": [
                        {"name": "Label", "rect": {}, "components": [{"type": "Text"}]},
                        {"name": "Icon", "rect": {}, "components": [{"type": "Image"}, {"type": "TweenScale"}, {"type": "TweenColor"}]}
                    ]
                }
                """));
        // Brings the Materials component into the scene, from whose swap the icon takes its glow.
        Assets.Get<Template>("looks").Copy();
        indicator = Assets.Get<Template>("counter").Copy<ResourceIndicator>(Canvas.Transform);
        indicator.OnAnimationFinish += key => heard.Add($"{key} ends");
        indicator.OnAllAnimationsFinished += () => heard.Add("all end");
        AudioController.OnAudioRequested2D += (id, _) => heard.Add(id);
        indicator.Init(20);
    }

    /// <summary>
    /// Reads the label itself, so the tests compare what the player sees and not the indicator's
    /// fields.
    /// </summary>
    string Shown => indicator.SceneObject.Find("Label")!.Get<Text>()!.Value;

    [Fact]
    public void Every_piece_that_arrives_brings_the_number_nearer()
    {
        indicator.AnimationStart("gift", 100, 4);
        var numbers = new List<string>();
        for (var i = 0; i < 3; i++)
        {
            indicator.AnimationStep("gift");
            numbers.Add(Shown);
        }
        // The way from 20 to 100 is split over four pieces, 80 / 4 = 20 for each arrival.
        Assert.Equal(["40", "60", "80"], numbers);
        Assert.Same(Assets.Get<Material>("glow"), indicator.icon.Material);
        Assert.Equal(["coin", "coin", "coin"], heard);

        heard.Clear();
        indicator.AnimationStep("gift");
        Assert.Equal("100", Shown);
        // The last piece sounds twice: once for its arrival, and once more between the end of its
        // key and the end of the whole.
        Assert.Equal(["coin", "gift ends", "coin", "all end"], heard);
        Frames(3);
        Assert.Equal((Material.Default, Color.White), (indicator.icon.Material, indicator.icon.Color));
    }

    [Fact]
    public void The_icon_also_glows_where_nothing_came_before_the_final_pulse()
    {
        // Without a step before it, the pulse itself has to take note of the look that the icon
        // returns to.
        indicator.FinalPulse();
        Assert.Same(Assets.Get<Material>("glow"), indicator.icon.Material);
        Frames(3);
        Assert.Equal((Material.Default, Color.White), (indicator.icon.Material, indicator.icon.Color));
    }

    [Fact]
    public void Gains_that_overlap_lead_to_the_last_target()
    {
        indicator.AnimationStart("a", 30, 1);
        indicator.AnimationStart("b", 50, 2);
        indicator.AnimationStep("b");
        indicator.AnimationStep("a");
        // One of the two pieces of "b" is still on its way, so the end of "a" must not end the
        // whole.
        Assert.True(indicator.IsAnimationActive);
        indicator.AnimationStep("b");
        // The target is that of the gain started last, 50, although "a" with its 30 finished in
        // between.
        Assert.Equal(("50", 0, 50), (Shown, indicator.stepsCount, indicator.targetValue));
    }

    [Fact]
    public void A_piece_too_many_is_reported()
    {
        indicator.AnimationStart("a", 30, 0);
        indicator.AnimationStep("a");
        indicator.AnimationStep("a");
        Assert.Equal("30", Shown);
        // The message is compared letter by letter, spelling included, so rewording it in the
        // indicator breaks this test.
        Assert.Equal("AnimatiomStep is called more times, than registered StepCount for a", Logged[^1].Text);
    }
}
