/*
 * Checks a switcher that gives a price tag one of two looks, chosen by index or by name. The
 * constructor copies the template and records the indexes that OnSetMode reports. The data covers
 * objects, colours, a tween, an event and an animator, so one assignment to Mode is judged by its
 * effect on the children and the components beside it.
 */
namespace Tervik.SDK.Tests;

public class ModeSwitcherTests : FreshRun
{
    readonly ModeSwitcher price;
    readonly List<int> told = [];

    public ModeSwitcherTests()
    {
        TestContent.Open(("price", """
            {
              "type": "Template", "rect": {},
              "components": [
                {
                  "type": "ModeSwitcher",
                  "defaultState": { "data": [{ "type": "SwitchObjects", "objects": ["Free", "Priced", "Sold"] }, { "type": "SwitchColor", "graphic": ".", "color": "#FFFFFF" }] },
                  "modeObjects": [
                    { "modeName": "free", "data": [{ "type": "SwitchObjects", "objects": ["Free"] }] },
                    {
                      "modeName": "priced",
                      "data": [
                        { "type": "SwitchObjects", "objects": ["Priced"] }, null,
                        { "type": "SwitchColor", "graphic": ".", "color": "#FF0000" }, { "type": "SwitchColor", "graphic": ".", "color": "#00FF00" },
                        { "type": "SwitchTweener", "tweener": "Priced", "hardSwitch": true },
                        { "type": "ModeSwitcherEvent", "isSoft": true, "onMode": [{ "on": "/", "call": "SetActive", "with": false }] },
                        { "type": "ModeSwitcherAnimator", "animator": ".", "controls": [{ "name": "IsPriced", "value": true }] }
                      ]
                    }
                  ]
                },
                { "type": "Image" }, { "type": "Animator" }
              ],
              "children": [{ "name": "Free" }, { "name": "Priced", "components": [{ "type": "TweenScale", "to": [2, 2, 2], "isEnabled": false }] }, { "name": "Sold" }]
            }
            """));
        price = Assets.Get<Template>("price").Copy<ModeSwitcher>();
        price.OnSetMode += told.Add;
    }

    /// <summary>
    /// Reads the children's own flags, so Priced still counts after the priced look has switched
    /// off the root.
    /// </summary>
    IEnumerable<string> Shown => price.Transform.Children.Where(child => child.SceneObject.IsOn).Select(child => child.Name);

    [Fact]
    public void Each_look_shows_what_is_its_own_over_what_all_share()
    {
        price.Mode = 0;
        // The default state lists all three children and the free look just Free, which leaves
        // Priced and Sold off.
        Assert.Equal(["Free"], Shown);
        Assert.True(price.SetMode("priced"));
        Assert.Equal(["Priced"], Shown);
        // Two colours aim at the same graphic and the first, red, wins; the hard switch puts the
        // tween at its end scale of 2 without a frame passing.
        Assert.Equal((Color.Parse("#FF0000"), new(2)), (price.Get<Image>()!.Color, price.Transform.Children[1].LocalScale));
        Assert.True(price.Get<Animator>()!.GetBool("IsPriced"));
        Assert.False(price.SetMode("stolen"));
        // The unknown name returned false and was not reported.
        Assert.Equal([0, 1], told);
    }

    [Fact]
    public void The_same_look_again_only_repeats_what_may_have_changed_meanwhile()
    {
        price.Mode = 1;
        price.SceneObject.IsOn = true;
        price.Get<Image>()!.Color = Color.Black;
        price.Mode = 1;
        // Setting mode 1 again repeats the soft event, which switches the root off, but leaves the
        // colour black.
        Assert.Equal((false, Color.Black), (price.SceneObject.IsOn, price.Get<Image>()!.Color));
        price.ResetMode();
        price.Mode = 1;
        // After ResetMode the same index counts as a new look, so red is applied again.
        Assert.Equal(Color.Parse("#FF0000"), price.Get<Image>()!.Color);
        Assert.Equal([1, 1, 1], told);
    }

    [Fact]
    public void A_look_that_does_not_exist_changes_nothing()
    {
        price.Mode = 0;
        price.Mode = 7;
        Assert.Equal(["Free"], Shown);
        Assert.Contains(Logged, entry => entry.Text == "Mode 7 is not specified.");
    }
}
