/*
 * Answers which boosters a bundle grants by asking each booster's settings, so that without a VIP
 * instance the answers are empty or false.
 */
namespace Tervik.SDK;

public static class ExVIP
{
    /// <summary>The boosters that a bundle grants.</summary>
    public static IEnumerable<VIP.BoosterSettings> GetBoosters(this VirtualGood bundle) =>
        (VIP.Instance?.Settings ?? []).Where(booster => booster.IsContainedInBundle(bundle));

    public static bool GotBooster(this VirtualGood bundle, VIP.BoosterType type) => VIP.GetSettings(type)?.IsContainedInBundle(bundle) ?? false;

    public static bool GotBooster(this VirtualGood bundle) => bundle.GetBoosters().Any();
}
