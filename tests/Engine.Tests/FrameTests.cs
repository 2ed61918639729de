/*
 * Checks the order of steps within one frame, the garbage of steady running, and the clocks and
 * chance that tests can set. The order test hands one list to several small components, lets a
 * single frame run and compares what they wrote. The other tests set Time, Clock or Chance
 * directly and read back the results.
 */
namespace Tervik.Engine.Tests;

public class FrameTests : UI.CanvasRun
{
    readonly List<string> told = [];

    [Fact]
    public void Everything_happens_in_its_place_within_the_frame()
    {
        var target = Put<Image>("target", new(0, 0, 100, 100)).SceneObject;
        var actor = target.Add<Actor>();
        actor.Told = told;
        Press(new(50, 50));
        // Drops the "press" that Press has just caused, so that the list holds only what the one
        // frame of Release brings.
        told.Clear();
        actor.IsEnabled = false;
        actor.IsEnabled = true;
        target.Add<Starter>().Told = told;
        MainThread.Post(() => told.Add("posted"));
        actor.Run(Steps());
        var group = Put<Row>("row", new(0, 0, 10, 10));
        group.Told = told;
        Release();

        Assert.Equal(
            ["posted", "input", "start", "frame", "routine", "animation", "late frame", "layout", "frame end", "destroyed"],
            told);

        IEnumerator Steps()
        {
            // The routine waits here for the frame under test and goes on after the frame calls
            // but before the animation.
            yield return null;
            told.Add("routine");
            // Destroy takes effect only at the end of the frame: the actor still tells "animation"
            // and "late frame", and "destroyed" comes last.
            target.Destroy();
            yield return Wait.FrameEnd;
            told.Add("frame end");
        }
    }

    [Fact]
    public void A_steady_frame_makes_no_garbage()
    {
        for (var i = 0; i < 300; i++)
        {
            var thing = new SceneObject();
            thing.Add<Mover>().Run(Wander());
            thing.Add<BoxCollider>();
        }
        // These frames get first-time work such as starting out of the way before the garbage is
        // measured.
        Frames(10);
        Assert.Equal(0, GarbageOf(() => Frames(100)));

        static IEnumerator Wander()
        {
            // Made once and yielded again and again, because a new wait in every round would
            // itself be garbage.
            var pause = Wait.Seconds(0.2f);
            while (true)
                yield return pause;
        }
    }

    [Fact]
    public void The_game_s_time_can_be_scaled_and_stopped_and_a_hiccup_is_no_leap()
    {
        Time.Scale = 2;
        Frames(1, 0.1f);
        Assert.Equal((0.2f, 0.1f), (Time.Delta, Time.RealDelta));
        Time.Scale = 0;
        // A frame of 7 seconds counts as 0.25 real seconds, so RealNow is 0.1 + 0.25 = 0.35, while
        // Now stays at 0.2 under a scale of 0.
        Frames(1, 7);
        Assert.Equal((0, 0.25f), (Time.Delta, Time.RealDelta));
        Assert.Equal((0.2, 0.35), (Math.Round(Time.Now, 5), Math.Round(Time.RealNow, 5)));
    }

    [Fact]
    public void The_wall_clock_its_zone_and_chance_are_the_tests_to_set()
    {
        Clock.Utc = new(2025, 3, 30, 0, 30, 0, DateTimeKind.Utc);
        // This zone has no daylight saving rule, so 00:30 UTC is 02:30 here and an hour later it
        // is 03:30.
        Clock.Zone = TimeZoneInfo.CreateCustomTimeZone("here", TimeSpan.FromHours(2), "here", "here");
        Assert.Equal((new(2025, 3, 30, 0, 30, 0), new(2025, 3, 30, 2, 30, 0)), (Time.UtcNow, Time.LocalNow));
        Clock.Advance(hours: 1);
        Assert.Equal(3, Time.LocalNow.Hour);

        int[] Roll() => [.. Enumerable.Range(0, 9).Select(_ => Chance.Range(0, 1000))];
        Chance.Source = new(5);
        var first = Roll();
        Chance.Source = new(5);
        Assert.Equal(first, Roll());
    }

    sealed class Actor : Component, IPressHandler
    {
        public List<string> Told = [];
        public void OnPointerDown(PointerEvent pointer) => Told.Add("press");
        public void OnPointerUp(PointerEvent pointer) => Told.Add("input");
        protected override void OnFrame() => Told.Add("frame");
        protected override void OnAnimate() => Told.Add("animation");
        protected override void OnLateFrame() => Told.Add("late frame");
        protected override void OnDestroy() => Told.Add("destroyed");
    }

    sealed class Starter : Component
    {
        public List<string> Told = [];
        protected override void OnStart() => Told.Add("start");
    }

    sealed class Row : LayoutGroup
    {
        public List<string> Told = [];
        protected override Extent Measure(int axis) => default;

        protected override void Place(int axis)
        {
            // Place is called for each axis; telling only for axis 0 leaves a single "layout" in
            // the list.
            if (axis == 0)
                Told.Add("layout");
        }
    }

    sealed class Mover : Component
    {
        protected override void OnFrame() => Transform.LocalPosition += Vector3.UnitX * Time.Delta;
    }
}
