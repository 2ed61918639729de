namespace Tervik.SDK.WorldBubbles;

public static class ExBubbleIcon
{
    /// <summary>Adds a picture to the group; null when the kind has no template that shows one.</summary>
    public static BubbleIcon? Icon(this BubbleGroup _group, Sprite? _icon, BubbleType? _type = null) =>
        _group.AddPrefab<BubbleIcon>(_type ?? BubbleType.Icon)?.Init(_icon, SpriteMode.Normal);
}
