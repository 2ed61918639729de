namespace Tervik.Engine.Content;

/// <summary>An event to which designers bind what shall happen, beside what code listens to.</summary>
public sealed class Signal
{
    [Designer] readonly List<SignalListener> listeners = [];

    public Signal() { }

    internal Signal(List<SignalListener> listeners) => this.listeners = listeners;

    public event Action? Raised;

    /// <summary>Forgets what code listens; what designers bound stays.</summary>
    public void Clear() => Raised = null;

    public void Raise()
    {
        foreach (var listener in listeners)
            listener.Tell();
        Raised?.Invoke();
    }
}
