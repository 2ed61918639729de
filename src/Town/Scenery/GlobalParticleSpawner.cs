/*
 * Keeps a static table from each effect to its enabled places, which spawners join in OnEnable and
 * leave in OnDisable. Asking Get for an unknown effect adds an empty list and raises
 * OnSystemRegistered. The list returned is the one in the table, so later changes show through it.
 */
namespace Tervik.Town.Scenery;

/// <summary>A place where an effect may play.</summary>
public sealed class GlobalParticleSpawner : Component
{
    static readonly Dictionary<SceneObject, List<GlobalParticleSpawner>> EnabledSpawners = [];

    [Designer] SceneObject? System;

    static GlobalParticleSpawner() => Statics.OnReset(() =>
    {
        EnabledSpawners.Clear();
        OnSystemRegistered = null;
    });

    /// <summary>An effect has got its first place.</summary>
    public static event Action<SceneObject>? OnSystemRegistered;

    public Vector3 Position => Transform.Position;

    public static Dictionary<SceneObject, List<GlobalParticleSpawner>> Get() => EnabledSpawners;

    /// <summary>The places of an effect that are there now.</summary>
    public static List<GlobalParticleSpawner> Get(SceneObject system)
    {
        if (EnabledSpawners.TryGetValue(system, out var places))
            return places;
        // The entry goes in before the event is raised: CheckSystem listens to it and calls Get
        // for the same effect, which would otherwise register it again without end.
        EnabledSpawners.Add(system, places = []);
        OnSystemRegistered?.Invoke(system);
        return places;
    }

    protected override void OnEnable()
    {
        if (System != null)
            Get(System).Add(this);
    }

    protected override void OnDisable()
    {
        if (System != null)
            EnabledSpawners.GetValueOrDefault(System)?.Remove(this);
    }
}
