using System.Diagnostics;

namespace Tervik.Engine.Running;

public enum LogLevel { Info, Warning, Error }

/// <summary>One message of the log. The trace tells where it came from, for errors only; a cause is there when something went wrong that nobody foresaw.</summary>
public sealed record LogEntry(LogLevel Level, string Text, string Trace, Exception? Cause = null);

/// <summary>The log. Whoever wants to keep or show it listens to <see cref="Written"/>.</summary>
public static class Log
{
    static readonly Lock gate = new();
    static Action<LogEntry>? written;

    static Log() => Statics.OnReset(() => written = null);

    /// <summary>Raised for every message, on the thread that wrote it.</summary>
    public static event Action<LogEntry> Written
    {
        add { lock (gate) written += value; }
        remove { lock (gate) written -= value; }
    }

    public static void Info(string text) => Write(new(LogLevel.Info, text, ""));
    public static void Warning(string text) => Write(new(LogLevel.Warning, text, ""));
    public static void Error(string text) => Write(new(LogLevel.Error, text, new StackTrace(1, true).ToString()));

    public static void Exception(Exception error, object? source = null) =>
        Write(new(LogLevel.Error, source == null ? $"{error.GetType().Name}: {error.Message}" : $"{source}: {error.GetType().Name}: {error.Message}", error.ToString(), error));

    /// <summary>A listener that fails can't be logged, and must not take the engine along.</summary>
    static void Write(LogEntry entry)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(written))
            try
            {
                listener(entry);
            }
            catch (Exception error)
            {
                Console.Error.WriteLine(error);
            }
    }
}
