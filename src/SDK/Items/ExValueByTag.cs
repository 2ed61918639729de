namespace Tervik.SDK.Items;

public static class ExValueByTag
{
    /// <summary>Whether any of the filters, or else all of them, let the item through.</summary>
    public static bool CheckFilter(this IList<ValueByTag.Filter> filters, ItemData item, bool any) =>
        any ? filters.Any(filter => filter.CheckFilter(item)) : filters.All(filter => filter.CheckFilter(item));

    public static void ValidateTagMask(this IList<ValueByTag.Filter> filters)
    {
        foreach (var filter in filters)
            filter.ValidateTagMask();
    }
}
