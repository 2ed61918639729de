namespace Tervik.SDK.Pooling;

/// <summary>An object of a pool that gives itself back.</summary>
public class SpawnableProp : Component, IPooled
{
    /// <summary>Called once, when the object goes back the next time.</summary>
    public Action? onDespawn { get; set; }

    public virtual void OnSpawned(Pool pool) { }

    public virtual void OnDespawned() { }

    public virtual void Despawn()
    {
        var call = onDespawn;
        onDespawn = null;
        call?.Invoke();
        Pool.Despawn(SceneObject);
    }

    /// <summary>A routine that gives the object back after its time.</summary>
    public virtual IEnumerator ExpireRoutine()
    {
        yield return DurationRoutine();
        Despawn();
    }

    /// <summary>A routine that lasts as long as the object may stay.</summary>
    protected virtual IEnumerator DurationRoutine()
    {
        yield return null;
    }
}
