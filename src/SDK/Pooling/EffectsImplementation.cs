namespace Tervik.SDK.Pooling;

/// <summary>Plays the effects that others ask for by name.</summary>
public static class EffectsImplementation
{
    const string PoolName = "particles";
    const float ShortestLife = 4;

    public static void Init() => Effects.OnEffectRequested += SpawnEffect;

    static void SpawnEffect(Vector3 _position, string _effectName)
    {
        if (Pool.FindOrMake(PoolName).Spawn(_effectName, _position, Quaternion.Identity) is not { } effect)
            return;
        var life = ShortestLife;
        foreach (var system in effect.GetAllInChildren<ParticleSystem>(withInactive: true))
        {
            life = MathF.Max(life, system.LongestRun);
            system.Play();
        }
        Pool.Despawn(effect, life);
    }
}
