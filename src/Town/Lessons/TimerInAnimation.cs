/*
 * StartTimer shows the full time and runs a routine that takes off a second at a time while the
 * window is open.
 */
namespace Tervik.Town.Lessons;

/// <summary>Counts down in what a window shows, once the animation starts it.</summary>
public sealed class TimerInAnimation : Component
{
    [Designer] Text timeText = null!;

    /// <summary>In seconds.</summary>
    [Designer] float fullTime = 180;

    float currentTime;

    public void StartTimer()
    {
        // Two routines at once would take off two seconds each second.
        StopRoutines();
        Show(fullTime);
        Run(CountDown());
    }

    IEnumerator CountDown()
    {
        // From 2.5 it shows 1.5, 0.5 and 0, then ends.
        for (var window = GetInParents<WindowBase>(withInactive: true); window is { IsOpened: true } && currentTime > 0;)
        {
            yield return Wait.Seconds(1);
            Show(MathF.Max(0, currentTime - 1));
        }
    }

    void Show(float time)
    {
        currentTime = time;
        timeText.Value = Language.SecToTime(time);
    }
}
