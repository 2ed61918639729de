/*
 * Tests who may take abilities away from the player and how they come back. Block and Allow are
 * kept per owner, and the restrictions in force are what the owners block together, minus what is
 * allowed. Unblock and Disallow withdraw one owner's share, and a destroyed owner loses his.
 * Clicks and the interface can also be opened for single objects while the rest stays restricted.
 */
using Restrictions = Tervik.SDK.Cameras.GameCamera.Restrictions;

namespace Tervik.SDK.Tests.Cameras;

public class RestrictionTests : CameraRun
{
    readonly SceneObject tutorial;
    readonly SceneObject window;

    public RestrictionTests() => (tutorial, window) = (new("Tutorial"), new("Window"));

    [Fact]
    public void What_one_takes_away_stays_away_until_he_or_a_grant_gives_it_back()
    {
        GameCamera.Block(tutorial, Restrictions.Clicks | Restrictions.Move);
        GameCamera.Block(window, Restrictions.Move);
        GameCamera.Unblock(tutorial);
        // Both owners had blocked Move, so it remains after one of them lets go; Clicks was
        // blocked by the tutorial alone and is free.
        Assert.Equal(Restrictions.Move, GameCamera.GetRestrictions());
        GameCamera.Allow(window, Restrictions.Move);
        Assert.Equal(Restrictions.None, GameCamera.GetRestrictions());
        // The grant covers the block but does not delete it: asked about the window itself, the
        // camera still reports Move, and Disallow brings it back into force.
        Assert.Equal(Restrictions.Move, GameCamera.GetRestrictions(window));
        Assert.Equal((false, true), (GameCamera.GotRestictions(tutorial), GameCamera.GotRestictions(window)));
        GameCamera.Disallow(window);
        Assert.Equal(Restrictions.Move, GameCamera.GetRestrictions());
    }

    [Fact]
    public void With_force_the_player_gets_everything_back_at_once()
    {
        GameCamera.Block(tutorial, Restrictions.Everything);
        // No owner is named here. With force, even the blocks of others are cleared, which the
        // tutorial's shows.
        GameCamera.Block(Restrictions.None, _forced: true);
        Assert.Equal(Restrictions.None, GameCamera.GetRestrictions());
    }

    [Fact]
    public void Who_is_destroyed_holds_nothing_back()
    {
        GameCamera.Block(tutorial, Restrictions.Everything);
        GameCamera.Allow(window, Restrictions.Clicks);
        tutorial.DestroyNow();
        window.DestroyNow();
        // No frame runs in this test, so the owners that are gone are swept out by hand.
        GameCamera.UpdateRestrictions();
        Assert.Equal(Restrictions.None, GameCamera.GetRestrictions());
        Assert.False(GameCamera.GotPermissions(window));
    }

    [Fact]
    public void While_taps_are_restricted_only_the_allowed_building_answers_also_after_it_was_rebuilt()
    {
        var bakery = new Building { View = new("Bakery") };
        GameCamera.Block(tutorial, Restrictions.Clicks);
        GameCamera.Allow(tutorial, Restrictions.None, null, [bakery]);
        Assert.True(IsAllowed(bakery.View));
        // The permission holds for the building's object itself, not for its children.
        Assert.False(IsAllowed(new("Oven", bakery.View.Transform)));

        var old = bakery.View;
        // The permission belongs to the building, not to the object it had when Allow was called:
        // it moves to the new view, and the old one loses it.
        bakery.Show(new("Bakery 2"));
        Assert.True(IsAllowed(bakery.View));
        Assert.False(IsAllowed(old));
        GameCamera.Disallow(tutorial);
        // Disallow must also end the subscription, or the building would go on calling for a
        // permission that no longer exists.
        Assert.Equal(0, bakery.Listeners);
    }

    [Fact]
    public void A_tap_can_be_led_elsewhere_or_nowhere()
    {
        var (cow, yard) = (new SceneObject("Cow").Transform, new SceneObject("Yard").Transform);
        // A listener may replace the target through the reference. A short tap goes to the yard; a
        // long one gets null, which counts as refused.
        GameCamera.ClickTransfer += (ref Transform? target, bool isLong) => target = isLong ? null : yard;
        var tapped = cow;
        Assert.True(GameCamera.CheckClickAllowed(ref tapped, false));
        Assert.Same(yard, tapped);
        Assert.False(GameCamera.CheckClickAllowed(ref tapped, true));
    }

    [Fact]
    public void A_restricted_interface_answers_only_where_it_is_allowed_and_shields_the_map()
    {
        var canvas = SceneObject.NewRect("Canvas").Add<Canvas>();
        canvas.SceneObject.Add<GraphicRaycasterRestricted>();
        var (shop, next) = (AddButton(canvas, "Shop", -200), AddButton(canvas, "Next", 200));
        GameCamera.Block(tutorial, Restrictions.UI);
        GameCamera.Allow(tutorial, Restrictions.None, [next.SceneObject]);
        var clicks = new List<string>();
        shop.Clicked += _ => clicks.Add("shop");
        next.Clicked += _ => clicks.Add("next");
        GameCamera.OnClick += _ => clicks.Add("map");

        // The three taps hit the shop, the next button and the gap between them. The shop is
        // restricted and stays silent, but still covers the map, so the first tap yields nothing
        // at all.
        foreach (var x in new[] { -200, 200, 0 })
        {
            Press(Middle + new Vector2(x, 0));
            Release();
        }
        Assert.Equal(["next", "map"], clicks);
    }

    [Fact]
    public void An_animated_zoom_that_is_cut_short_leaves_the_wheel_to_the_player()
    {
        Camera.Zoom(GameCamera.ZoomLevel.Far, false);
        Frames(10, 0.02f);
        // While it runs, an animated zoom takes the wheel from the player. The immediate zoom that
        // cuts it short has to give the wheel back in the same call.
        Assert.Equal(Restrictions.Zoom, GameCamera.GetRestrictions());
        Camera.Zoom(0.5f, true);
        Assert.Equal(Restrictions.None, GameCamera.GetRestrictions());
        // Two more seconds show that the old animation does not go on and pull the zoom away from
        // 0.5.
        Frames(100, 0.02f);
        Assert.Equal(0.5f, Camera.zoom);
    }

    static bool IsAllowed(SceneObject thing)
    {
        // CheckClickAllowed takes its target by reference and may change it, so it needs a
        // variable of its own.
        var place = (Transform?)thing.Transform;
        return GameCamera.CheckClickAllowed(ref place, false);
    }

    static ClickListener AddButton(Canvas canvas, string name, float x)
    {
        var button = SceneObject.NewRect(name, canvas.Transform);
        button.Rect!.AnchoredPosition = new(x, 0);
        button.Add<Image>();
        return button.Add<ClickListener>();
    }

    sealed class Building : IObjectGetter
    {
        public event Action? OnGameObjectChanged;

        public required SceneObject View { get; set; }
        /// <summary>
        /// An event without subscribers is null, which counts as 0.
        /// </summary>
        public int Listeners => OnGameObjectChanged?.GetInvocationList().Length ?? 0;

        public SceneObject? GetGameObject() => View;

        public void Show(SceneObject view)
        {
            // The view changes before the event is raised, because listeners ask GetGameObject for
            // the new one.
            View = view;
            OnGameObjectChanged?.Invoke();
        }
    }
}
