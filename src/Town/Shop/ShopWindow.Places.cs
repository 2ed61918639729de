namespace Tervik.Town.Shop;

// Where things are in the shop, for those who lead the player there.
partial class ShopWindow
{
    /// <param name="Item">Null for the place of a whole category.</param>
    public sealed record ShopItemPath(byte CategoryIndex, ShopCategory Category, byte SubcategoryIndex, ShopSubCategory Subcategory, EntityData? Item);

    public PooledScrollPanel Items => items;

    /// <summary>Whether the card is in the part of the list that can be seen.</summary>
    public bool IsInSight(EntityData entity) => allItems.Exists(card => (card as ShopItem)?.entity == entity);

    public ShopItemPath? GetItemPath(EntityData entity) => FindLast(page => page.entetys.Contains(entity.ID), entity);

    /// <summary>The page that begins with something of a category.</summary>
    public ShopItemPath? GetItemPath(int category) =>
        FindLast(page => page.entetys.Length > 0 && EntityDatabase.Instance[page.entetys[0]]?.Category == category, null);

    public bool IsCategorySelected(ShopItemPath path) => path.Category == currentCat;

    public bool IsSubcatSelected(ShopItemPath path) => path.Subcategory == currentSubCat;

    /// <summary>The button of the path's tab.</summary>
    public Button? GetCategoryObject(ShopItemPath path)
    {
        if (path.CategoryIndex < tabs.Count)
            return tabs.GetItem(path.CategoryIndex, false)!.GetInChildren<Button>(withInactive: true);
        Log.Error("GetCategoryObject returned null value!");
        return null;
    }

    /// <summary>The button that turns to the path's page, when its tab is open.</summary>
    public Button? GetSubcategoryObject(ShopItemPath path) =>
        IsCategorySelected(path) && !IsSubcatSelected(path) ? subCategories?.Next : null;

    /// <summary>The card of the path's item, scrolled into sight, when its page is open.</summary>
    public ShopItem? GetItemObject(ShopItemPath path) =>
        IsSubcatSelected(path) ? (ShopItem?)items.Find<ShopItem.Info>(card => card.Data == path.Item, _forced: true) : null;

    ShopItemPath? FindLast(Predicate<ShopSubCategory> match, EntityData? item)
    {
        for (var i = Categories.Length - 1; i >= 0; i--)
        {
            var pages = Categories[i].SubCategories;
            var page = Array.FindLastIndex(pages, match);
            if (page >= 0)
                return new((byte)i, Categories[i], (byte)page, pages[page], item);
        }
        return null;
    }
}
