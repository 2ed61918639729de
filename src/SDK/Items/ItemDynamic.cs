/*
 * Keeps an item beside an Expression for its number and makes a plain Item of the two once the
 * arguments are known. As in Item, a direct reference wins over the bare id until id is written.
 * AsItem and GetWeight both take the number from GetCount, so its rounding holds for both. The way
 * back, from Item, turns the count into a constant formula.
 */
namespace Tervik.SDK.Items;

/// <summary>An item whose number is a formula, such as a reward that grows with the level.</summary>
public class ItemDynamic
{
    [Designer] ItemData? item;
    [Designer] int _id = -1;

    public ItemDynamic() { }

    public ItemDynamic(int id, string? formula) => (_id, Count.Formula) = (id, formula);

    public ItemDynamic(int id, double count) : this(id, count.ToPlainString()) { }

    public ItemDynamic(ItemData? data, string? formula) : this(data?.ID ?? -1, formula) { }

    /// <summary>
    /// A source without Data gives the id -1 and the formula "1"; its own formula is not carried
    /// over.
    /// </summary>
    public ItemDynamic(ItemDynamic? source) : this(source?.Data, source?.Data == null ? "1" : source.CountFormula) { }

    public static explicit operator ItemDynamic(Item item) => new(item.id, item.Count);

    public static ItemData Experience => Item.Experience;
    public static ItemData Coin => Item.Coin;
    public static ItemData Gem => Item.Gem;

    public static int ExperienceID => Item.ExperienceID;
    public static int CoinID => Item.CoinID;
    public static int GemID => Item.GemID;

    public int id
    {
        get => item?.ID ?? _id;
        set => (_id, item) = (value, null);
    }

    [Designer] public Expression Count { get; private set; } = new("1");
    public string? CountFormula { get => Count.Formula; set => Count.Formula = value; }

    public ItemData? Data { get => Get(id); set => id = value?.ID ?? -1; }
    public Sprite? Icon => Data?.Icon;
    public string Name => Data?.Name ?? $"NULL ({id})";

    public static ItemData? Get(int id) => Item.Get(id);

    public double GetCount(Expression.Arg[]? args)
    {
        // Halves go to the even neighbour: 2.5 gives 2 and 3.5 gives 4. Rounding leaves infinity
        // and NaN as they are, so the check below still catches them.
        var count = Math.Round(Count.Evaluate(args));
        // A division by zero would spoil the whole stack to which it is added.
        return double.IsFinite(count) ? count : 0;
    }

    /// <summary>
    /// Replaces the whole formula by a constant, so arguments no longer affect the count.
    /// </summary>
    public void SetCount(double count) => CountFormula = count.ToPlainString();

    public double GetWeight(Expression.Arg[]? args) => ItemData.WeightGet(Data, GetCount(args));

    public bool GotArgument(string name) => Count.GotArgument(name);

    public Item AsItem(Expression.Arg[]? args) => new(Data, GetCount(args));

    public static Item[]? AsItems(ItemDynamic[]? array, Expression.Arg[]? args) =>
        array == null ? null : Array.ConvertAll(array, item => item.AsItem(args));

    public static ItemDynamic[]? AsItemsDynamic(Item[]? array) =>
        array == null ? null : Array.ConvertAll(array, item => (ItemDynamic)item);

    public ItemDynamic Clone() => new(this);

    /// <summary>Equal when they are of the same item, whatever their formulas.</summary>
    public static bool operator ==(ItemDynamic? a, ItemDynamic? b) => a?.Data == b?.Data;

    public static bool operator !=(ItemDynamic? a, ItemDynamic? b) => !(a == b);

    /// <summary>
    /// Formulas are compared as text, so "L*2" and "2*L" differ though they give the same number.
    /// </summary>
    public static bool IsIdentical(ItemDynamic? a, ItemDynamic? b) =>
        ReferenceEquals(a, b) || a is not null && b is not null && a.id == b.id && a.CountFormula == b.CountFormula;

    /// <summary>
    /// The other object must have a definition to match, whereas == also holds between two without
    /// one.
    /// </summary>
    public override bool Equals(object? other) =>
        other is null ? Data == null : other is ItemDynamic { Data: { } data } && data == Data;

    public override int GetHashCode() => base.GetHashCode();

    public override string ToString() => $"{Name} x{CountFormula}";
}
