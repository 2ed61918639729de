namespace Tervik.Engine.Pools;

/// <summary>A component that wants to know when a pool hands out its object and takes it back.</summary>
public interface IPooled
{
    /// <summary>After the object was placed and switched on.</summary>
    void OnSpawned(Pool pool);

    /// <summary>Before the object is switched off.</summary>
    void OnDespawned();
}
