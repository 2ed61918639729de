/*
 * Enqueue adds a source and starts LoadAll unless it is running; LoadAll empties the queue and
 * ends, until the next Enqueue starts it again.
 */
namespace Tervik.World.Advertising;

/// <summary>Lets one source after the other load, so that they don't slow the game down together.</summary>
public static class AdLoadingQueue
{
    const float delay = 1.5f, LongestLoad = 5;

    static readonly Queue<AdBase> LoadingQueue = [];
    static Routine? ActiveRoutine;

    static AdLoadingQueue() => Statics.OnReset(() =>
    {
        LoadingQueue.Clear();
        ActiveRoutine = null;
    });

    public static void Enqueue(AdBase wrapper)
    {
        // Only waiting sources are checked; one already taken out can queue again.
        if (!LoadingQueue.Contains(wrapper))
            LoadingQueue.Enqueue(wrapper);
        if (ActiveRoutine is not { IsRunning: true })
            ActiveRoutine = Delay.Coroutine(LoadAll());
    }

    static IEnumerator LoadAll()
    {
        yield return null;
        while (LoadingQueue.TryDequeue(out var source))
        {
            Delay.Call(() => source.OrNull()?.LoadAd(LongestLoad));
            // Spaces the starts without waiting for a load to end: three sources begin about 0,
            // 1.5 and 3 seconds in.
            yield return Wait.Seconds(delay);
        }
    }
}
