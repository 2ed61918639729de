namespace Tervik.Engine.Pools;

/// <summary>Remembers on a pooled object where it belongs.</summary>
sealed class PooledCopy : Component
{
    readonly List<IPooled> listeners = [];

    public PoolShelf Shelf { get; set; } = null!;
    public bool IsOut { get; private set; }

    /// <summary>Counts how often it was handed out, so that a late call doesn't take back what serves another by now.</summary>
    public int Turn { get; private set; }

    public void Leave(Pool pool)
    {
        (IsOut, Turn) = (true, Turn + 1);
        Tell(listener => listener.OnSpawned(pool));
    }

    public void Return()
    {
        IsOut = false;
        Tell(static listener => listener.OnDespawned());
    }

    /// <summary>A listener that gives the object back at once begins the list anew, so the others don't hear that it came.</summary>
    void Tell(Action<IPooled> message)
    {
        listeners.Clear();
        SceneObject.GetAllInChildren(listeners, withInactive: true);
        for (var i = 0; i < listeners.Count; i++)
            Guard.Call(listeners[i], message);
        listeners.Clear();
    }
}
