/*
 * Picks the pack that applies to a player and gathers what speaks against buying. GetPack serves
 * price, build time, reward and parents, and starts from what stands on the map. GetPackLast also
 * counts what is in storage and adds its reasons to a CanBuyResult, on which CanBuy builds. The
 * searches rely on shopPacks standing by rising level, which FindMistakes checks. A null player
 * means Player.Current.
 */
namespace Tervik.SDK.Entities;

/// <summary>When, for how much and how often the player can buy an entity.</summary>
public sealed partial class ComponentShopData : ComponentData<ComponentShop, ComponentShopSettings>, ILeveled, IChecked
{
    /// <summary>A population large enough for every pack.</summary>
    const int _population = int.MaxValue;

    /// <summary>
    /// Both values are passed by reference from handler to handler: canBuy comes in as true, and
    /// message counts only if canBuy ends up false.
    /// </summary>
    public delegate void CanBuyDelegate(EntityData data, ref bool canBuy, ref string message);

    /// <summary>By rising level.</summary>
    [Designer] EntityBuildData[] shopPacks = [];
    [Designer(Names = typeof(AudioClip))] string soundOnPurchase = "";

    static ComponentShopData() => Statics.OnReset(() => OnCanBuy = null);

    /// <summary>Asked before every purchase; a handler may forbid it and say why.</summary>
    public static event CanBuyDelegate? OnCanBuy;

    public string SoundOnPurchase => soundOnPurchase;
    public EntityBuildData[] ShopPacks => shopPacks;

    int ILeveled.Level => GetMinLevel();

    /// <summary>The lowest level of all packs; -1 for something that isn't sold.</summary>
    public int GetMinLevel() => shopPacks.Length == 0 ? -1 : shopPacks.Min(pack => pack.level);

    /// <summary>The pack by which the player would buy now.</summary>
    public EntityBuildData? GetPack(Player? player) => GetPack(Level(player), CountOnMap(player), _population);

    /// <summary>The pack with the tightest limit that still has room, or else the last one that the player has come to.</summary>
    public EntityBuildData? GetPack(int level, int count, int population)
    {
        EntityBuildData? best = null;
        // TakeWhile stops at the first pack above the level. With limits of 1 and 3, both open, a
        // count of 0 gives the first pack and a count of 1 the second.
        foreach (var pack in shopPacks.TakeWhile(pack => pack.level <= level))
            if (HasRoom(pack, count) && (best == null || pack.maxSelfCount < best.maxSelfCount))
                best = pack;
        // Mind the order: here population comes before count, in GetPack after it. Both are int,
        // so the compiler won't notice a swap.
        return best ?? GetPackLast(level, population, count);
    }

    public EntityBuildData? GetPackLast(Player? player)
    {
        var result = CanBuyResult.Success;
        return GetPackLast(ref result, player);
    }

    /// <summary>
    /// With _population at int.MaxValue every pack counts as populated, so this way never yields
    /// FailPoplulationLimit.
    /// </summary>
    public EntityBuildData? GetPackLast(ref CanBuyResult result, Player? player) =>
        GetPackLast(ref result, Level(player), _population, CountOwned(player));

    public EntityBuildData? GetPackLast(int level, int population, int count)
    {
        var result = CanBuyResult.Success;
        return GetPackLast(ref result, level, population, count);
    }

    /// <summary>The latest pack for which the player qualifies. The result tells what is missing.</summary>
    public EntityBuildData? GetPackLast(ref CanBuyResult result, int level, int population, int count)
    {
        // Reasons are added to the result with |= and never cleared, so the caller has to start
        // from Success.
        if (shopPacks.Length == 0)
        {
            result |= CanBuyResult.FailNotBuyable;
            return null;
        }
        if (Array.FindLast(shopPacks, pack => IsOpen(pack) && IsPopulated(pack) && HasRoom(pack, count)) is { } last)
            return last;
        var (byLevel, byPopulation) = (Array.FindLastIndex(shopPacks, IsOpen), Array.FindLastIndex(shopPacks, IsPopulated));
        // A full limit is the reason only if no pack at all has room, even a later one. Take packs
        // of level 1 with limit 1 and level 5 with limit 2: a player of level 3 who owns one lacks
        // the level, and one who owns two has reached the limit.
        var reason =
            !Array.Exists(shopPacks, pack => HasRoom(pack, count)) ? CanBuyResult.FailLimitReached
            : byLevel >= 0 && byLevel > byPopulation ? CanBuyResult.FailPoplulationLimit
            : CanBuyResult.FailInsufficientLevel;
        result |= reason;
        // May return a pack by which nothing can be bought now: in the example above, the player
        // of level 3 with one gets the pack of level 1. A pack alone is therefore no permission;
        // the result has to be read too.
        return reason == CanBuyResult.FailLimitReached || byLevel < 0 || byPopulation < 0 ? null : shopPacks[byLevel];

        bool IsOpen(EntityBuildData pack) => pack.level <= level;
        bool IsPopulated(EntityBuildData pack) => pack.PopulationRequired <= population;
    }

    /// <summary>The next pack to open.</summary>
    public EntityBuildData? GetPackClosest(Player? player) => GetPackClosest(Level(player), 0, 0);

    public EntityBuildData? GetPackClosest(ref CanBuyResult result, Player? player) => GetPackClosest(ref result, Level(player), 0, 0);

    public EntityBuildData? GetPackClosest(int level, int population, int count)
    {
        var result = CanBuyResult.Success;
        return GetPackClosest(ref result, level, population, count);
    }

    public EntityBuildData? GetPackClosest(ref CanBuyResult result, int level, int population, int count)
    {
        // The level alone decides. Rising order makes the first match the nearest; null means that
        // no pack lies above the level.
        var closest = Array.Find(shopPacks, pack => pack.level > level);
        if (shopPacks.Length == 0)
            result |= CanBuyResult.FailNotBuyable;
        else if (closest != null)
            result |= CanBuyResult.FailInsufficientLevel;
        return closest;
    }

    /// <summary>Whether the player can buy one more now, apart from the price.</summary>
    public CanBuyInfo CanBuy(Player? player)
    {
        var result = CanBuyResult.Success;
        if (GetPackLast(ref result, player) is not { } pack)
            return result;
        // True only for a pack that GetPackLast returned despite its full limit. GetPackClosest is
        // then called just for its flag, which says that a higher level would open another pack.
        if (pack.maxSelfCount >= 1 && CountOwned(player) >= pack.maxSelfCount)
        {
            result |= CanBuyResult.FailLimitReached;
            GetPackClosest(ref result, player);
        }
        var (canBuy, message) = (true, nameof(CanBuyResult.FailCustom));
        OnCanBuy?.Invoke(Data, ref canBuy, ref message);
        // A handler's refusal returns at once with its own message, before parents are checked.
        // Other results turn into a CanBuyInfo whose message names the lowest flag set.
        if (!canBuy)
            return new(result | CanBuyResult.FailCustom, message);
        if (pack.Parent != null && !HasParents(player, GetPack(player)))
            result |= CanBuyResult.FailNeedParent;
        return result;
    }

    /// <summary>In seconds.</summary>
    public int GetBuildTime(Player? player) => GetPack(player)?.time ?? 0;

    public List<Item>? GetBuildReward(Player? player) => GetPack(player)?.Rewards;

    public EntityData? GetParent(Player? player) => GetPack(player)?.Parent;

    public int GetParentsRequired(Player? player) => GetPack(player)?.minParentCount ?? 0;

    /// <summary>How many the player may own.</summary>
    public int GetMaximum(Player? player) => GetPackLast(player)?.maxSelfCount ?? 0;

    public Item GetPrice(Player? player) => GetPack(player)?.Item ?? Nothing;

    /// <summary>What the last one cost.</summary>
    public Item SellPrice(Player? player) => GetPack(Level(player), Town(player).GetEntities(Data).Count - 1, _population)?.Item ?? Nothing;

    internal static Item Nothing => new(Item.Coin, 0);

    IEnumerable<string> IChecked.FindMistakes()
    {
        // Compares neighbours, so no pack or a single one passes. A negative limit on either side
        // of a pair is reported; an unlimited pack has to stand alone.
        foreach (var (before, pack) in shopPacks.Zip(shopPacks.Skip(1)))
        {
            if (pack.level <= before.level)
                yield return $"the packs have to stand by rising level, but {pack.level} comes after {before.level}";
            if (before.maxSelfCount < 0 || pack.maxSelfCount <= before.maxSelfCount)
                yield return $"the \"maxSelfCount\" of level {pack.level} has to be larger than that of level {before.level}";
        }
    }

    /// <summary>
    /// A negative limit is unlimited, and 0 never has room. A limit of 3 has room at a count of 2,
    /// but not at 3.
    /// </summary>
    static bool HasRoom(EntityBuildData pack, int count) => pack.maxSelfCount < 0 || pack.maxSelfCount > count;

    static int Level(Player? player) => (player ?? Player.Current).level;

    static PlayerEntities Town(Player? player) => (player ?? Player.Current).Entities()!;

    int CountOnMap(Player? player) => Town(player).GetEntities(Data).Count(entity => !entity.IsTemporary);

    int CountOwned(Player? player) => Town(player).GetEntities(Data).Count + Town(player).GetEntitiesInStorage(Data.ID).Count;

    /// <summary>
    /// Parents in storage don't count, unlike in CountOwned.
    /// </summary>
    static bool HasParents(Player? player, EntityBuildData? pack) =>
        pack != null && Town(player).GetEntities(pack.Parent).Count >= pack.minParentCount;
}
