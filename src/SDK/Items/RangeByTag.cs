namespace Tervik.SDK.Items;

/// <summary>A designer's table of ranges for groups of items.</summary>
public sealed class RangeByTag
{
    [Designer] public FilteredValue[] Values { get; set; } = [];

    public IntPair GetByItem(ItemData? item, IntPair def) => ValueByTag.GetByItem(Values, item)?.Value ?? def;

    public void RefreshFilters() => ValueByTag.RefreshFilters(Values);

    public sealed class FilteredValue : ValueByTag.FilteredValueBase
    {
        [Designer] public IntPair Value { get; set; } = new();
    }
}
