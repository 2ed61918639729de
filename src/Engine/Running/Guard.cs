namespace Tervik.Engine.Running;

/// <summary>Calls the game's code from inside the engine: what it throws is logged, and everything else goes on.</summary>
static class Guard
{
    public static void Call<T>(T target, Action<T> call)
    {
        try
        {
            call(target);
        }
        catch (Exception error)
        {
            Log.Exception(error, target as Component);
        }
    }

    /// <summary>Tells every listener of an event, also after one has failed.</summary>
    public static void Raise<T>(T? listeners, Action<T> tell) where T : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            Call(listener, tell);
    }
}
