/*
 * Finds the sprite that designers assigned to an icon, and gives null while no instance is
 * registered.
 */
namespace Tervik.SDK.Configuration;

/// <summary>The pictures of the interface's icons.</summary>
public sealed class IconManager : DataAssetInstance<IconManager>
{
    public sealed class Dict : CustomEnumDictionary<Icons, int, Sprite>;

    [Designer] Dict icons = new();

    public static Sprite? Get(Icons? icon) => Instance?.icons.Get(icon);
}
