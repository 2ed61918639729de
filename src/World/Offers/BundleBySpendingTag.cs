/*
 * Chooses a bundle's tag by how the player spends: GetByItem() goes through Values and compares
 * the spending type with each entry's filter.
 */
namespace Tervik.World.Offers;

/// <summary>A bundle for each kind of payer.</summary>
public sealed class BundleBySpendingTag
{
    [Designer] public FilteredValue[] Values { get; private set; } = [];

    /// <summary>
    /// The first match wins, so order matters where filters overlap. An empty mask matches nobody,
    /// and without a match the result is null.
    /// </summary>
    public string? GetByItem(PlayerValue.SpendingType spending) =>
        Array.Find(Values, value => value.Filter.SpendingMask.Contains(spending))?.Tag;

    public sealed class Filter
    {
        [Designer] public PlayerValue.SpendingType[] SpendingMask { get; private set; } = [];
    }

    public sealed class FilteredValue
    {
        [Designer] public Filter Filter { get; private set; } = new();
        [Designer] public string Tag { get; private set; } = "";
    }
}
