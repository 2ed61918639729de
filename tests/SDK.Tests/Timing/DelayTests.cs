using static Tervik.SDK.Timing.Delay.Priority;

namespace Tervik.SDK.Tests.Timing;

public class DelayTests : FreshRun
{
    readonly List<string> told = [];
    readonly Gate screen = new();

    public DelayTests()
    {
        Delay.Condition.Defaults.Add(screen);
        Delay.Call(Tell("before"));
        new SceneObject("town").Add<Clocks>();
        Scenes.Active.Roots[0].Add<Delay>();
    }

    [Fact]
    public void Posted_calls_run_in_the_next_frame_newest_first_and_a_failing_one_harms_no_other()
    {
        Delay.Call(() => Delay.Call(Tell("posted on the way")));
        Delay.Call(() => throw new InvalidOperationException("oops"));
        var thread = new Thread(() => Delay.Call(Tell("other thread")));
        thread.Start();
        thread.Join();
        Frames(1);
        Assert.Equal(["other thread", "before"], told);
        Assert.Contains("oops", Assert.Single(TakeErrors()));
        Frames(1);
        Assert.Equal("posted on the way", told[^1]);
    }

    [Fact]
    public void Timed_calls_run_after_their_seconds()
    {
        Delay.CallIn(Tell("later"), 0.45f);
        Delay.CallIn(Tell("next frame"), 0);
        Frames(3);
        Assert.Equal(["before", "next frame"], told);
        Frames(3);
        Assert.Equal("later", told[^1]);
    }

    [Fact]
    public void Queued_calls_wait_for_a_free_screen_and_go_together_the_most_urgent_and_the_oldest_first()
    {
        screen.Open = false;
        Delay.Queue.CallInQueue(Tell("a"), Normal);
        Delay.Queue.CallInQueue(Tell("b"), Normal);
        Delay.Queue.CallInQueue(Tell("high"), High);
        Frames(5);
        Assert.True(Delay.Queue.IsWaitingForCall);
        Assert.DoesNotContain("a", told);

        screen.Open = true;
        Frames(3);
        Assert.Equal(["before", "high", "a", "b"], told);
        Assert.True(Delay.Queue.IsEmpty);
        Assert.Equal(0, screen.Watchers);
    }

    [Fact]
    public void What_takes_the_screen_lets_the_others_go_on_waiting()
    {
        void Take(string text)
        {
            told.Add(text);
            screen.Open = false;
        }

        var owner = new object();
        Delay.Queue.CallInQueue(() => Take("a"), Normal);
        Delay.Queue.CallInQueue(owner, () => Take("taken back"), Normal);
        Delay.Queue.CallInQueue(() => Take("b"), Normal);
        Frames(5);
        Assert.Equal(["before", "a"], told);

        Assert.True(Delay.RemoveQueue(owner));
        screen.Open = true;
        Frames(5);
        Assert.Equal(["before", "a", "b"], told);
        Assert.True(Delay.Queue.IsEmpty);
    }

    [Fact]
    public void A_newer_call_of_an_owner_replaces_its_older_one()
    {
        var (owner, other) = (new object(), new Gate { Open = false });
        screen.Open = false;
        Delay.Queue.CallInQueue(owner, Tell("old"), [other], Normal);
        Delay.Queue.CallInQueue(owner, Tell("new"), Normal);
        Delay.Queue.CallInQueue(Tell("nobody's"), Normal);
        Delay.Queue.CallInQueue(Tell("nobody's too"), Normal);
        Assert.Equal((0, 1), (other.Watchers, screen.Watchers));
        Assert.True(Delay.Queue.IsQueued(owner));

        (other.Open, screen.Open) = (true, true);
        Frames(3);
        Assert.Equal(["before", "new", "nobody's", "nobody's too"], told);
        Assert.False(Delay.RemoveQueue(owner));
    }

    [Fact]
    public void A_late_call_waits_for_the_clock_alone_unless_it_names_conditions()
    {
        screen.Open = false;
        Delay.CallInQueueLate(Tell("clock"), null, 300, null, Normal);
        Delay.CallInQueueLate(Tell("clock and screen"), null, 300, [screen], Normal);
        Delay.CallInQueueLate(Tell("screen"), null, 0, null, Normal);
        Clock.Advance(299);
        Frames(5);
        Assert.Equal(["before"], told);
        Clock.Advance(1);
        Frames(3);
        Assert.Equal(["before", "clock"], told);
        screen.Open = true;
        Frames(3);
        Assert.Equal(["before", "clock", "clock and screen", "screen"], told);
    }

    [Fact]
    public void Calls_that_wait_for_the_clock_alone_go_newest_first_like_posted_ones()
    {
        Delay.CallInQueueLate(Tell("a"), null, 5, null, Normal);
        Delay.CallInQueueLate(Tell("b"), null, 5, null, Normal);
        Clock.Advance(5);
        Frames(5);
        Assert.Equal(["before", "b", "a"], told);
    }

    [Fact]
    public void Switching_the_dispatcher_off_drops_everything_that_waits()
    {
        Delay.Queue.CallInQueue(Tell("queued"), Normal);
        Delay.CallIn(Tell("timed"), 0.1f);
        Delay.Queue.IsEnabled = false;
        Assert.Equal(0, screen.Watchers);
        Delay.CallIn(Tell("too late"), 0);
        Delay.CallInQueueLate(Tell("too late"), null, 1, null, Normal);
        Assert.Equal(["Delay not loaded Yet"], TakeErrors());

        new SceneObject("next town").Add<Delay>();
        Frames(5);
        Assert.Empty(told);
    }

    [Fact]
    public void A_condition_that_fails_does_not_stop_the_queue_for_good()
    {
        var broken = new Gate { Fails = true };
        Delay.Queue.CallInQueue(Tell("queued"), [broken], Normal);
        Frames(3);
        Assert.NotEmpty(TakeErrors());
        broken.Fails = false;
        broken.Open = true;
        Frames(3);
        Assert.Contains("queued", told);
    }

    Action Tell(string text) => () => told.Add(text);

    sealed class Gate : Delay.Condition
    {
        bool open = true;

        public bool Open
        {
            set
            {
                open = value;
                CallConditionModified();
            }
        }

        public bool Fails { get; set; }
        public int Watchers { get; private set; }
        public override bool IsValid => Fails ? throw new InvalidOperationException("broken") : open;
        public override void Subscribe() => Watchers++;
        public override void Unsubscribe() => Watchers--;
    }
}
