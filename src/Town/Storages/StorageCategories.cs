/*
 * Sorts items into a tab by tag filters. The matching ids are gathered from the item database at
 * the first reading of FilteredItems and kept, so filters changed later have no effect on them.
 */
namespace Tervik.Town.Storages;

/// <summary>A tab of the storage window.</summary>
public sealed class StorageCategories
{
    HashSet<int>? filteredItems;

    [Designer] public StringLocale Name { get; private set; } = new();
    [Designer] public Sprite? Icon { get; private set; }
    [Designer] public ValueByTag.Filter[] Filters { get; private set; } = [new()];

    /// <summary>The ids of the items that belong here.</summary>
    public HashSet<int> FilteredItems => filteredItems ??= [.. ItemDatabase.Instance.Where(IsContained).Select(item => item.ID)];

    /// <summary>
    /// UIStorage calls this for its categories in Initialize.
    /// </summary>
    public void Init()
    {
        foreach (var filter in Filters)
            filter.ValidateTagMask();
    }

    /// <summary>
    /// One matching filter is enough; with no filters the tab stays empty.
    /// </summary>
    public bool IsContained(ItemData item) => Array.Exists(Filters, filter => filter.CheckFilter(item));
}
