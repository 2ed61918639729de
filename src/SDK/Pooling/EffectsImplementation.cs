namespace Tervik.SDK.Pooling;

/// <summary>Plays effects by their names, also for others who ask for them.</summary>
public static class EffectsImplementation
{
    const string PoolName = "particles";
    const float ShortestLife = 4;

    public static void Init() => Effects.OnEffectRequested += (position, name) => Play(position, name);

    /// <summary>Returns what shows the effect, until the pool takes it back.</summary>
    public static Transform? Play(Vector3 position, string name)
    {
        if (Pool.FindOrMake(PoolName).Spawn(name, position, Quaternion.Identity) is not { } effect)
            return null;
        var life = ShortestLife;
        foreach (var system in effect.GetAllInChildren<ParticleSystem>(withInactive: true))
        {
            life = MathF.Max(life, system.LongestRun);
            system.Play();
        }
        Pool.Despawn(effect, life);
        return effect.Transform;
    }
}
