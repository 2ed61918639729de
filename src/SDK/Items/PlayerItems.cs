/*
 * Holds the player's items in storages and finds the storage of an item by its id, through a table
 * that InitCache builds from the storages' filters. Gains and losses first change the storage,
 * which may refuse, and then go to OnItemsUpdate, which tells the listeners. The list methods
 * check the whole list before they touch the first stack. InitCache has to run before items are
 * added, because AddItem turns away ids outside the tables it creates; OnWake sees to that.
 */
namespace Tervik.SDK.Items;

/// <summary>The player's inventory. Every gain and loss of goods, currencies and experience goes through it.</summary>
public sealed partial class PlayerItems : PlayerStored<PlayerItems>
{
    public const string NameShort = "it";
    public const string NameFull = "Items";

    /// <summary>What a new player begins with.</summary>
    [Designer] List<Item> itemsDefault = [];

    // By item id.
    Storage?[] storageBindings = [];
    /// <summary>
    /// True once the player has gained the item, even if it is all spent later. Its length also
    /// sets which ids AddItem takes, and tells InitCache whether it has run.
    /// </summary>
    bool[] shownItems = [];
    double[] requestCount = [];

    IItemRequester[] requesters = [];

    /// <summary>An item goes to the first storage that takes it in, and to the very first if none does.</summary>
    [Designer] public Storage[] Storages { get; private set; } = [new()];

    /// <summary>
    /// This getter and the next three hand out the live stack, made with a count of 0 if missing.
    /// Setting its Count directly would bypass CurrentAmount and the events.
    /// </summary>
    public Item Coins => GetItemForced(Item.CoinID);
    public Item Gems => GetItemForced(Item.GemID);
    public Item Experience => GetItemForced(Item.ExperienceID);
    public Item Goods => GetItemForced(Item.CandyID);

    public Storage GetStorage(int itemId) => storageBindings.Get(itemId) ?? Storages[0];

    /// <summary>
    /// An unknown name gives the first storage, not null, so the caller can't tell the two apart.
    /// </summary>
    public Storage GetStorage(string? tag) => Array.Find(Storages, storage => storage.StorageName == tag) ?? Storages[0];

    /// <summary>
    /// Reading can change the stack: up to player level 8, one that weighs more than 1.4 times its
    /// storage's room is cut to 10. With a room of 50 that happens above 70.
    /// </summary>
    public Item? GetItem(int id) => GetStorage(id).GetItem(id);

    public Item? GetItem(string name) => ItemDatabase.Instance[name] is { } item ? GetItem(item.ID) : null;

    public Item GetItemForced(int id) => GetStorage(id).GetItemForced(id);

    public double ItemCount(int id) => GetItem(id)?.Count ?? 0;

    public double ItemCount(string name) => GetItem(name)?.Count ?? 0;

    /// <summary>
    /// The list is new but the stacks in it are the live ones, from the last storage to the first
    /// and from the newest stack to the oldest.
    /// </summary>
    public List<Item> GetItems(Predicate<Item> predicate)
    {
        var found = new List<Item>();
        for (var i = Storages.Length - 1; i >= 0; i--)
        {
            var items = Storages[i].GetItems();
            for (var j = items.Count - 1; j >= 0; j--)
                if (predicate(items[j]))
                    found.Add(items[j]);
        }
        return found;
    }

    public bool AddItem(int id, double count, SceneObject? source, ProcessMethod method, DisplayType display)
    {
        if (!shownItems.IsInRange(id))
        {
            Log.Error($"Item with ID {id} is out of bounds");
            // An unknown id counts as done, so the caller doesn't take it for a lack of room.
            return true;
        }
        if (!GetStorage(id).Add(id, count, method))
            return false;
        // Has to be read before the next line sets the flag.
        var isFirst = !shownItems[id];
        shownItems[id] = true;
        OnItemsUpdate(id, count, source, display, isFirst);
        return true;
    }

    public bool AddItem(IItem? item, SceneObject? source, ProcessMethod method, DisplayType display) =>
        item != null && AddItem(item.id, item.Count, source, method, display);

    /// <summary>Adds all of the items, or none when a storage is too small for them.</summary>
    public bool AddItems(IReadOnlyList<IItem?>? list, SceneObject? source, ProcessMethod method, DisplayType display)
    {
        if (list == null)
            return true;
        // The check comes before the first gain, since the loop below doesn't look at what AddItem
        // returns.
        if (GetStorageTight(list, method) != null)
            return false;
        for (var i = 0; i < list.Count; i++)
            if (list[i] is { Count: > 0 } item)
                AddItem(item, source, method, display);
        return true;
    }

    public bool RemoveItem(int id, double count, SceneObject? source, DisplayType type)
    {
        // A count of 0 passes even without a stack, and is still reported to the listeners.
        if (!GetStorage(id).Remove(id, count))
            return false;
        OnItemsUpdate(id, -count, source, type, isFirst: false);
        return true;
    }

    public bool RemoveItem(ItemData? item, double count, SceneObject? source, DisplayType type) =>
        item != null && RemoveItem(item.ID, count, source, type);

    /// <summary>
    /// Null is a failure here, while Storage.Remove takes it as a success.
    /// </summary>
    public bool RemoveItem(IItem? item, SceneObject? source, DisplayType type) =>
        item != null && RemoveItem(item.id, item.Count, source, type);

    /// <summary>Removes all of the items, or none when something is missing.</summary>
    public bool RemoveItems(IReadOnlyList<IItem?>? list, SceneObject? source, DisplayType type)
    {
        if (!CanRemoveItems(list))
            return false;
        // For a null list the comparison with null is false, so nothing is removed and the result
        // is true.
        for (var i = 0; i < list?.Count; i++)
            RemoveItem(list[i], source, type);
        return true;
    }

    /// <summary>
    /// With Reject, asking about an item that was never held leaves an empty stack in its storage.
    /// </summary>
    public bool CanAddItem(int id, double count, ProcessMethod method) => GetStorage(id).CanAdd(id, count, method);

    public bool CanAddItems(IReadOnlyList<IItem?>? list, ProcessMethod method) => GetStorageTight(list, method) == null;

    /// <summary>The item's storage, if it is too small.</summary>
    public Storage? GetStorageTight(int id, double count, ProcessMethod method) =>
        CanAddItem(id, count, method) ? null : GetStorage(id);

    /// <summary>The first storage that is too small for its part of the list.</summary>
    public Storage? GetStorageTight(IReadOnlyList<IItem?>? list, ProcessMethod method)
    {
        if (list == null || method == ProcessMethod.NoCheck)
            return null;
        // One sum per storage, in the order of Storages, so that items sharing a storage are
        // weighed together.
        Span<double> needs = stackalloc double[Storages.Length];
        // Reject needs room for the whole counts, Truncate just 1 per entry. With 15 of 20 taken,
        // entries of 3 and 4 are too much for Reject (22) but not for Truncate (17).
        for (var i = 0; i < list.Count; i++)
            if (list[i] is { Data: { Weight: not ItemData.WeightMode.Weightless } } item)
                needs[Array.IndexOf(Storages, GetStorage(item.id))] += method == ProcessMethod.Reject ? Math.Truncate(item.Count) : 1;
        // A storage that gets less than 1 is passed over, so a full one doesn't block a list meant
        // for others.
        for (var i = 0; i < needs.Length; i++)
            if (!Storages[i].Unlimited && needs[i] >= 1 && Storages[i].CurrentAmount + needs[i] > Storages[i].Size.Value)
                return Storages[i];
        return null;
    }

    public bool CanRemoveItem(int id, double count) => ItemCount(id) >= count;

    public bool CanRemoveItem(IItem? item) => item != null && CanRemoveItem(item.id, item.Count);

    /// <summary>Whether the player holds all of the list together, also when it names an item twice.</summary>
    public bool CanRemoveItems(IReadOnlyList<IItem?>? list)
    {
        // With 5 held and entries of 3 and 4 of one item, the second finds 5 - 3 = 2 and fails. A
        // null entry fails too, though NotEnought skips it.
        for (var i = 0; i < list?.Count; i++)
            if (list[i] is not { } item || ItemCount(item.id) - CountBefore(list, i) < item.Count)
                return false;
        return true;
    }

    /// <summary>How many are missing.</summary>
    public double NotEnought(int id, double count) => Math.Max(0, count - ItemCount(id));

    public double NotEnought(Item? item) => item is null ? 0 : NotEnought(item.id, item.Count);

    /// <summary>What is missing of the list; null when nothing is.</summary>
    public List<Item>? NotEnought(IReadOnlyList<IItem?>? list)
    {
        List<Item>? missing = null;
        for (var i = 0; i < list?.Count; i++)
        {
            if (list[i] is not { } item)
                continue;
            // Earlier entries use up the stock first, and the floor of 0 keeps their lack from
            // being counted again. With 2 held and entries of 3 and 4, 1 and then 4 are missing,
            // together 7 - 2 = 5.
            var left = Math.Max(0, ItemCount(item.id) - CountBefore(list, i));
            if (item.Count > left)
                (missing ??= []).Add(new(item.id, item.Count - left));
        }
        return missing;
    }

    public void StorageRequestUpgrade(int itemId) => GetStorage(itemId).RequestUpgrade();

    public void StorageRequestUpgrade(Item item) => StorageRequestUpgrade(item.id);

    /// <summary>
    /// Asks for the first storage that is too small, and does nothing when the list fits.
    /// </summary>
    public void StorageRequestUpgrade(IReadOnlyList<Item> items) => GetStorageTight(items, ProcessMethod.Reject)?.RequestUpgrade();

    /// <summary>Adds to the stack of the same item, or puts a new one into the list, which is made if need be.</summary>
    public static List<Item> AddItemsToListWithoutDuplicates(Item? item, List<Item>? list)
    {
        if (list == null)
            return item is null ? [] : [item];
        if (item is null)
            return list;
        // The sum is thrown away, so this relies on + changing the stack in the list. A new item
        // goes in as a clone, which keeps later additions away from the caller's object.
        if (list.Find(item.IsSameType) is { } same)
            _ = same + item;
        else
            list.Add(item.Clone());
        return list;
    }

    /// <inheritdoc cref="AddItemsToListWithoutDuplicates(Item?, List{Item}?)"/>
    public static List<T> AddItemsToListWithoutDuplicates<T>(IEnumerable<IItem>? items, List<T>? list) where T : IItem, new()
    {
        list ??= [];
        foreach (var item in items ?? [])
        {
            // Matches by id alone. Entries of 3 and 4 with one id become a copy with 3, which then
            // grows to 7.
            var index = list.FindIndex(other => other.id == item.id);
            if (index >= 0)
            {
                list[index].Count += item.Count;
                continue;
            }
            var copy = new T();
            copy.CopyFrom(item);
            list.Add(copy);
        }
        return list;
    }

    /// <summary>
    /// Changes the stacks in the list itself, hence no return value.
    /// </summary>
    public static void MultResources(List<Item>? list, float multiplier) => Item.BoostItems(list, multiplier, clone: false);

    /// <summary>Binds every item to its storage.</summary>
    public void InitCache(bool forced)
    {
        if (!forced && shownItems.Length > 0)
            return;
        var database = ItemDatabase.Instance;
        // One longer than MaxID, so that MaxID is a valid index. A forced call thereby also
        // forgets what was shown.
        shownItems = new bool[database.MaxID + 1];
        storageBindings = new Storage[database.MaxID + 1];
        foreach (var storage in Storages)
        {
            // TryUpgrade pays through the owner, as the price may lie in other storages.
            storage.Owner = this;
            storage.Filters.ValidateTagMask();
            storage.FilteredItems.Clear();
        }
        foreach (var item in database)
        {
            // The order of Storages decides when an item passes the filters of several.
            var storage = Array.Find(Storages, storage => storage.Filters.CheckFilter(item, any: true)) ?? Storages[0];
            storageBindings[item.ID] = storage;
            storage.FilteredItems.Add(item.ID);
        }
    }

    /// <summary>
    /// Stacks stay in their old storages after this; RedistributeItems moves them to the new ones.
    /// </summary>
    public void InitCacheForced() => InitCache(forced: true);

    protected override void OnWake()
    {
        InitCache(forced: false);
        // The static event is read at each call, so listeners that join after waking are heard
        // too.
        ItemsUpdatedEvent += (id, count) => ItemsUpdatedEventGlobal?.Invoke(Player, id, count);
        ItemUpdatedEventEnd += (id, count, source, display, isFirst) =>
            ItemUpdatedEventEndGlobal?.Invoke(Player, id, count, source, display, isFirst);
    }

    protected override void OnStart() => FindRequesters();

    protected override void OnDestroy()
    {
        // Undoes the subscription made in FindRequesters.
        Player.OnBeforeLoad -= ForgetRequests;
        base.OnDestroy();
    }

    /// <summary>How many of the item at this place the list has named already.</summary>
    static double CountBefore(IReadOnlyList<IItem?> list, int place)
    {
        // The entry at place must not be null, which both callers check first; null entries before
        // it are passed over.
        var count = 0.0;
        for (var i = 0; i < place; i++)
            if (list[i]?.id == list[place]!.id)
                count += list[i]!.Count;
        return count;
    }
}
