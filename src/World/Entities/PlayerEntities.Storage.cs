/*
 * Keeps what the player has put away as definitions only, so an entity's id and state are lost
 * when it goes in. A definition stands in the list once for each stored piece.
 */
namespace Tervik.SDK.Entities;

partial class PlayerEntities
{
    readonly List<EntityData> entitiesInStorage = [];

    public int StorageCount() => entitiesInStorage.Count;

    /// <summary>
    /// The list itself, while the overloads with a condition or an id give copies.
    /// </summary>
    public List<EntityData> GetEntitiesInStorage() => entitiesInStorage;

    public List<EntityData> GetEntitiesInStorage(Predicate<EntityData> predicate) => entitiesInStorage.FindAll(predicate);

    public List<EntityData> GetEntitiesInStorage(int id) => entitiesInStorage.FindAll(data => data.ID == id);

    /// <summary>Takes an entity off the map into storage, but only when forced.</summary>
    public bool AddEntityInStorage(EntityBase entity, bool forced)
    {
        if (!forced)
            return false;
        entity.Destroy(isClearing: false, removeViewObject: true);
        return AddEntityInStorage(entity.EntityData, forced);
    }

    public bool AddEntityInStorage(EntityData data, bool forced)
    {
        if (forced)
            entitiesInStorage.Add(data);
        return forced;
    }

    public void RemoveEntityFromStorage(EntityBase entity) => RemoveEntityFromStorage(entity.EntityData);

    /// <summary>
    /// Takes out one piece, and does nothing if none is stored.
    /// </summary>
    public void RemoveEntityFromStorage(EntityData data) => entitiesInStorage.Remove(data);
}
