namespace Tervik.SDK.Items;

public static class ExItemDescription
{
    public static string GetDecription(this ItemData item, ItemDescription.Type type)
    {
        item.GetDecription(type, out var text, out _);
        return text;
    }

    public static void GetDecription(this ItemData item, ItemDescription.Type type, out string text, out Sprite? icon) =>
        ItemDescription.GetDecription(item, item.ItemDescriptions[(int)type], out text, out icon);

    /// <summary>The tag of the text, before the item's maker is known.</summary>
    public static string GetDescriptionTag(this ItemData item, ItemDescription.Type type) =>
        item.ItemDescriptions[(int)type].GetTag(item);
}
