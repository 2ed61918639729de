namespace Tervik.SDK.Timing;

/// <summary>Raises events and asks hooks, whether or not anybody listens.</summary>
public static class ExGenericDelegates
{
    public enum FuncMode { Any, All }

    public static void Execute(this Action? action) => action?.Invoke();

    public static void Execute<T1>(this Action<T1>? action, T1 a1) => action?.Invoke(a1);

    public static void Execute<T1, T2>(this Action<T1, T2>? action, T1 a1, T2 a2) => action?.Invoke(a1, a2);

    public static void Execute<T1, T2, T3>(this Action<T1, T2, T3>? action, T1 a1, T2 a2, T3 a3) =>
        action?.Invoke(a1, a2, a3);

    public static void Execute<T1, T2, T3, T4>(this Action<T1, T2, T3, T4>? action, T1 a1, T2 a2, T3 a3, T4 a4) =>
        action?.Invoke(a1, a2, a3, a4);

    /// <summary>Runs every handler, also after one has failed, and returns the texts of all errors.</summary>
    public static string? TryExecute(this Action? action) =>
        TryEach(action, 0, static (handler, _) => handler());

    /// <inheritdoc cref="TryExecute(Action?)"/>
    public static string? TryExecute<T1>(this Action<T1>? action, T1 a1) =>
        TryEach(action, a1, static (handler, a) => handler(a));

    /// <inheritdoc cref="TryExecute(Action?)"/>
    public static string? TryExecute<T1, T2>(this Action<T1, T2>? action, T1 a1, T2 a2) =>
        TryEach(action, (a1, a2), static (handler, a) => handler(a.a1, a.a2));

    /// <summary>Asks every handler and combines their answers; <paramref name="onNull"/> when there is none.</summary>
    public static bool Execute(this Func<bool>? func, FuncMode mode, bool onNull) =>
        Ask(func, 0, static (handler, _) => handler(), mode, onNull);

    /// <inheritdoc cref="Execute(Func{bool}?, FuncMode, bool)"/>
    public static bool Execute<T1>(this Func<T1, bool>? func, T1 val1, FuncMode mode, bool onNull) =>
        Ask(func, val1, static (handler, v) => handler(v), mode, onNull);

    /// <inheritdoc cref="Execute(Func{bool}?, FuncMode, bool)"/>
    public static bool Execute<T1, T2>(this Func<T1, T2, bool>? func, T1 val1, T2 val2, FuncMode mode, bool onNull) =>
        Ask(func, (val1, val2), static (handler, v) => handler(v.val1, v.val2), mode, onNull);

    /// <inheritdoc cref="Execute(Func{bool}?, FuncMode, bool)"/>
    public static bool Execute<T1, T2, T3>(
        this Func<T1, T2, T3, bool>? func, T1 val1, T2 val2, T3 val3, FuncMode mode, bool onNull) =>
        Ask(func, (val1, val2, val3), static (handler, v) => handler(v.val1, v.val2, v.val3), mode, onNull);

    /// <inheritdoc cref="Execute(Func{bool}?, FuncMode, bool)"/>
    public static bool Execute<T1, T2, T3, T4>(
        this Func<T1, T2, T3, T4, bool>? func, T1 val1, T2 val2, T3 val3, T4 val4, FuncMode mode, bool onNull) =>
        Ask(func, (val1, val2, val3, val4), static (handler, v) => handler(v.val1, v.val2, v.val3, v.val4), mode, onNull);

    static string? TryEach<THandler, TArgs>(THandler? handlers, TArgs args, Action<THandler, TArgs> call)
        where THandler : Delegate
    {
        string? errors = null;
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            if (Guard.Try((handler, args, call), static told => told.call(told.handler, told.args)) is { } error)
                errors = errors == null ? error.ToString() : $"{errors}\n{error}";
        return errors;
    }

    static bool Ask<THandler, TArgs>(
        THandler? handlers, TArgs args, Func<THandler, TArgs, bool> call, FuncMode mode, bool onNull)
        where THandler : Delegate
    {
        if (handlers == null)
            return onNull;
        if (mode is not (FuncMode.Any or FuncMode.All))
            return false;

        // Handlers may act as well as answer, so each is called even when the result is settled.
        var result = mode == FuncMode.All;
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            result = mode == FuncMode.All ? result & call(handler, args) : result | call(handler, args);
        return result;
    }
}
