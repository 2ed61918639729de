using System.Collections.Concurrent;

namespace Tervik.Engine.Running;

/// <summary>Brings work from other threads, and what follows an await, back to the game's own thread at the start of the next frame.</summary>
public sealed class MainThread : SynchronizationContext
{
    static MainThread instance = new();
    readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> posted = [];

    // What an earlier run still awaits comes back to its own instance, where nobody hears it.
    static MainThread() => Statics.OnReset(() => instance = new());

    public static void Post(Action action) => instance.Post(_ => action(), null);

    public override void Post(SendOrPostCallback call, object? state) => posted.Enqueue((call, state));

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Makes awaits that begin in the calling code resume on the game's thread.</summary>
    internal static Scope Enter() => new(Current);

    internal static void RunPosted()
    {
        for (var left = instance.posted.Count; left > 0 && instance.posted.TryDequeue(out var work); left--)
            Guard.Call(work, static work => work.Call(work.State));
    }

    internal readonly ref struct Scope
    {
        readonly SynchronizationContext? outer;

        public Scope(SynchronizationContext? outer)
        {
            this.outer = outer;
            SetSynchronizationContext(instance);
        }

        public void Dispose() => SetSynchronizationContext(outer);
    }
}
