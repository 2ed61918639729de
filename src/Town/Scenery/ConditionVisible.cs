/*
 * Ties the visibility of an object to unlock conditions and to the loading of a player. Before a
 * load the object is switched off; after it, Init either shows it at once or waits for OnUnlocked.
 * Init, Activate and Deactivate all begin with Deinit, so that a repeated call doesn't leave a
 * second subscription behind.
 */
namespace Tervik.Town.Scenery;

/// <summary>Hides its object until the player has come far enough.</summary>
public class ConditionVisible : Component
{
    const float EffectTime = 2;

    [Designer] UnlockConditionQuests Conditions = new();

    /// <summary>Plays when it appears.</summary>
    [Designer] string EffectOnEnable = "";

    public virtual void Init(Player player, bool b)
    {
        Deinit();
        SceneObject.IsOn = false;
        if (Conditions.Init(Player.Current))
            Activate();
        else
            Conditions.OnUnlocked += Activate;
    }

    public virtual void Activate()
    {
        Deinit();
        SceneObject.IsOn = true;
        if (EffectOnEnable == "" || Pool.FindOrMake("particles").Spawn(EffectOnEnable, Transform.Position, Quaternion.Identity) is not { } effect)
            return;
        foreach (var particles in effect.GetAllInChildren<ParticleSystem>(withInactive: true))
            particles.Play();
        Pool.Despawn(effect, EffectTime);
    }

    public void Deactivate(Player player, bool b)
    {
        Deinit();
        SceneObject.IsOn = false;
    }

    public void Deinit()
    {
        Conditions.OnUnlocked -= Activate;
        Conditions.Unsubscribe();
    }

    protected override void OnWake()
    {
        Player.OnBeforeLoad += Deactivate;
        Player.OnAfterLoaded += Init;
        if (Player.Active is not { } player)
            return;
        // The object may wake during a load or after it, when the events have already gone by.
        // Their handlers are then run by hand: past NotLoaded the first, past Load both.
        if (player.LoadingPhase > Player.LoadPhase.NotLoaded)
            Deactivate(player, false);
        if (player.LoadingPhase > Player.LoadPhase.Load)
            Init(player, false);
    }

    protected override void OnDestroy()
    {
        Player.OnBeforeLoad -= Deactivate;
        Player.OnAfterLoaded -= Init;
        Deinit();
    }
}
