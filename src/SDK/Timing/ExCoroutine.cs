namespace Tervik.SDK.Timing;

/// <summary>Starts, restarts and stops routines that callers keep in a field, and calls things later.</summary>
public static class ExCoroutine
{
    /// <summary>A routine that produces a value; the last one it yielded is the result.</summary>
    public sealed class Coroutine<T>
    {
        public Routine? Task { get; internal set; }
        public T? Result { get; internal set; }

        public static implicit operator Routine?(Coroutine<T>? coroutine) => coroutine?.Task;
    }

    /// <summary>Starts the routine only on a live, active component; null otherwise.</summary>
    public static Routine? StartCoroutineSafe(this Component? owner, IEnumerator routine) =>
        owner.IsAlive() && owner.IsActive ? owner.Run(routine) : null;

    /// <summary>Starts a routine in the place of the one the handle holds.</summary>
    public static void StartCoroutine(this Component owner, IEnumerator routine, ref Routine? handle)
    {
        handle?.Stop();
        handle = owner.Run(routine);
    }

    public static Coroutine<T> StartCoroutine<T>(this Component owner, IEnumerator routine)
    {
        var coroutine = new Coroutine<T>();
        coroutine.Task = owner.Run(KeepResults(routine, coroutine));
        return coroutine;
    }

    public static bool StopCoroutine(this Component? owner, ref Routine? handle)
    {
        if (handle == null)
            return false;
        handle.Stop();
        handle = null;
        return true;
    }

    /// <summary>Calls the action after some seconds of game time, or in the next frame, while the owner stays active.</summary>
    public static Routine? CallTimeout(this Component? owner, Action? action, float seconds) =>
        owner.StartCoroutineSafe(Caller(action, seconds));

    /// <summary>The same by the game clock, which goes on while the game is paused.</summary>
    public static Routine? CallTimeoutByClock(this Component? owner, Action? action, float seconds) =>
        owner.StartCoroutineSafe(CallerClock(action, seconds));

    public static IEnumerator Caller(Action? action, float seconds)
    {
        yield return seconds > 0 ? Wait.Seconds(seconds) : null;
        action?.Invoke();
    }

    public static IEnumerator CallerClock(Action? action, float seconds)
    {
        yield return null;
        if (seconds > 0)
        {
            Moment target = Clocks.time + (long)seconds;
            var second = Wait.Seconds(1);
            while (Clocks.time < target)
                yield return second;
        }
        action?.Invoke();
    }

    static IEnumerator KeepResults<T>(IEnumerator routine, Coroutine<T> coroutine)
    {
        while (routine.MoveNext())
            if (routine.Current is T result)
                coroutine.Result = result;
            else
                yield return routine.Current;
    }
}
