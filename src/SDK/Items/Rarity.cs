namespace Tervik.SDK.Items;

/// <summary>How rare an item is: a place among the database's rarity tags.</summary>
public readonly record struct Rarity(int RarityIndex)
{
    public Rarity(string tag) : this(IndexOf(ItemDatabase.Instance, tag)) { }

    public string RarityName => ItemDatabase.Instance is { } database
        ? database.Tags.Get(database.RarityTags.GetClamped(RarityIndex, -1), "")
        : "ItemDatabase not found";

    public static bool operator <(Rarity a, Rarity b) => a.RarityIndex < b.RarityIndex;

    public static bool operator >(Rarity a, Rarity b) => a.RarityIndex > b.RarityIndex;

    public static implicit operator int(Rarity rarity) => rarity.RarityIndex;

    public static implicit operator Rarity(int index) => new(index);

    public static explicit operator string(Rarity rarity) => rarity.RarityName;

    public static explicit operator Rarity(string tag) => new(tag);

    public override string ToString() => RarityName;

    static int IndexOf(ItemDatabase database, string tag) =>
        ExList.IndexOf(database.Tags, tag) is >= 0 and var index ? Math.Max(0, Array.IndexOf(database.RarityTags, index)) : 0;
}
