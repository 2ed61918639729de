namespace Tervik.SDK.Entities;

// Seeds, of which no player ever runs out for good.
partial class EntityProducer
{
    const string SeedTag = "Seeds";

    protected static bool AreSeedsFree => VIP.BoosterIsUnlocked(VIP.BoosterType.Subscribtion);

    public static bool IsSeed(ItemData? item) => item?.GotTag(SeedTag) ?? false;

    /// <summary>Whether a player has run out of a seed for good: none held, none growing, none ripe.</summary>
    public static bool IsAllSpent(ItemData? seed, Player? player = null)
    {
        player ??= Player.Current;
        return !AreSeedsFree && seed != null && IsSeed(seed) && player.Items()!.ItemCount(seed.ID) <= 0 && !IsOnFields(seed, player);
    }

    public static bool IsAllSpent(int itemId, Player? player = null) => IsAllSpent(Item.Get(itemId), player);

    public static bool IsAllSpent(Item? item, Player? player = null) => IsAllSpent(item?.Data, player);

    /// <summary>Whether using so much of a seed takes the last of it.</summary>
    public static bool IsLastSeed(Item consumed, Player? player = null)
    {
        player ??= Player.Current;
        var held = player.Items()!.ItemCount(consumed.id);
        return consumed.Data is { } seed && IsSeed(seed) && held > 0 && held <= consumed.Count && !IsOnFields(seed, player);
    }

    static bool IsOnFields(ItemData seed, Player player) => player.Entities()!.GetEntities<EntityProducer>().Exists(field =>
        field.IsField && (field.jobs.GetCurrentJob()?.ID == seed.ID || Array.Exists(field.GetDrop(), drop => drop.ID == seed.ID)));
}
