/*
 * Makes listeners, layouts and raycasters throw and checks that the others still get their turn
 * and that the errors can be collected with TakeErrors. The listener tests go through Listen,
 * which turns a word into an event. The layout test uses the nested classes, two that throw and a
 * Watcher that shows the frame reached its late part.
 */
namespace Tervik.Engine.Tests;

/// <summary>The game's own faults, wherever the engine calls its code: each is logged, and the frame goes on.</summary>
public class FailureTests : UI.CanvasRun
{
    [Theory]
    [InlineData("resize")]
    [InlineData("pause")]
    [InlineData("quit")]
    [InlineData("active scene")]
    public void A_failing_listener_keeps_nobody_else_from_hearing(string what)
    {
        var isTold = false;
        // The failing listener is added first, so the second is reached only if the failure is
        // caught for each listener separately.
        Listen(what, () => throw new InvalidOperationException("no"));
        Listen(what, () => isTold = true);
        if (what == "resize")
            Screen.SetSize(new(800, 600));
        else if (what == "pause")
            App.SetPaused(true);
        else if (what == "quit")
            App.Close();
        else
            Scenes.Active = Scenes.Add("next");

        Assert.True(isTold);
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void A_listener_of_the_log_that_fails_is_told_on_the_console()
    {
        var (console, told) = (Console.Error, new StringWriter());
        // The log can't report its own failing listener through itself, so the console is watched
        // instead. The real one is put back before the check.
        Console.SetError(told);
        Log.Written += _ => throw new InvalidOperationException("deaf");
        Log.Info("hello");
        Console.SetError(console);

        Assert.Contains("deaf", told.ToString());
    }

    [Fact]
    public void A_layout_or_a_hit_test_that_fails_costs_only_itself()
    {
        var broken = Put<Broken>("broken", new(0, 0, 10, 10));
        var row = Put<HorizontalLayout>("row", new(0, 0, 100, 10));
        var part = SceneObject.NewRect("part", row.Transform).Rect!;
        Canvas.SceneObject.Add<BlindRaycaster>();
        var wasSeen = false;
        part.SceneObject.Add<Watcher>().Seen = () => wasSeen = true;
        Frames(1);

        // The anchor at the upper left is set by the row's layout, which shows that the row was
        // still arranged beside the broken one.
        Assert.Equal(new(0, 1), part.AnchorMin);
        Assert.True(wasSeen);
        // The same fault may be logged repeatedly, so only different errors count.
        Assert.Equal(2, TakeErrors().Distinct().Count());
        Assert.True(broken.IsActive);
    }

    static void Listen(string what, Action action)
    {
        if (what == "resize")
            Screen.Resized += action;
        else if (what == "pause")
            App.Paused += _ => action();
        else if (what == "quit")
            App.Quitting += action;
        else
            Scenes.ActiveChanged += _ => action();
    }

    sealed class Broken : LayoutGroup
    {
        protected override Extent Measure(int axis) => throw new InvalidOperationException("measure");
        protected override void Place(int axis) => throw new InvalidOperationException("place");
    }

    sealed class BlindRaycaster : Raycaster
    {
        public override void Raycast(PointerEvent pointer, List<UIHit> hits) => throw new InvalidOperationException("blind");
    }

    sealed class Watcher : Component
    {
        public Action? Seen;
        protected override void OnLateFrame() => Seen?.Invoke();
    }
}
