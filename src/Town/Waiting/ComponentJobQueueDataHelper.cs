namespace Tervik.Town.Waiting;

/// <summary>Finds the next building to look after, so that the player can go from one to the other.</summary>
public static class ComponentJobQueueDataHelper
{
    public static EntityBase? GetNext(IEnumerable<EntityBase> list, bool mustHaveJob) =>
        list.FirstOrDefault(entity => entity.GetData<ComponentJobQueueData>() is { } jobs && jobs.GotJob() == mustHaveJob);

    public static EntityBase? GetNextByKind(EntityBase entity, bool mustHaveJob) =>
        GetNext(Others(entity, other => other.EntityData == entity.EntityData), mustHaveJob);

    public static EntityBase? GetNextByCategory(EntityBase entity, bool mustHaveJob) =>
        GetNext(Others(entity, other => IsOfCategory(other, entity)), mustHaveJob);

    /// <summary>Prefers one that makes the same, stays in the yard of an animal, and goes through the others by the numbers of their products.</summary>
    public static EntityBase? GetNextByCategory(EntityBase entity, bool mustHaveJob, int productId)
    {
        // A plain timer, such as that of a building site, has none.
        if (productId < 0)
            return GetNext(Others(entity, other => other.EntityDataActual == entity.EntityDataActual), mustHaveJob);
        if (Item.Get(productId) is not { } product)
            return null;
        var byProduct = new SortedDictionary<int, EntityBase>();
        foreach (var other in Others(entity, other => IsOfCategory(other, entity) && MakesAlike(other, product) && other.Parent == entity.Parent))
        {
            var jobs = other.GetData<ComponentJobQueueData>()!;
            if (jobs.GotJob() != mustHaveJob)
                continue;
            var made = jobs.GetCurrentJob()?.ID ?? -1;
            if (made == productId)
                return other;
            byProduct.TryAdd(made, other);
        }
        return byProduct.FirstOrDefault(one => one.Key > productId).Value ?? byProduct.Values.FirstOrDefault();
    }

    static IEnumerable<EntityBase> Others(EntityBase entity, Predicate<EntityBase> condition) =>
        entity.Player.Entities()!.GetEntities(condition).Where(other => other != entity);

    static bool IsOfCategory(EntityBase entity, EntityBase other) => entity.EntityData.Category == other.EntityData.Category;

    static bool MakesAlike(EntityBase entity, ItemData product) =>
        entity.GetData<ComponentJobQueueData>()?.RecipeList.Exists(recipe => AreAlike(recipe.Item.Data?.TagMask ?? 0, product.TagMask)) ?? false;

    static bool AreAlike(int tags, int others) => others == 0 ? tags == 0 : (tags & others) != 0;
}
