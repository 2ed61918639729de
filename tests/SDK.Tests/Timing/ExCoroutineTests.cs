namespace Tervik.SDK.Tests.Timing;

public class ExCoroutineTests : FreshRun
{
    readonly List<string> told = [];
    readonly Clocks owner;

    public ExCoroutineTests()
    {
        owner = new SceneObject("owner").Add<Clocks>();
    }

    [Fact]
    public void A_call_without_a_wait_comes_in_the_next_frame_and_never_for_a_resting_owner()
    {
        owner.CallTimeout(() => told.Add("called"), 0);
        Assert.Empty(told);
        Frames(1);
        Assert.Equal(["called"], told);

        owner.IsEnabled = false;
        Assert.Null(owner.CallTimeout(() => told.Add("never"), 0));
        Frames(2);
        Assert.Single(told);
    }

    [Fact]
    public void A_call_by_the_clock_counts_the_time_the_game_was_away()
    {
        owner.CallTimeoutByClock(() => told.Add("called"), 2.9f);
        Frames(15);
        Clock.Advance(1);
        Frames(15);
        Assert.Empty(told);
        Clock.Advance(3600);
        Frames(11);
        Assert.Equal(["called"], told);
    }

    [Fact]
    public void A_restart_ends_the_routine_that_the_handle_held()
    {
        Routine? handle = null;
        owner.StartCoroutine(Repeat("first"), ref handle);
        owner.StartCoroutine(Repeat("second"), ref handle);
        Frames(1);
        Assert.Equal(["first", "second", "second"], told);
        Assert.True(owner.StopCoroutine(ref handle));
        Assert.False(owner.StopCoroutine(ref handle));
        Frames(1);
        Assert.Equal(3, told.Count);
    }

    [Fact]
    public void A_routine_hands_out_the_last_value_it_yielded()
    {
        var work = new TaskCompletionSource();
        var coroutine = owner.StartCoroutine<int>(Steps());
        Assert.Equal(2, coroutine.Result);
        Frames(2);
        Assert.Equal(2, coroutine.Result);
        work.SetException(new InvalidOperationException());
        Frames(1);
        Assert.Equal(3, coroutine.Result);
        Routine? handle = coroutine;
        Assert.False(handle!.IsRunning);

        IEnumerator Steps()
        {
            yield return 1;
            yield return 2;
            yield return work.Task.ToCoroutine();
            yield return ((Task?)null).ToYield();
            yield return 3;
        }
    }

    IEnumerator Repeat(string text)
    {
        while (true)
        {
            told.Add(text);
            yield return null;
        }
    }
}
