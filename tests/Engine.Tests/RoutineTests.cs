/*
 * Checks routines, which are iterators that a component runs step by step, and on which thread and
 * in which run code goes on after an await. The tests start them on the Host, step time with
 * Frames, 0.1 seconds each, and compare what was written into told. The Host's two actions let a
 * test act from within a frame or its late part.
 */
namespace Tervik.Engine.Tests;

public class RoutineTests : FreshRun
{
    readonly List<string> told = [];
    readonly Host host;

    public RoutineTests() => host = new SceneObject("host").Add<Host>();

    [Fact]
    public void A_routine_runs_at_once_up_to_its_first_wait_and_then_frame_by_frame()
    {
        // Begun within a frame, the routine says "0" at once and must not be stepped again in that
        // same frame.
        host.OnFrameDo = () => host.Run(Count(3));
        Frames(1);
        Assert.Equal(["0"], told);
        Frames(1);
        Assert.Equal(["0", "1"], told);
        Frames(5);
        Assert.Equal(["0", "1", "2", "end"], told);
    }

    [Fact]
    public void It_waits_for_seconds_routines_tasks_conditions_and_the_end_of_the_frame()
    {
        var work = new TaskCompletionSource();
        var gate = false;
        host.Run(Steps());
        // 0.35 seconds are over in the fourth frame, at 0.4. The inner routine then starts in the
        // same frame and says "0".
        Frames(4);
        Assert.Equal(["seconds", "0"], told);
        // Two frames finish the inner routine. In the others nothing happens, since the task isn't
        // done yet.
        Frames(4);
        Assert.Equal(["seconds", "0", "1", "end", "routine"], told);
        work.SetResult();
        Frames(1);
        Assert.Equal("task", told[^1]);
        gate = true;
        Frames(1);
        Assert.Equal(["condition", "late frame", "frame end"], told[^3..]);

        IEnumerator Steps()
        {
            yield return Wait.Seconds(0.35f);
            told.Add("seconds");
            yield return host.Run(Count(2));
            told.Add("routine");
            yield return work.Task;
            told.Add("task");
            yield return Wait.Until(() => gate);
            told.Add("condition");
            // Set in the frame that ends with Wait.FrameEnd, so the order told shows that the end
            // of a frame comes after OnLateFrame.
            host.OnLateFrameDo = () => told.Add("late frame");
            yield return Wait.FrameEnd;
            told.Add("frame end");
        }
    }

    [Fact]
    public void It_ends_with_its_owner_or_from_inside_or_by_its_own_fault()
    {
        var first = host.Run(Count(9));
        // Switching the component off ends its routines at once, without waiting for a frame.
        host.IsEnabled = false;
        Assert.False(first.IsRunning);
        host.IsEnabled = true;

        // Declared first because the routine refers to it. Run goes up to the first wait before it
        // returns, so second is still null until then, and Stop has to come after that wait.
        Routine? second = null;
        second = host.Run(StopMyself());
        Frames(3);
        Assert.False(second.IsRunning);

        var third = host.Run(Fail());
        // Runs beside the failing one and must go on. The failure shows up as a single logged
        // error.
        var fourth = host.Run(Count(9));
        Frames(2);
        Assert.False(third.IsRunning);
        Assert.True(fourth.IsRunning);
        Assert.Single(TakeErrors());

        IEnumerator StopMyself()
        {
            yield return null;
            second!.Stop();
            yield return null;
            told.Add("never");
        }

        static IEnumerator Fail()
        {
            yield return null;
            throw new InvalidOperationException();
        }
    }

    [Fact]
    public void A_loop_around_no_seconds_doesnt_hold_up_the_game()
    {
        host.Run(Blink());
        // Once on starting and once in each of two frames makes three. Waiting for no seconds
        // still lasts until the next frame, or the loop would never give control back.
        Frames(2);

        Assert.Equal(3, told.Count);

        IEnumerator Blink()
        {
            while (true)
            {
                told.Add("on");
                yield return Wait.Seconds(0);
            }
        }
    }

    [Theory]
    [InlineData("frame")]
    [InlineData("pause")]
    [InlineData("scene")]
    [InlineData("quit")]
    public void What_follows_an_await_runs_on_the_games_thread(string begunIn)
    {
        // No thread has the id 0, so it means that nothing has come back yet.
        var thread = 0;
        host.OnFrameDo = begunIn == "frame" ? Begin : null;
        if (begunIn == "pause")
            App.Paused += _ => Begin();
        else if (begunIn == "scene")
            Scenes.ActiveChanged += _ => Begin();
        else if (begunIn == "quit")
            App.Quitting += Begin;
        // From here on each of the four occasions comes up in turn, but only the one named by
        // begunIn starts the work.
        Frames(1);
        App.SetPaused(true);
        Assets.Open(new([("empty.json", "{ \"type\": \"SceneTemplate\" }"u8.ToArray())]));
        Assets.Get<SceneTemplate>("empty").Load().Finish();
        App.Close();
        // Gives the work up to 200 * 5 ms, a second, to come back. The frames are needed, as what
        // follows the await runs within them, even after App.Close.
        for (var i = 0; i < 200 && thread == 0; i++)
        {
            Thread.Sleep(5);
            Frames(1);
        }
        Assert.Equal(Environment.CurrentManagedThreadId, thread);

        void Begin() => _ = Work();

        async Task Work()
        {
            await Task.Run(() => Thread.Sleep(1));
            thread = Environment.CurrentManagedThreadId;
        }
    }

    [Fact]
    public void What_an_earlier_run_waited_for_never_reaches_the_next()
    {
        var work = new TaskCompletionSource();
        var isBack = false;
        host.OnFrameDo = () => _ = Work();
        Frames(1);
        StartAnew();
        // Completed only after the new run has begun. What waited for it belongs to the run before
        // and must be dropped, not carried out in the next.
        work.SetResult();
        Frames(2);

        Assert.False(isBack);

        async Task Work()
        {
            await work.Task;
            isBack = true;
        }
    }

    /// <summary>
    /// Says a number before each wait, so "end" comes one frame after the last number.
    /// </summary>
    IEnumerator Count(int times)
    {
        for (var i = 0; i < times; i++)
        {
            told.Add($"{i}");
            yield return null;
        }
        told.Add("end");
    }

    sealed class Host : Component
    {
        /// <summary>
        /// Each is called once and then cleared. One set from within its own call would be cleared
        /// with it and never run.
        /// </summary>
        public Action? OnFrameDo, OnLateFrameDo;

        protected override void OnFrame()
        {
            OnFrameDo?.Invoke();
            OnFrameDo = null;
        }

        protected override void OnLateFrame()
        {
            OnLateFrameDo?.Invoke();
            OnLateFrameDo = null;
        }
    }
}
