namespace Tervik.SDK.Entities;

/// <summary>What a new level of the player brings.</summary>
public sealed class NewsReport
{
    static NewsReport? currentReport;

    static NewsReport() => Statics.OnReset(() => currentReport = null);

    /// <summary>The last report, or an empty one.</summary>
    public static NewsReport CurrentReport => currentReport ?? new();

    /// <summary>What can be bought now for the first time.</summary>
    public List<EntityData> NewEntities { get; } = [];

    /// <summary>What can be made now, perhaps in several places.</summary>
    public List<ItemData> NewReceipes { get; } = [];

    /// <summary>What is sold in another way now.</summary>
    public List<EntityCapacity> IncreasedCapacity { get; } = [];

    /// <summary>What stands locked in the town and can be opened now.</summary>
    public List<EntityBase> Unlocked { get; } = [];

    public static NewsReport CreateReport(int level)
    {
        var report = currentReport = new();
        foreach (var data in EntityDatabase.Instance)
            report.Add(data, level);
        report.Unlocked.AddRange(PlayerEntities.Current.GetEntities().Where(entity => entity is IUnlockable locked && locked.GetUnlockLevel() == level));
        return report;
    }

    public static bool IsNewEntity(EntityData data) =>
        CurrentReport.NewEntities.Contains(data) || CurrentReport.IncreasedCapacity.Exists(capacity => capacity.Entity == data);

    /// <summary>The player has seen what is new in a category.</summary>
    public void RemoveFromNews(int categoryHash)
    {
        NewEntities.RemoveAll(data => data.Category == categoryHash);
        IncreasedCapacity.RemoveAll(capacity => capacity.Entity.Category == categoryHash);
    }

    void Add(EntityData data, int level)
    {
        if (data.GetData<ComponentShopData>() is not { } shop || PackAt(shop, level) is not { } now)
            return;
        var before = PackAt(shop, level - 1);
        if (before == null)
            NewEntities.Add(data);
        else if (before != now)
            IncreasedCapacity.Add(new(data, now.maxSelfCount - before.maxSelfCount));
        foreach (var recipe in data.GetData<ComponentJobQueueData>()?.RecipeList ?? [])
            if (recipe.Item.Data is { } product && Math.Max(recipe.Level, product.Level) == level)
                NewReceipes.Add(product);
    }

    static EntityBuildData? PackAt(ComponentShopData shop, int level) => shop.GetPackLast(level, int.MaxValue, 0);
}
