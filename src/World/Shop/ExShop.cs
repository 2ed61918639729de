/*
 * Forwards calls on an EntityData to its ComponentShopData, which Shop looks up anew each time.
 * Methods without a player pass null, which ComponentShopData takes as Player.Current. No rules or
 * state of the shop are kept here, so a change to buying belongs in ComponentShopData.
 */
namespace Tervik.SDK.Entities;

/// <summary>Shortcuts from a definition to its shop data. Prefer the data itself.</summary>
public static class ExShop
{
    public const string ObsoleteMessage = "Use methods from GetData<ComponentShopData>() instead";

    public static EntityBuildData? GetPack(this EntityData data, Player? player) => Shop(data).GetPack(player);

    /// <summary>
    /// For a made-up situation instead of a real player's; all three numbers are int, so keep to
    /// this order.
    /// </summary>
    public static EntityBuildData? GetPack(this EntityData data, int level, int count, int population) => Shop(data).GetPack(level, count, population);

    public static int GetBuildTime(this EntityData data, Player? player) => Shop(data).GetBuildTime(player);

    public static ComponentShopData.CanBuyInfo CanBuy(this EntityData data, Player? player) => Shop(data).CanBuy(player);

    public static List<Item>? GetBuildReward(this EntityData data, Player? player) => Shop(data).GetBuildReward(player);

    public static EntityData? GetParent(this EntityData data, Player? player) => Shop(data).GetParent(player);

    public static int GetMaximum(this EntityData data, Player? player) => Shop(data).GetMaximum(player);

    public static int GetMinLevel(this EntityData data) => Shop(data).GetMinLevel();

    public static int GetParentsRequired(this EntityData data, Player? player) => Shop(data).GetParentsRequired(player);

    public static Item SellPrice(this EntityData data) => Shop(data).SellPrice(null);

    public static int BuildTime(this EntityData data) => Shop(data).GetBuildTime(null);

    public static List<Item>? BuildReward(this EntityData data) => Shop(data).GetBuildReward(null);

    /// <summary>
    /// Accepts a missing definition and prices it at zero coins, the same as one for which no pack
    /// is found.
    /// </summary>
    public static Item Price(this EntityData? data) => data == null ? ComponentShopData.Nothing : Shop(data).GetPrice(null);

    public static ComponentShopData.CanBuyInfo Buyable(this EntityData data) => Shop(data).CanBuy(null);

    public static int MaxCount(this EntityData data) => Shop(data).GetMaximum(null);

    public static int MinLevel(this EntityData data) => Shop(data).GetMinLevel();

    /// <summary>
    /// The definition must have shop data: the ! only quiets the compiler, and a null result would
    /// throw at the call made on it.
    /// </summary>
    static ComponentShopData Shop(EntityData data) => data.GetData<ComponentShopData>()!;
}
