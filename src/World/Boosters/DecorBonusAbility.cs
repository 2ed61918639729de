namespace Tervik.SDK;

/// <summary>A bonus that takes a part of some waiting time away, more with every decoration that carries it.</summary>
public sealed class DecorBonusAbility : BonusAbility
{
    [Designer(Min = 0)] float singleDecorPercent;
    [Designer(Min = 0)] float maxPercent;

    public float CurrentPercent => Math.Min(maxPercent, singleDecorPercent * Level);
    public float MaxPercent => maxPercent;
    public float SingleDecorPercent => singleDecorPercent;

    /// <summary>What a booster takes off now; 0 while it is off.</summary>
    public static float PercentOf(VIP.BoosterType booster) =>
        VIP.BoosterIsUnlocked(booster) ? VIP.GetBonusInfo<DecorBonusAbility>(booster)?.CurrentPercent ?? 0 : 0;

    /// <summary>What a booster leaves of some seconds.</summary>
    public static int Shorten(int seconds, VIP.BoosterType booster) => (int)(seconds + PercentOf(booster) * seconds / -100);
}
