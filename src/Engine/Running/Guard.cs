using System.Runtime.CompilerServices;

namespace Tervik.Engine.Running;

/// <summary>Calls code that may fail, such as a listener: what it throws is logged, and everything else goes on.</summary>
public static class Guard
{
    public static void Call<T>(T target, Action<T> call)
    {
        if (Try(target, call) is { } error)
            Log.Exception(error, target is Delegate or ITuple ? null : target);
    }

    /// <summary>The same for whoever wants to tell about the error himself.</summary>
    public static Exception? Try<T>(T target, Action<T> call)
    {
        try
        {
            call(target);
            return null;
        }
        catch (Exception error)
        {
            return error;
        }
    }

    /// <summary>Tells every listener of an event, also after one has failed.</summary>
    public static void Raise(Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            Call(listener, static listener => listener());
    }

    /// <inheritdoc cref="Raise(Action?)"/>
    public static void Raise<T>(Action<T>? listeners, T value)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            Call((listener, value), static told => told.listener(told.value));
    }
}
