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
        SceneObject.GetAllInChildren(listeners, withInactive: true);
        for (var i = 0; i < listeners.Count; i++)
            listeners[i].OnSpawned(pool);
        listeners.Clear();
    }

    public void Return()
    {
        IsOut = false;
        SceneObject.GetAllInChildren(listeners, withInactive: true);
        for (var i = 0; i < listeners.Count; i++)
            listeners[i].OnDespawned();
        listeners.Clear();
    }
}
