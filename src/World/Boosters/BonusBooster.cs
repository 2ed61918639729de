/*
 * Adds a level to the chosen booster on activation and removes that booster's subscription bonuses
 * on deactivation, but does neither while VIP is restoring.
 */
namespace Tervik.SDK;

/// <summary>Raises another booster.</summary>
public sealed class BonusBooster : BonusAbility
{
    [Designer] VIP.BoosterType booster;

    /// <summary>
    /// True when the booster to raise holds this very bonus.
    /// </summary>
    bool IsOwn => VIP.GetBonuses(booster)?.Contains(this) ?? false;

    protected override void OnActivate(JsonObject? data)
    {
        if (IsOwn)
            Log.Error($"Booster {booster} tries to activate itself!");
        else if (!VIP.IsRestoring)
            VIP.BoosterAddLevel(booster);
    }

    protected override void OnDeactivate()
    {
        if (!IsOwn && !VIP.IsRestoring)
            VIP.RemoveSubscribtionBonuses(booster);
    }
}
