/*
 * Turns the town into JSON and builds it again from that. Serialize writes the entities, the
 * stored definitions and the bookkeeping of ids; Deserialize reads the ids first, since the
 * entities made after that depend on them. It only adds to the lists of ids, so BeforeDeserialize
 * has to empty the town before it. What needs an unknown definition is kept aside and written
 * again with the next save.
 */
namespace Tervik.SDK.Entities;

partial class PlayerEntities
{
    const int FormatVersion = 3;

    /// <summary>How much a guest sees of a town. No map has so many cells.</summary>
    const int MostShown = 5000;

    /// <summary>Saved entities, and ids of definitions in storage, that this version of the game doesn't know. Another may, so they are saved again.</summary>
    readonly List<JsonObject> unknownEntities = [];
    readonly List<int> unknownInStorage = [];

    public override JsonObject? Serialize()
    {
        // Temporary entities aren't saved, so the numbers of the player's own ones are free after
        // loading. They go into a list apart, since in this running town they are still taken.
        var extraFree = new List<ushort>();
        foreach (var entity in entities)
            if (entity is { IsTemporary: true, IsDefault: false })
                extraFree.Add(entity.IDLocal);
            else
                entity.BeforeSerialize();
        // The entries are evaluated from top to bottom. SerializeEntities can add to removed, so
        // "list" has to come before "rem".
        return new()
        {
            ["max"] = maxId,
            ["list"] = SerializeEntities(),
            ["stlist"] = _ISerializeableHelpers.ToJsonArray([.. entitiesInStorage.Select(data => data.ID), .. unknownInStorage]),
            ["rem"] = _ISerializeableHelpers.ToJsonArray(removed),
            ["fid"] = _ISerializeableHelpers.ToJsonArray([.. freeIDs, .. extraFree]),
            ["v"] = FormatVersion,
        };
    }

    public override void BeforeDeserialize(JsonObject? data)
    {
        StopQueues();
        // Backwards, so that an entity which leaves the list doesn't shift those still to come.
        // RemoveEntity does nothing while clearing, so the lists are emptied by hand below.
        for (var i = entities.Count - 1; i >= 0; i--)
            entities[i].Destroy(isClearing: true, removeViewObject: true);
        entities.Clear();
        removed.Clear();
        freeIDs.Clear();
        id2entity.Clear();
        foreach (var list in existingCached)
            list?.Clear();
    }

    public override void Deserialize(JsonObject? data)
    {
        var version = data.Get("v", 1);
        maxId = data.Get("max", START_ID);
        ReadNumbers(data, "fid", freeIDs, version);
        ReadNumbers(data, "rem", removed, version);
        // Needs removed to be filled, and has to run before ReadList, which accepts an empty list
        // only if no entity stands here yet.
        CreateDefaults(isSaved: data != null);
        RestoreStorage(data.GetWhole<JsonArray>("stlist"));
        unknownEntities.Clear();
        if (data != null)
            RestoreEntities(ReadList(data), version);
        ForceUpdate();
    }

    /// <summary>The next free number above all that are in use.</summary>
    public void RecalculateMaxID() =>
        maxId = (ushort)(entities.Select(entity => (int)entity.IDLocal).Append(START_ID - 1).Max() + 1);

    /// <summary>
    /// Has a side effect: a temporary entity of the designers is entered in removed, or else
    /// CreateDefaults would make it again at the next load.
    /// </summary>
    JsonArray SerializeEntities()
    {
        var list = new JsonArray();
        foreach (var entity in entities)
            if (!entity.IsTemporary)
            {
                if (entity.Serialize() is { } saved)
                    list.Add((JsonNode)saved);
            }
            else if (entity.IsDefault)
                removed.AddOnce(entity.ID);
        // A JsonNode can have only one parent, and these may still belong to the array they were
        // read from, so copies are added.
        foreach (var unknown in unknownEntities)
            list.Add(unknown.DeepClone());
        return list;
    }

    /// <summary>Only a town in which designers placed nothing can be empty.</summary>
    JsonArray ReadList(JsonObject data) =>
        data.Get<JsonArray>("list") is { } list && (list.Count + entities.Count == 0 || list.Any(entity => entity is JsonObject thing && thing.ContainsKey("eId")))
            ? list
            : throw new InvalidDataException("The list of what stands in the town can't be read.");

    static void ReadNumbers(JsonObject? data, string key, List<ushort> numbers, int version)
    {
        foreach (var number in _ISerializeableHelpers.FromJsonArray<ushort>(data.GetWhole<JsonArray>(key)))
            if (version > FormatVersion || !numbers.Contains(number))
                numbers.Add(number);
    }

    void CreateDefaults(bool isSaved)
    {
        foreach (var record in Defaults)
        {
            if (removed.Contains(record.ID))
                continue;
            // In a town saved before OnlyFromVersion the entity counts as removed, while a new
            // town gets it. Its children are left out too, provided that they come after it in
            // Defaults.
            if (record.OnlyFromVersion.IsDefined && isSaved && Player.VersionLoaded < record.OnlyFromVersion)
                removed.Add(record.ID);
            else if (record.Parent == 0 || removed.Contains(record.Parent))
                CreateDefault(record);
        }
    }

    void CreateDefault(EntityDefaultCache record)
    {
        var isLegacy = record.UseLegacyPosition && Player.VersionLoaded <= record.LegacyPositionVersion;
        EntityBase.Create(record.Entity, isLegacy ? record.LegacyPosition : record.Position, record.ID, this)?.Defaults = record;
    }

    void RestoreStorage(JsonArray? saved)
    {
        entitiesInStorage.Clear();
        unknownInStorage.Clear();
        // An id that the database has goes into storage, another from 0 up is kept for the next
        // save, and an entry that can't be cast becomes -1, so it isn't kept as unknown.
        foreach (var id in (saved ?? []).Select(id => ExSystemObject.Cast(id, -1)))
            if (EntityDatabase.Instance[id] is { } data)
                entitiesInStorage.Add(data);
            else if (id >= 0)
                unknownInStorage.Add(id);
    }

    void RestoreEntities(JsonArray saved, int version)
    {
        var list = _ISerializeableHelpers.Records(saved).Take(Player.IsCurrent() ? int.MaxValue : MostShown).ToArray();
        if (version < FormatVersion)
            Array.ForEach(list, FreeIdInUse);
        var ids = new HashSet<ushort>();
        var doubles = new List<JsonObject>();
        // The first record with an id keeps it. Of two own entities with the id 24, the second
        // waits in doubles until the others have theirs, then gets a new one.
        foreach (var entity in list)
            if (ids.Add(entity.Get<ushort>("eId")) && !IsMistaken(entity))
                Restore(entity);
            else
                doubles.Add(entity);
        // By now it is clear which ids are free.
        doubles.ForEach(RestoreDouble);
        // Only now can an entity find all the others. The index allows AfterDeserialize to add
        // entities, which would break a foreach.
        for (var i = 0; i < entities.Count; i++)
            if (entities[i].JSONData is { } data)
                entities[i].AfterDeserialize(data);
    }

    /// <summary>Whether something of the player's own has a number of what designers placed.</summary>
    bool IsMistaken(JsonObject saved) => saved.ContainsKey("sId") && EntityID.GetDefault(saved.Get<ushort>("eId"));

    /// <summary>What designers placed stands there only once.</summary>
    void RestoreDouble(JsonObject saved)
    {
        var isDefault = !saved.ContainsKey("sId");
        Log.Warning($"Two saved entities had the id {saved["eId"]}, so one of them {(isDefault ? "was left out" : "got a new one")}.");
        if (isDefault)
            return;
        // With 0, AddEntity asks GetNextID for a free one.
        saved["eId"] = 0;
        Restore(saved);
    }

    void Restore(JsonObject saved)
    {
        if (EntityBase.Create(saved, this).IsAlive())
            return;
        Log.Warning($"The saved entity {saved["eId"]} of the definition {saved["sId"]} needs something unknown. It is kept until the game knows it.");
        unknownEntities.Add(saved);
    }

    /// <summary>Early versions counted some entities among the free numbers too.</summary>
    void FreeIdInUse(JsonObject saved)
    {
        var id = saved.Get<ushort>("eId");
        if (EntityID.GetDefault(id) || !freeIDs.Remove(EntityID.GetID(id)))
            return;
        var data = EntityDatabase.Instance[saved.Get("sId", -1)] ?? GetEntityByID(id)?.EntityData;
        Log.Error($"Fixing existing ID found in FreeIDs: {EntityID.GetID(id)} for entity {data?.Name ?? "null"}");
    }
}
