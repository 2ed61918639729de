/*
 * Turns the inventory into JSON and back, with a section for every storage and a list of the ids
 * already shown. Loading first parks the sections in their storages, then pools the saved stacks
 * and deals them out through GetStorage, so an item lands where it belongs today, not where it was
 * saved. ClearStorages also drops parked sections, so it has to run before they are parked.
 */
namespace Tervik.SDK.Items;

partial class PlayerItems
{
    /// <summary>The inventory is saved during visits too.</summary>
    public override bool CanSave() => true;

    public override JsonObject Serialize()
    {
        var shown = new JsonArray();
        for (var id = shownItems.Length - 1; id >= 0; id--)
            if (shownItems[id])
                shown.Add(JSONHelper.NodeOf(id));
        return new() { ["st"] = new JsonArray([.. Storages.Select(Serialize)]), ["s"] = shown };
    }

    public override void BeforeDeserialize(JsonObject? data)
    {
        ClearStorages();
        Array.Clear(shownItems);
    }

    public override void Deserialize(JsonObject? data)
    {
        ClearStorages();
        var saved = data.GetWhole<JsonArray>("st", isOptional: false);
        // Every storage was saved, even an empty one.
        if (data?.ContainsKey("st") == true && !(saved ?? []).Any(storage => storage is JsonObject))
            throw new InvalidDataException("The storages can't be read.");
        // One alone may hold all the money.
        if (saved?.All(storage => storage is JsonObject) == false)
            JSONHelper.ReportUnreadable("st");
        var names = new HashSet<string?>();
        var (orphans, orphanLevel) = (new List<Item>(), 0);
        // Runs backwards, so that of two sections with the same name the earlier one is parked
        // last and wins.
        foreach (var section in _ISerializeableHelpers.Records(saved).Reverse())
        {
            var name = section.Get<string>("n");
            names.Add(name);
            if (Array.Find(Storages, storage => storage.StorageName == name) is { } storage)
            {
                storage.BeforeDeserialize(section);
                continue;
            }
            Log.Error($"Storage with tag {name} not found");
            orphanLevel = Math.Max(orphanLevel, ReadLevel(section));
            orphans.AddRange(ReadItems(section));
        }
        // Levels come before the stacks: FillStorages sets jsonData to null, and adding to an
        // existing stack may cut it down by the room at the current level.
        foreach (var storage in Storages)
            storage.StorageLevel = ReadLevel(storage.jsonData);
        // Past the check above, null means that the save has no "st", so the defaults go in.
        FillStorages(saved == null ? itemsDefault : [.. Storages.SelectMany(storage => ReadItems(storage.jsonData))]);
        // Unlike FillStorages, this raises the change events and marks the items as shown.
        if (orphans.Count > 0)
            AddItems(orphans, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        // A storage the save does not name takes the highest level among the orphaned sections: of
        // 2 and 5 it gets 5, and without orphans 0.
        foreach (var storage in Storages)
            if (!names.Contains(storage.StorageName))
                storage.StorageLevel = orphanLevel;
        ReadShownItems(data.Get<JsonArray>("s"));
        OnDeserialized?.Invoke();
    }

    /// <summary>Puts every stack into the storage where it belongs now.</summary>
    public void RedistributeItems()
    {
        // ToList copies the stacks out before Clear empties the very lists they come from.
        var items = Storages.SelectMany(storage => storage.GetItems()).ToList();
        ClearStorages();
        FillStorages(items);
    }

    /// <summary>
    /// True means broken. At least one storage is needed because GetStorage falls back on
    /// Storages[0].
    /// </summary>
    public override bool LaunchPadTest()
    {
        var isBroken = false;
        foreach (var item in itemsDefault)
            if (item?.Data == null)
            {
                Log.Error("Items. 1. Default items contains null");
                isBroken = true;
            }
        if (Storages.Length == 0)
        {
            Log.Error("Items. 2. No storages found");
            return true;
        }
        if (!isBroken)
            Log.Info("Items is Ok.");
        return isBroken;
    }

    /// <summary>
    /// Leaves out stacks of 0, which GetItemForced makes for items merely asked about.
    /// </summary>
    static JsonObject Serialize(Storage storage) => new()
    {
        ["i"] = new JsonArray([.. storage.Items.Where(item => item.Count > 0).Select(item => item.Serialize())]),
        ["lv"] = storage.Size.Serialize(),
        ["n"] = storage.StorageName,
    };

    static int ReadLevel(JsonObject? section) => section.GetWhole<JsonObject>("lv").Get("l", 0);

    /// <summary>Nobody owes goods.</summary>
    static IEnumerable<Item> ReadItems(JsonObject? section) =>
        _ISerializeableHelpers.Records(section.GetWhole<JsonArray>("i", isOptional: false)).Select(item => new Item(item)).Where(item => item.Count > 0);

    void ClearStorages()
    {
        foreach (var storage in Storages)
            storage.Clear();
    }

    /// <summary>Adds without limits and without telling anybody. What is no item any more is dropped.</summary>
    void FillStorages(List<Item> items)
    {
        foreach (var item in items)
            if (item.Data != null)
                GetStorage(item.id).Add(item, ProcessMethod.NoCheck);
        foreach (var storage in Storages)
            storage.jsonData = null;
    }

    void ReadShownItems(JsonArray? saved)
    {
        // Without saved ids, whatever was just filled in counts as shown, so its next gain is not
        // reported as a first.
        IEnumerable<int> ids = saved is { Count: > 0 }
            ? saved.Select(id => ExSystemObject.Cast(id, 0))
            : [Item.ExperienceID, Item.GemID, Item.CoinID, .. Storages.SelectMany(storage => storage.Items).Select(item => item.id)];
        foreach (var id in ids)
            if (shownItems.IsInRange(id))
                shownItems[id] = true;
    }
}
