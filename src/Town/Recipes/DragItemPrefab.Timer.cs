/*
 * Runs a countdown bar on the icon. StartTimer keeps the end, the duration and a callback, and
 * CountDown redraws the bar each second until the end, then clears the timer and calls back.
 * Disabling the icon stops only the coroutine; the end is kept, so enabling it goes on by the
 * clock. Without a Progress image no timer starts.
 */
namespace Tervik.Town.Recipes;

// A bar that empties until the icon can be used again.
partial class DragItemPrefab
{
    [Designer] SceneObject? ProgressPanel;
    [Designer] Image? Progress;

    /// <summary>How full the bar is at the end, and at the start.</summary>
    [Designer] Vector2 MinMaxProgress = new(0, 1);

    /// <summary>
    /// -1 while no timer is set.
    /// </summary>
    Moment timerNext = -1;
    int timerDuration;
    Action? onTimerEnd;
    Routine? timerRoutine;

    /// <param name="nextTimer">When it ends, by the game's clock.</param>
    /// <param name="duration">How long it takes altogether.</param>
    public void StartTimer(long nextTimer, int duration, Action? onEnd)
    {
        if (Progress == null)
            return;
        // Drops a timer still running, without calling its callback.
        StopTimer();
        (timerNext, timerDuration, onTimerEnd) = (nextTimer, duration, onEnd);
        ProgressPanel!.IsOn = true;
        ResumeTimer();
    }

    public void StopTimer()
    {
        if (Progress == null)
            return;
        (timerNext, timerDuration, onTimerEnd) = (-1, 0, null);
        ProgressPanel!.IsOn = false;
        PauseTimer();
    }

    public void SetProgress(float progress)
    {
        if (Progress == null)
            return;
        // At 0 or below the bar is hidden and keeps its last fill.
        ProgressPanel!.IsOn = progress > 0;
        if (progress > 0)
            Progress.Fill = progress;
    }

    public override void Init()
    {
        base.Init();
        StopTimer();
    }

    public override void Deinit()
    {
        base.Deinit();
        StopTimer();
    }

    void ResumeTimer()
    {
        if (timerNext > 0 && timerNext >= Clocks.time && IsActive)
            this.StartCoroutine(CountDown(), ref timerRoutine);
    }

    void PauseTimer() => this.StopCoroutine(ref timerRoutine);

    IEnumerator CountDown()
    {
        while (true)
        {
            // The share of time left: 30 of 120 seconds gives 0.25, which between limits of 0.1
            // and 0.9 fills the bar to 0.3.
            var part = Math.Clamp((float)(timerNext - Clocks.time) / timerDuration, 0, 1);
            Progress!.Fill = float.Lerp(MinMaxProgress.X, MinMaxProgress.Y, part);
            yield return Wait.Seconds(1);
            if (Clocks.time < timerNext)
                continue;
            // Kept here because StopTimer clears it. It is called last, so that it can start a new
            // timer without that being wiped.
            var onEnd = onTimerEnd;
            StopTimer();
            onEnd?.Invoke();
            yield break;
        }
    }
}
