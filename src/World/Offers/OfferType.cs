namespace Tervik.World.Offers;

/// <summary>A bundle that is cheaper for a while.</summary>
public sealed class OfferType
{
    [Designer] public BundleBySpendingTag BundleBySpendingTag { get; private set; } = new();

    /// <summary>The bundle at full price, beside which this one is cheap.</summary>
    [Designer] public string BaseTag { get; private set; } = "";

    /// <summary>Seconds.</summary>
    [Designer] public int OfferTime { get; private set; } = 3600;

    /// <summary>How often the player may buy it; it is never shown while this isn't set.</summary>
    [Designer] public int MaxBuyCount { get; private set; } = -1;
    [Designer] public int Level { get; private set; } = 1;

    /// <summary>What the player has to have done first.</summary>
    [Designer] public QuestData[] QuestsRequired { get; private set; } = [];

    public VirtualGood? MainGood => BankBundles.getByTag(OfferName);
    public VirtualGood? BaseGood => BankBundles.getByTag(BaseTag);

    /// <summary>The tag of the bundle for this player.</summary>
    public string? OfferName => PlayerValue.Current is { } profile
        ? BundleBySpendingTag.GetByItem(profile.Spending)
        : BundleBySpendingTag.Values.FirstOrDefault()?.Tag;

    /// <summary>The discount in percent; -1 when there is nothing to compare.</summary>
    public int SaleAmount => BaseGood is { } full && MainGood is { } good ? (int)MathF.Round(100 - good.Price / full.Price * 100) : -1;

    public int GetSumBuyCount() => BundleBySpendingTag.Values.Sum(value => PlayerValue.Current?.GetBuyCount(value.Tag) ?? 0);

    /// <summary>Whether one of its bundles has this tag.</summary>
    internal bool Sells(string? tag) => Array.Exists(BundleBySpendingTag.Values, value => value.Tag == tag);
}
