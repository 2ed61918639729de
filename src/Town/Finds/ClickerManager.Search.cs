/*
 * Looks up groups, the areas that spawn them and their members on the map, by index, kind or item.
 * The lookups read groups and temps, which the manager holds, and Areas, which is empty until
 * OnWake fills it. An item leads to group indexes through GetProducer, and each index to its scene
 * objects. What is unknown gives null, 0 or an empty list.
 */
namespace Tervik.Town.Finds;

partial class ClickerManager
{
    /// <summary>Every place of the scene on which things spawn.</summary>
    public List<ClickerArea> Areas { get; private set; } = [];

    public ClickerArea? this[int index] => Areas.Find(area => area.Index == index);

    public EntityGroup? FindGroup(EntityData? data) => data == null ? null : groups.Find(group => group.Clickers.Contains(data));

    /// <summary>
    /// The object groups in temps are searched first. A group of another type than T gives null,
    /// just like an unknown index.
    /// </summary>
    public T? FindGroup<T>(int index) where T : ClickerGroup =>
        (temps.Find(group => group.Index == index) ?? (ClickerGroup?)groups.Find(group => group.Index == index)) as T;

    /// <summary>The areas on which a group spawns.</summary>
    public List<ClickerArea> GetSpawner(int index) => Areas.FindAll(area => area.Groups.Exists(group => group.GroupIndex == index));

    public int GetMaxCount(EntityData? data) => FindGroup(data)?.MaxCount ?? 0;

    public List<EntityClicker> GetGroupEntities(EntityData? data) => GetGroupEntities(FindGroup(data));

    public List<EntityClicker> GetGroupEntities(EntityGroup? group) =>
        [.. (group?.Clickers ?? []).SelectMany(PlayerEntities.Current.GetEntities<EntityClicker>)];

    /// <summary>
    /// Objects placed by hand have no group, so without the null check a null group would match
    /// them.
    /// </summary>
    public List<ClickerObject> GetGroupEntities(PrefabGroup? group) => ClickerObject.Existing.FindAll(thing => group != null && thing.Group == group);

    /// <param name="readyOnly">Leaves out entities, which the player finds by himself.</param>
    public List<SceneObject> GetGroupEntities(int index, bool readyOnly)
    {
        // Entities that have no view are left out, since OfType drops nulls.
        if (groups.Find(group => group.Index == index) is { } entities)
            return readyOnly ? [] : [.. GetGroupEntities(entities).Select(entity => entity.ViewGameObject).OfType<SceneObject>()];
        return GetGroupEntities(FindGroup<PrefabGroup>(index)).ConvertAll(thing => thing.SceneObject);
    }

    public List<SceneObject> GetGroupEntities(IEnumerable<int> indexes, bool readyOnly) => [.. indexes.SelectMany(index => GetGroupEntities(index, readyOnly))];

    public List<SceneObject> GetGroupEntities(ItemData item, bool readyOnly) => GetGroupEntities(GetProducer(item.ID), readyOnly);

    /// <summary>The groups from which an item comes.</summary>
    public int[] GetProducer(int itemId) =>
        [.. temps.Concat<ClickerGroup>(groups).Where(group => Array.Exists(group.Gives, item => item.ID == itemId)).Select(group => group.Index)];
}
