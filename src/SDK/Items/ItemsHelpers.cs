/*
 * Hands a player, or null, on to PlayerItems.Get as an extension method.
 */
namespace Tervik.SDK.Items;

public static class ItemsHelpers
{
    public static PlayerItems? Items(this Player? player) => PlayerItems.Get(player);
}
