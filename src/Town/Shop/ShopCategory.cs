namespace Tervik.Town.Shop;

/// <summary>A tab of the build shop.</summary>
public sealed class ShopCategory
{
    int[]? hashes;

    [Designer] public Sprite? icon { get; set; }

    /// <summary>The tag of the title while the tab is shown.</summary>
    [Designer] public StringLocale name { get; set; } = new();

    /// <summary>The categories of entities that are sold here.</summary>
    [Designer] string[] sells = [];

    /// <summary>Their numbers.</summary>
    public int[] Category => hashes ??= Array.ConvertAll(sells, Database.GetCategoryHash);

    [Designer] public ShopSubCategory[] SubCategories { get; set; } = [];

    public bool Contains(EntityData data) => Category.Contains(data.Category);
}

/// <summary>A page of a tab.</summary>
public sealed class ShopSubCategory
{
    [Designer] public string name { get; set; } = "";
    [Designer] public Sprite? icon { get; set; }

    /// <summary>The ids of what is sold.</summary>
    [Designer] public int[] entetys { get; set; } = [];
}
