namespace Tervik.SDK.Pooling;

/// <summary>Shows a copy of a template on its object for as long as it is enabled.</summary>
public sealed class PrefabSpawner : Component
{
    const string PoolName = "PrefabSpawner";

    SceneObject? instance;

    [Designer] public SceneObject Prefab { get; set; } = null!;

    /// <summary>Where the copy stands on this object.</summary>
    [Designer] public Vector3 Position { get; set; }

    /// <summary>Whether the copy is turned as the template is.</summary>
    [Designer] public bool KeepPrefabRotation { get; set; } = true;

    /// <summary>Whether the copy serves others while this is disabled.</summary>
    [Designer] public bool DespawnOnDisable { get; set; }

    /// <summary>Seconds until the copy appears.</summary>
    [Designer] public float SpawnDelay { get; set; }

    /// <summary>Whether the copy pops up.</summary>
    [Designer] public bool PopAnimation { get; set; }

    protected override void OnEnable()
    {
        if (SpawnDelay > 0)
            this.CallTimeout(Spawn, SpawnDelay);
        else
            Spawn();
    }

    protected override void OnDisable()
    {
        if (!DespawnOnDisable || instance == null)
            return;
        Pool.Despawn(instance);
        instance = null;
    }

    void Spawn()
    {
        if (instance.IsAlive())
            return;
        instance = DespawnOnDisable ? TakeFromPool() : Prefab.Copy(Transform);
        var place = instance.Transform;
        (place.LocalPosition, place.LocalScale) = (Position, Vector3.One);
        place.LocalRotation = KeepPrefabRotation ? Prefab.Transform.LocalRotation : Quaternion.Identity;
        if (PopAnimation)
            PopOnEnable.DoScaling(place);
        instance.IsOn = true;
    }

    SceneObject TakeFromPool()
    {
        var pool = Pool.FindOrMake(PoolName);
        pool.Register(Prefab);
        return pool.Spawn(Prefab.Name, Transform)!;
    }
}
