namespace Tervik.SDK.Items;

/// <summary>A designer's table of numbers for groups of items.</summary>
public sealed class CountByTag
{
    [Designer] public FilteredValue[] Values { get; set; } = [];

    public int GetByItem(ItemData? item, int def) => ValueByTag.GetByItem(Values, item)?.Value ?? def;

    public void RefreshFilters() => ValueByTag.RefreshFilters(Values);

    public sealed class FilteredValue : ValueByTag.FilteredValueBase
    {
        [Designer] public int Value { get; set; }
    }
}
