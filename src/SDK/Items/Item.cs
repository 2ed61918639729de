/*
 * Ties an item to a protected number, and gives such stacks arithmetic, comparison, saving and
 * bonuses. The item is held as a direct reference or as a bare id: the getter of id prefers the
 * reference, and Data looks the definition up in ItemDatabase by that id. The + and - operators,
 * and boosts without clone, change the very stack they are given, so code that must keep its stack
 * clones first. Content texts enter through Read, saved games through the two JSON members.
 */
namespace Tervik.SDK.Items;

/// <summary>A stack of one item: what storages hold, prices ask for and rewards give.</summary>
public class Item : IItem, ILabeledIcon, ISerializable<JsonObject>
{
    // Content names the definition, whose id is known only once all of it is read.
    [Designer] ItemData? item;
    /// <summary>
    /// Counts only while item is null; -1 stands for no item.
    /// </summary>
    [Designer] int _id = -1;
    ProtectedValue count;

    public Item() : this(-1, 1) { }

    public Item(int id, double count) => (_id, this.count) = (id, count);

    public Item(ItemData? data, double count) : this(data?.ID ?? -1, count) { }

    /// <summary>
    /// Copies by definition: if the source has no Data, the copy gets the id -1 but keeps the
    /// count. A null source gives -1 with a count of 0.
    /// </summary>
    public Item(Item? source) : this(source?.Data, source?.count.count ?? 0) { }

    /// <summary>As designers write it: "3 wheat", or "wheat" for one.</summary>
    public Item(string text, AssetFinder find) : this() => (item, count) = Read(text, find);

    /// <summary>
    /// The keys must match those in Serialize. A missing count loads as 0, though a new stack
    /// starts with 1.
    /// </summary>
    public Item(JsonObject? data) : this(data.Get("n", -1), data.Get("c", 0.0)) { }

    public static ItemData Experience => ItemDatabase.Instance.exp!;
    public static ItemData Coin => ItemDatabase.Instance.basicCurrency!;
    public static ItemData Gem => ItemDatabase.Instance.bankCurrency!;
    public static ItemData Candy => ItemDatabase.Instance.secondaryCurrency!;

    public static int ExperienceID => ItemDatabase.Instance.expId;
    public static int CoinID => ItemDatabase.Instance.basicCurrencyId;
    public static int GemID => ItemDatabase.Instance.bankCurrencyId;
    /// <summary>
    /// Needs the candy to be set in the database, while the three ids above fall back to -1.
    /// </summary>
    public static int CandyID => Candy.ID;

    public virtual int id
    {
        get => item?.ID ?? _id;
        // The reference must go, or the getter would still return its id instead of the new one.
        set => (_id, item) = (value, null);
    }

    [Designer] public virtual double Count { get => count.count; set => count = value; }

    public virtual ItemData? Data { get => Get(id); set => id = value?.ID ?? -1; }

    public virtual Sprite? Icon => Data?.Icon;
    public virtual string? Label => Count.ToStringShortened();
    public string Name => Data?.Name ?? $"NULL ({id})";
    public double Weight => ItemData.WeightGet(Data, Count);
    public ItemData.WeightMode WeightMode => Data?.Weight ?? ItemData.WeightMode.Weightless;

    public static ItemData? Get(int id) => ItemDatabase.Instance?[id];

    internal static (ItemData Item, double Count) Read(string text, AssetFinder find)
    {
        // "3 wheat" gives 3 and looks up "wheat"; "wheat" fails to parse, so the whole text is the
        // name and the count is 1. Only the first space splits, so names may contain spaces.
        var isCounted = double.TryParse(text.Split(' ')[0], ExSystemObject.Format, out var count);
        return ((ItemData)find(typeof(ItemData), isCounted ? text[(text.IndexOf(' ') + 1)..] : text), isCounted ? count : 1);
    }

    /// <summary>Copies of the items, each changed by the operation.</summary>
    public static Item[] Process(IList<Item> list, Action<Item> operation) => ExList.Select(list, item =>
    {
        var copy = new Item(item);
        operation(copy);
        return copy;
    });

    public virtual void CopyFrom(IItem source) => (Data, Count) = (source.Data, source.Count);

    /// <summary>
    /// The result is a plain Item, even when called on a derived class.
    /// </summary>
    public Item Clone() => new(this);

    public virtual JsonObject Serialize() => new() { ["n"] = id, ["c"] = Count };

    public virtual void Deserialize(JsonObject data) => (id, Count) = (data.Get("n", -1), data.Get("c", 0.0));

    /// <summary>Stacks are equal when they hold the same item, however many.</summary>
    public static bool operator ==(Item? a, Item? b) => a is null || b is null ? a is null && b is null : IsSameType(a, b);

    public static bool operator !=(Item? a, Item? b) => !(a == b);

    /// <summary>
    /// Compares definitions and not ids, so two stacks without a definition count as the same.
    /// </summary>
    public static bool IsSameType(Item a, Item? b) => a.Data == b?.Data;

    public bool IsSameType(Item? other) => IsSameType(this, other);

    /// <summary>
    /// Counts are fractional, so a gap below a half is ignored: 3 and 3.4 are identical, 3 and 3.5
    /// are not. Two nulls are not identical, although == holds for them.
    /// </summary>
    public static bool IsIdentical(Item? a, Item? b) =>
        a is not null && b is not null && a.id == b.id && Math.Abs(a.Count - b.Count) < 0.5;

    public bool IsIdentical(Item? other) => IsIdentical(this, other);

    public override bool Equals(object? other) => other is null ? Data == null : other is Item stack && IsSameType(stack);

    public override int GetHashCode() => base.GetHashCode();

    public override string ToString() => $"{Name} x{DoubleShortenedAttribute.ShortenNumber(Count)}";

    /// <summary>Adds to the left stack itself.</summary>
    public static Item operator +(Item a, Item b)
    {
        if (a == b)
            return a + b.Count;
        // Different items can't share a stack, so the left one comes back with its count
        // unchanged.
        Log.Error($"Can't add {b.Name} to {a.Name}");
        return a;
    }

    /// <summary>Takes from the left stack itself.</summary>
    public static Item operator -(Item a, Item b)
    {
        if (a == b)
            return a - b.Count;
        Log.Error($"Can't remove {b.Name} from {a.Name}");
        return a;
    }

    /// <inheritdoc cref="op_Addition(Item, Item)"/>
    public static Item operator +(Item a, double x)
    {
        a.Count += x;
        return a;
    }

    /// <inheritdoc cref="op_Subtraction(Item, Item)"/>
    public static Item operator -(Item a, double x)
    {
        // No lower bound is applied here: 3 less 5 gives -2.
        a.Count -= x;
        return a;
    }

    /// <summary>A yield with a bonus, given as a part of it.</summary>
    public static double BoostValue(double value, float boost) => boost > 0 ? value + boost * value : value;

    /// <inheritdoc cref="BoostValue"/>
    public static Item BoostItem(Item item, float boost, bool clone)
    {
        // Without clone the bonus stays in the caller's stack, so a second call compounds it: 10
        // with 0.5 becomes 15, then 22.5.
        var boosted = clone ? item.Clone() : item;
        if (boost > 0)
            boosted.Count = BoostValue(boosted.Count, boost);
        return boosted;
    }

    /// <inheritdoc cref="BoostValue"/>
    public static Item[]? BoostItems(Item[]? items, float boost, bool clone)
    {
        // A clone needs its own array too, or the loop would put the boosted copies into the
        // caller's.
        var boosted = clone && items != null ? new Item[items.Length] : items;
        for (var i = 0; i < items.CountSafe(); i++)
            boosted![i] = BoostItem(items![i], boost, clone);
        return boosted;
    }

    /// <inheritdoc cref="BoostValue"/>
    public static List<Item>? BoostItems(List<Item>? items, float boost, bool clone)
    {
        if (clone)
            return items?.ConvertAll(item => BoostItem(item, boost, clone));
        // The results can be dropped, since without clone the stacks in the list are changed
        // themselves.
        items?.ForEach(item => BoostItem(item, boost, clone));
        return items;
    }
}
