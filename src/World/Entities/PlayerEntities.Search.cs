/*
 * Finds entities by id, definition, type, condition, category or name. Lookups by id and by
 * definition use id2entity and existingCached, which AddEntity and RemoveEntity keep in step with
 * entities; the others go through the whole list in the order in which entities were added.
 */
namespace Tervik.SDK.Entities;

partial class PlayerEntities
{
    /// <summary>
    /// One list for every town, handed out for a definition with no entities, so nothing may be
    /// added to it.
    /// </summary>
    static readonly List<EntityBase> emptyList = [];

    public EntityBase? GetEntityByID(ushort id) => id2entity.GetValueOrDefault(id);

    /// <summary>
    /// The list itself, not a copy: whoever destroys entities while going through it has to copy it
    /// first.
    /// </summary>
    public List<EntityBase> GetEntities() => entities;

    /// <summary>
    /// Also the list itself, which changes as entities come and go.
    /// </summary>
    public IReadOnlyList<EntityBase> GetEntities(EntityData? data) => data == null ? emptyList : existingCached[data.ID] ?? emptyList;

    public EntityBase? GetEntity(EntityData? data) => GetEntities(data) is [var first, ..] ? first : null;

    public List<T> GetEntities<T>(EntityData? data) where T : class => [.. GetEntities(data).OfType<T>()];

    /// <summary>
    /// Derived types and implementations of an interface count too.
    /// </summary>
    public List<EntityBase> GetEntities(Type type) => entities.FindAll(type.IsInstanceOfType);

    public List<T> GetEntities<T>() where T : class => [.. entities.OfType<T>()];

    public List<EntityBase> GetEntities(Predicate<EntityBase> predicate) => entities.FindAll(predicate);

    public EntityBase? GetEntity(Predicate<EntityBase> predicate) => entities.Find(predicate);

    public List<T> GetEntities<T>(Predicate<T> predicate) where T : class => [.. entities.OfType<T>().Where(entity => predicate(entity))];

    public T? GetEntity<T>(Predicate<T> predicate) where T : class => entities.OfType<T>().FirstOrDefault(entity => predicate(entity));

    public T? GetEntity<T>() where T : class => entities.OfType<T>().FirstOrDefault();

    public List<EntityBase> GetEntities(int category) => GetEntities<EntityBase>(category);

    public EntityBase? GetEntity(int category) => GetEntity<EntityBase>(category);

    public List<T> GetEntities<T>(int category) where T : EntityBase => GetEntities<T>(entity => entity.EntityData.Category == category);

    public T? GetEntity<T>(int category) where T : EntityBase => GetEntity<T>(entity => entity.EntityData.Category == category);

    public EntityBase? GetEntity(string name) => entities.Find(entity => entity.EntityData.Name == name);

    /// <summary>Which one it is among those of its definition, by their ids, beginning with 1.</summary>
    public int GetEntityNo(EntityBase entity) => GetEntities(entity.EntityData).Count(other => other.ID <= entity.ID);
}
