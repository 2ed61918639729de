/*
 * Wraps lookups as extension methods, in two groups. Those for recipes take the item and its maker
 * in either order and end in ComponentJobQueueData, giving null when a link on the way is null.
 * The others pass the question on to ComponentJobQueue.Instance.
 */
namespace Tervik.SDK.Entities;

/// <summary>Finds recipes and producers from whatever a caller has at hand.</summary>
public static class ExComponentJobQueue
{
    /// <summary>
    /// Calls the method of the class, which C# prefers to an extension of the same name, so this
    /// doesn't call itself.
    /// </summary>
    public static ItemCraftData? GetRecipe(this ComponentJobQueueData? data, ItemData? item) => data?.GetRecipe(item);

    public static ItemCraftData? GetRecipe(this ItemData? item, ComponentJobQueueData? data) => data?.GetRecipe(item);

    public static ItemCraftData? GetRecipe(this EntityData? entityData, ItemData? item) => entityData?.GetData<ComponentJobQueueData>()?.GetRecipe(item);

    public static ItemCraftData? GetRecipe(this ItemData? item, EntityData? entityData) => entityData.GetRecipe(item);

    public static ItemCraftData? GetRecipe(this EntityBase? entity, ItemData? item) => entity?.GetData<ComponentJobQueueData>()?.GetRecipe(item);

    public static ItemCraftData? GetRecipe(this ItemData? item, EntityBase? entity) => entity.GetRecipe(item);

    /// <summary>
    /// db only lends the call its form: it isn't read, and the answer comes from the shared
    /// instance whichever database is given.
    /// </summary>
    public static EntityData? GetProducer(this EntityDatabase db, int itemId) => ComponentJobQueue.Instance.GetProducer(itemId);

    public static List<EntityData>? GetProducers(this EntityDatabase db, int itemId) => ComponentJobQueue.Instance.GetProducers(itemId);

    public static List<ItemData>? GetProduced(this EntityDatabase db, int entityId) => ComponentJobQueue.Instance.GetProduced(entityId);

    public static List<EntityData> GetUsers(this EntityDatabase db, int itemID) => ComponentJobQueue.Instance.GetUsers(itemID);

    /// <summary>Whether the own player can have an item made.</summary>
    public static ProduceableResult IsProduceable(this PlayerEntities entities, ItemData? item) => ComponentJobQueue.Instance.IsProduceable(item);
}
