/*
 * Changes the scene from within component callbacks and checks that nobody is skipped, called
 * twice or left alive. Most tests prepare a sleeping tree, put actions into the hooks of its
 * Actors and then move it into the active scene, which wakes it and sets the actions off. Actor
 * counts each of its main steps, so a test can compare counts afterwards, while exceptions thrown
 * in callbacks are collected with TakeErrors.
 */
namespace Tervik.Engine.Tests;

/// <summary>What the game's code may do to the scene from inside the calls that the engine makes.</summary>
public class UpheavalTests : FreshRun
{
    /// <summary>
    /// As a template it does not wake yet, which leaves time to set the hooks. MoveTo into the
    /// active scene starts the calls.
    /// </summary>
    readonly SceneObject root = SceneObject.NewTemplate("root", isRect: false);

    [Fact]
    public void One_that_leaves_while_the_tree_wakes_doesnt_make_the_next_one_miss_its_turn()
    {
        var (first, next) = (Add("first"), Add("next"));
        var elsewhere = new SceneObject("elsewhere");
        // The list of children shrinks while it is being walked through. "next" moves up into the
        // place of "first" and would be missed by a plain index.
        first.Woke = () => first.Transform.SetParent(elsewhere.Transform);
        root.MoveTo(Scenes.Active);
        Frames(1);

        Assert.Equal((true, 1, 1), (next.IsActive, next.Wakes, next.Frames));
        // "elsewhere" is active, so "first" goes on running there, but it must not wake a second
        // time.
        Assert.Equal((1, 1), (first.Wakes, first.Frames));
    }

    [Fact]
    public void One_that_removes_itself_when_it_is_switched_off_leaves_no_neighbour_running()
    {
        var first = root.Add<Actor>();
        var next = root.Add<Actor>();
        // Both actors sit on the same object, so this takes a component out of the list that is
        // just being switched off.
        first.WentOff = first.DestroyNow;
        root.MoveTo(Scenes.Active);
        root.IsOn = false;
        Frames(1);

        Assert.Equal((1, 0), (next.Offs, next.Frames));
    }

    [Fact]
    public void A_routine_begun_on_waking_ends_if_the_object_is_switched_off_at_once()
    {
        var (first, next) = (Add("first"), Add("next"));
        Routine? routine = null;
        first.Woke = () => routine = first.Run(Forever());
        // Comes after the routine has begun, while the tree is still waking.
        next.Woke = () => root.IsOn = false;
        root.MoveTo(Scenes.Active);

        Assert.False(routine!.IsRunning);

        // Never ends by itself, so a routine that no longer runs can only have been stopped by the
        // switching off.
        static IEnumerator Forever()
        {
            while (true)
                yield return null;
        }
    }

    [Fact]
    public void What_is_put_on_something_that_dies_dies_with_it()
    {
        var parent = new SceneObject("parent");
        var actor = parent.Add<Actor>();
        SceneObject? ghost = null;
        Actor? late = null;
        // Runs in the middle of the parent's destruction and gives it both a new child and a new
        // component, too late for a list taken beforehand.
        actor.Died = () => (ghost, late) = (new("ghost", parent.Transform), parent.Add<Actor>());
        parent.DestroyNow();
        // Here the parent is already dead, and the new object must not outlive its making.
        var later = new SceneObject("later", parent.Transform);

        Assert.Equal((false, false, false), (ghost.IsAlive(), late.IsAlive(), later.IsAlive()));
    }

    [Fact]
    public void An_object_made_while_its_scene_is_unloaded_goes_with_the_scene()
    {
        var actor = new SceneObject("actor").Add<Actor>();
        var lasting = new SceneObject("lasting");
        lasting.MoveTo(Scenes.Lasting);
        var born = new List<SceneObject>();
        actor.Died = () => born.Add(new("puff"));
        // Survives the unloading in the lasting scene and dies only afterwards, so its puff is
        // made when no unloading is under way and has to live.
        lasting.Add<Actor>().Died = () => born.Add(new("puff"));
        Scenes.Unload(Scenes.Active);
        lasting.DestroyNow();

        Assert.Equal([false, true], born.Select(puff => puff.IsAlive()));

        // The reset kills this puff, which makes yet another one on dying. That last one must be
        // gone too.
        born[1].Add<Actor>().Died = () => born.Add(new("puff"));
        Statics.Reset();
        Assert.DoesNotContain(born, puff => puff.IsAlive());
        Assert.Empty(Scenes.Loaded);
    }

    [Fact]
    public void A_handler_that_fails_leaves_no_object_half_moved()
    {
        var (old, next) = (new SceneObject("old"), new SceneObject("next"));
        var child = new SceneObject("child", old.Transform);
        // Called on the old parent during the move. The exception must be reported without
        // stopping the child halfway between the two parents.
        old.Add<Actor>().ChildrenChanged = () => throw new InvalidOperationException("no");
        child.Transform.SetParent(next.Transform);

        Assert.Same(next.Transform, child.Transform.Parent);
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void One_thing_that_cannot_be_destroyed_doesnt_save_the_others()
    {
        var (bad, good) = (new SceneObject("bad"), new SceneObject("good"));
        // A transform cannot be destroyed on its own. It costs one error and leaves "bad" alive,
        // and "good", waiting behind it, must still go.
        bad.Transform.Destroy();
        good.Destroy();
        Frames(2);

        Assert.Equal((true, false), (bad.IsAlive(), good.IsAlive()));
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void Everything_can_be_destroyed_from_everywhere()
    {
        // Tries 4 victims at 8 moments. The action belongs to the middle one of three actors, so
        // there is a neighbour on either side to be skipped or called wrongly.
        foreach (var victim in new[] { "self", "neighbour", "parent", "all" })
            for (var moment = 0; moment < 8; moment++)
            {
                var parent = SceneObject.NewTemplate("parent", isRect: false);
                Actor[] actors = [.. Enumerable.Range(0, 3).Select(i => SceneObject.NewTemplate($"{i}", isRect: false, parent.Transform).Add<Actor>())];
                SetOff(actors[1], moment, () => Destroy(victim, parent, actors));
                parent.MoveTo(Scenes.Active);
                Frames(2);
                // Off and on again brings the hooks for switching a second time, and the unloading
                // below brings the one for dying.
                parent.IsOn = false;
                parent.IsOn = true;
                Frames(1);
                Scenes.Unload(Scenes.Active);

                // Whatever happened, each OnEnable needs its OnDisable and each OnWake its
                // OnDestroy. An actor destroyed before it ever woke passes with 0 against 0.
                Assert.All(actors, actor => Assert.Equal((actor.Ons, actor.Wakes, false), (actor.Offs, actor.Deaths, actor.IsAlive())));
            }
    }

    /// <summary>
    /// May run repeatedly: with "neighbour" in the frame hook the middle actor lives on and
    /// destroys the same object again in the next frame, so destroying a dead one has to be
    /// harmless.
    /// </summary>
    static void Destroy(string victim, SceneObject parent, Actor[] actors)
    {
        if (victim == "self")
            actors[1].SceneObject.DestroyNow();
        else if (victim == "neighbour")
            actors[2].SceneObject.DestroyNow();
        else if (victim == "parent")
            parent.DestroyNow();
        else
            Scenes.Unload(Scenes.Active);
    }

    /// <summary>
    /// Moments 0 to 6 are named, and anything else means ChildrenChanged. A further hook needs a
    /// branch here and a higher bound in the loop that calls this.
    /// </summary>
    static void SetOff(Actor actor, int moment, Action action)
    {
        if (moment == 0)
            actor.Woke = action;
        else if (moment == 1)
            actor.WentOn = action;
        else if (moment == 2)
            actor.Started = action;
        else if (moment == 3)
            actor.InFrame = action;
        else if (moment == 4)
            actor.InLateFrame = action;
        else if (moment == 5)
            actor.WentOff = action;
        else if (moment == 6)
            actor.Died = action;
        else
            actor.ChildrenChanged = action;
    }

    /// <summary>
    /// Creates the actor asleep below the root, so its hooks can be set before it wakes.
    /// </summary>
    Actor Add(string name) => SceneObject.NewTemplate(name, isRect: false, root.Transform).Add<Actor>();

    /// <summary>Counts its steps and does as it is told in each of them.</summary>
    sealed class Actor : Component
    {
        public Action? Woke, WentOn, Started, InFrame, InLateFrame, WentOff, Died, ChildrenChanged;
        public int Wakes, Ons, Frames, Offs, Deaths;

        protected override void OnWake()
        {
            // Counted before the action runs, here and in the other steps, so that a step is on
            // record even if its action throws or destroys the actor.
            Wakes++;
            Woke?.Invoke();
        }

        protected override void OnEnable()
        {
            Ons++;
            WentOn?.Invoke();
        }

        protected override void OnStart() => Started?.Invoke();

        protected override void OnFrame()
        {
            Frames++;
            InFrame?.Invoke();
        }

        protected override void OnLateFrame() => InLateFrame?.Invoke();

        protected override void OnDisable()
        {
            Offs++;
            WentOff?.Invoke();
        }

        protected override void OnDestroy()
        {
            Deaths++;
            Died?.Invoke();
        }

        protected override void OnChildrenChanged() => ChildrenChanged?.Invoke();
    }
}
