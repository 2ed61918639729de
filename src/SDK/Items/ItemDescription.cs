namespace Tervik.SDK.Items;

/// <summary>A text about an item and the icon beside it. What it leaves out comes from the item's category.</summary>
public sealed class ItemDescription
{
    public enum Type { info, info_use }

    string? cachedTag;
    Sprite? cachedIcon;

    static ItemDescription() => Statics.OnReset(() => GetParentEntry = null);

    /// <summary>The usual tags by type; {0} stands for the item's name.</summary>
    public static string[] Defaults { get; } = Array.ConvertAll(Enum.GetNames<Type>(), name => "{0}_" + name);

    /// <summary>Tells by whom an item is made.</summary>
    public static Func<int, DatabaseEntry?>? GetParentEntry { get; set; }

    public Type TagType { get; private set; }

    /// <summary>The tag of the text. {0} stands for the item's name and {1} for that of its maker.</summary>
    [Designer] public string Tag { get; set; } = "";
    [Designer] public Sprite? Icon { get; set; }

    /// <summary>The text may show the item's name as {0} and its maker's as {1}.</summary>
    public static void GetDecription(ItemData item, ItemDescription description, out string text, out Sprite? icon)
    {
        string[] names = ParentOf(item) is { } parent ? [item.Name.Localize(), parent.Name.Localize()] : [item.Name.Localize()];
        text = Language.Get(description.CacheTag(item), names);
        icon = description.CacheIcon(item);
    }

    public string CacheTag(ItemData item)
    {
        if (cachedTag != null)
            return cachedTag;
        var tag = GetTag(item);
        return cachedTag = ParentOf(item) is { } parent ? tag.Replace("{1}", parent.Name) : tag;
    }

    public Sprite? CacheIcon(ItemData item)
    {
        cachedIcon ??= Icon ?? DefaultOf(item).Icon ?? (ParentOf(item) is { } parent ? parent.Icon : item.Icon);
        if (cachedIcon == null)
            Log.Error($"Description icon for {item.Name} {TagType} not found!");
        return cachedIcon;
    }

    internal string GetTag(ItemData item) => (Tag != "" ? Tag : DefaultOf(item).Tag).Replace("{0}", item.Name);

    /// <summary>The descriptions by type. What is missing is new, and what has no tag gets the one given.</summary>
    internal static ItemDescription[] OneOfEachType(ItemDescription[] given, string[] tags) => Array.ConvertAll(Enum.GetValues<Type>(), type =>
    {
        var description = given.Get((int)type) ?? new();
        description.TagType = type;
        if (description.Tag == "")
            description.Tag = tags.Get((int)type, "");
        return description;
    });

    ItemDescription DefaultOf(ItemData item) => item.Settings.DefaultDescriptions[(int)TagType];

    static DatabaseEntry? ParentOf(ItemData item) => GetParentEntry?.Invoke(item.ID);
}
