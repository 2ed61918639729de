/*
 * Checks the life of scene objects and components: waking, starting, frames, switching off,
 * destruction, look-ups and copies. Teller components write each step with their object's name
 * into one static list, and Told reads that list and empties it, so an assertion sees only what
 * happened since the last one. Templates stay asleep until they are moved to a scene or copied.
 * FreshRun fails a test that leaves a logged error behind.
 */
namespace Tervik.Engine.Tests;

public class LifeCycleTests : FreshRun
{
    static readonly List<string> told = [];

    /// <summary>
    /// The list is static and outlives the test object, so what an earlier test left in it must go.
    /// </summary>
    public LifeCycleTests() => told.Clear();

    [Fact]
    public void A_component_lives_through_its_steps_in_order()
    {
        var thing = new SceneObject("a");
        thing.Add<Teller>();
        Assert.Equal("a wakes, a on", Told());

        Frames(2);
        Assert.Equal("a starts, a frame, a late, a frame, a late", Told());

        thing.IsOn = false;
        Frames(1);
        // Switching back on tells "on" but not "starts" again; a component starts only once.
        thing.IsOn = true;
        Frames(1);
        thing.Destroy();
        // Destroy leaves the object alive for one more full frame, while DestroyNow acts at once.
        Assert.True(thing.IsAlive());
        Frames(1);
        Assert.Equal("a off, a on, a frame, a late, a frame, a late, a off, a gone", Told());
        Assert.False(thing.IsAlive());
    }

    [Fact]
    public void All_of_a_tree_wakes_before_any_of_it_starts()
    {
        var root = SceneObject.NewTemplate("root", isRect: false);
        var child = SceneObject.NewTemplate("child", isRect: false, root.Transform);
        var sleeper = SceneObject.NewTemplate("sleeper", isRect: false, root.Transform);
        foreach (var thing in new[] { root, child, sleeper })
            thing.Add<Teller>();
        sleeper.IsOn = false;
        Assert.Empty(Told());

        root.MoveTo(Scenes.Active);
        Frames(1);
        // Each step goes through the whole tree before the next begins, parents first. The sleeper
        // is switched off and tells nothing.
        Assert.Equal("root wakes, child wakes, root on, child on, root starts, child starts, root frame, child frame, root late, child late", Told());

        root.DestroyNow();
        // Switching off goes from the parent down, but destruction goes from the child up.
        Assert.Equal("root off, child off, child gone, root gone", Told());
    }

    [Fact]
    public void Nothing_comes_to_life_on_a_tree_that_is_being_destroyed()
    {
        var root = new SceneObject("root");
        var next = new SceneObject("next", root.Transform) { IsOn = false };
        next.Add<Teller>();
        // When "last" is destroyed, it switches "next" on in the middle of the destruction. The
        // Teller there has never woken and must not wake now, so nothing at all is told.
        new SceneObject("last", root.Transform).Add<Successor>().Next = next;
        root.DestroyNow();
        Assert.Empty(Told());
    }

    [Fact]
    public void A_component_that_only_arrives_during_a_frame_starts_before_its_own_first_frame()
    {
        new SceneObject("parent").Add<Spawner>();
        Frames(1);
        // The newcomer wakes at once, within the Spawner's own frame call, but gets neither a
        // start nor a late frame before the next frame.
        Assert.Equal("born wakes, born on", Told());
        Frames(1);
        Assert.Equal("born starts, born frame, born late", Told());
    }

    [Fact]
    public void One_that_throws_is_logged_and_the_others_go_on()
    {
        new SceneObject("bad").Add<Thrower>();
        new SceneObject("good").Add<Teller>();
        Frames(1);
        Assert.Equal("good wakes, good on, good starts, good frame, good late", Told());
        // TakeErrors also removes the expected error; if it stayed, Dispose of FreshRun would fail
        // the test.
        Assert.Equal(["Thrower on \"bad\": InvalidOperationException: no"], TakeErrors());
    }

    [Fact]
    public void Gone_is_gone_through_every_reference()
    {
        var thing = new SceneObject("a");
        var component = thing.Add<Teller>();
        INamed byInterface = component;
        component.DestroyNow();
        Assert.False(component.IsAlive());
        // The check must also work through an interface, where an operator overloaded on the class
        // would not be used.
        Assert.False(byInterface.IsAlive());
        Assert.Null(byInterface.OrNull());
        Assert.Null(thing.Get<INamed>());
        Assert.False(((SceneObject?)null).IsAlive());
        thing.DestroyNow();
        // Destroying twice must do no harm.
        thing.DestroyNow();
        Assert.Empty(Scenes.Active.Roots);
    }

    [Fact]
    public void Look_ups_go_depth_first_and_by_class_or_interface()
    {
        var root = new SceneObject("root");
        var hidden = new SceneObject("hidden", root.Transform) { IsOn = false };
        var deep = new SceneObject("deep", new SceneObject("mid", root.Transform).Transform);
        hidden.Add<Teller>();
        deep.Add<Teller>();
        deep.Add<Teller>();
        // Without withInactive the search passes over "hidden", although it comes first; with it,
        // "hidden" is found before "deep".
        Assert.Equal("deep", root.GetInChildren<INamed>()!.SceneObject.Name);
        Assert.Equal("hidden", root.GetInChildren<INamed>(withInactive: true)!.SceneObject.Name);
        Assert.Equal(2, deep.GetAll<Teller>().Count());
        Assert.Equal(3, root.GetAllInChildren<Teller>(withInactive: true).Count);
        // GetInParents begins with the object itself: asked on "mid" it finds the transform of
        // "mid", whose parent is the root.
        Assert.Same(root.Transform, deep.Transform.Parent!.GetInParents<Transform>()!.Parent);
        Assert.Same(deep, root.Find("mid/deep"));
    }

    [Fact]
    public void A_copy_refers_to_itself_inside_and_to_the_same_things_outside()
    {
        var outside = new SceneObject("outside");
        var template = SceneObject.NewTemplate("template", isRect: false);
        var child = SceneObject.NewTemplate("child", isRect: false, template.Transform);
        child.Transform.LocalAngles = new(10, 200, -30);
        var links = template.Add<Links>();
        (links.Inside, links.Outside, links.Unmarked) = (child, outside, 5);
        links.Many.Add(child.Transform);
        // The reference sits inside a struct, so copying must look into its marked properties too.
        links.Linked = new(child, 3);

        // Copying the copy shows that references are turned to the new tree again, also when the
        // source is no template.
        var copy = template.Copy().Copy().Get<Links>()!;

        Assert.Same(copy.SceneObject.Find("child"), copy.Inside);
        Assert.Same(copy.Inside!.Transform, copy.Many.Single());
        Assert.Equal(new(copy.Inside, 3), copy.Linked);
        Assert.Same(outside, copy.Outside);
        // Only members marked with Designer are copied; this one falls back to its default.
        Assert.Equal(0, copy.Unmarked);
        Assert.Equal(child.Transform.LocalRotation, copy.Inside.Transform.LocalRotation);
        Assert.True(copy.IsActive);
        Assert.False(links.IsActive);
    }

    static string Told()
    {
        var text = string.Join(", ", told);
        told.Clear();
        return text;
    }

    interface INamed
    {
        SceneObject SceneObject { get; }
    }

    sealed class Teller : Component, INamed
    {
        void Tell(string what) => told.Add($"{SceneObject.Name} {what}");
        protected override void OnWake() => Tell("wakes");
        protected override void OnEnable() => Tell("on");
        protected override void OnStart() => Tell("starts");
        protected override void OnFrame() => Tell("frame");
        protected override void OnLateFrame() => Tell("late");
        protected override void OnDisable() => Tell("off");
        protected override void OnDestroy() => Tell("gone");
    }

    sealed class Spawner : Component
    {
        protected override void OnFrame()
        {
            new SceneObject("born").Add<Teller>();
            IsEnabled = false;
        }
    }

    sealed class Successor : Component
    {
        public SceneObject Next { get; set; } = null!;

        protected override void OnDestroy() => Next.IsOn = true;
    }

    sealed class Thrower : Component
    {
        protected override void OnFrame()
        {
            // Comes before the throw, so that the component fails once and not in every frame.
            IsEnabled = false;
            throw new InvalidOperationException("no");
        }
    }

    sealed class Links : Component
    {
        [Designer] public SceneObject? Inside;
        [Designer] public SceneObject? Outside;
        [Designer] public List<Transform> Many = [];
        [Designer] public Link Linked;
        public int Unmarked;
    }

    /// <summary>
    /// The property target puts the attribute on the generated properties instead of the
    /// constructor's parameters.
    /// </summary>
    readonly record struct Link([property: Designer] SceneObject To, [property: Designer] int Length);
}
