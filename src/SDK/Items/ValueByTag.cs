namespace Tervik.SDK.Items;

/// <summary>Finds the row of a designer's table that fits an item.</summary>
public static class ValueByTag
{
    public static T? GetByItem<T>(IList<T> list, ItemData? item) where T : FilteredValueBase =>
        item == null ? null : list.FirstOrDefault(row => row.Filter.CheckFilter(item));

    public static void RefreshFilters<T>(IList<T> list) where T : FilteredValueBase
    {
        foreach (var row in list)
            row.Filter.ValidateTagMask();
    }

    public abstract class FilteredValueBase
    {
        [Designer] public Filter Filter { get; set; } = new();
    }

    /// <summary>Chooses items by their category and tags.</summary>
    public sealed class Filter : IChecked
    {
        [Designer] string[] categories = [];
        [Designer] string[] tags = [];
        [Designer] string[] withoutTags = [];
        int[]? categoryFilter;
        int? tagInclude, tagExclude;

        /// <summary>The hashes of the categories' names; none for any category.</summary>
        public int[] CategoryFilter
        {
            get => categoryFilter ??= Array.ConvertAll(categories, Database.GetCategoryHash);
            set => categoryFilter = value;
        }

        /// <summary>An item needs one of these tags.</summary>
        public int TagInclude
        {
            get => tagInclude ??= tags.Length == 0 ? int.MaxValue : ItemDatabase.Instance.GetTagMask(tags);
            set => tagInclude = value;
        }

        /// <summary>An item may have none of these tags.</summary>
        public int TagExclude
        {
            get => tagExclude ??= withoutTags.Length == 0 ? 0 : ItemDatabase.Instance.GetTagMask(withoutTags);
            set => tagExclude = value;
        }

        /// <summary>Whether items without any tag pass.</summary>
        [Designer] public bool IncludeUntagged { get; set; }

        public bool CheckFilter(ItemData item)
        {
            if (CategoryFilter.Length > 0 && !CategoryFilter.Contains(item.Category))
                return false;
            if (item.TagMask == 0 && IncludeUntagged)
                return true;
            return (item.TagMask & TagInclude) > 0 && (item.TagMask & TagExclude) == 0;
        }

        IEnumerable<string> IChecked.FindMistakes() => ItemDatabase.Instance.FindMistakes(tags.Concat(withoutTags));

        public void ValidateTagMask()
        {
            TagInclude = ItemDatabase.Instance.ValidateTagMask(TagInclude);
            TagExclude = ItemDatabase.Instance.ValidateTagMask(TagExclude);
        }
    }
}
