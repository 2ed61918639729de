namespace Tervik.SDK.Entities;

/// <summary>A field. It needs seeds, but never leaves a player without any.</summary>
public class EntityFarm : EntityProducer
{
    const string SeedTag = "Seeds";

    /// <summary>What stands there ripe in a new town, which greets the player with a harvest.</summary>
    [Designer] ItemData? ripe;

    protected override VIP.BoosterType TimeBooster => VIP.BoosterType.ReducePlantsTime;

    static bool AreSeedsFree => VIP.BoosterIsUnlocked(VIP.BoosterType.Subscribtion);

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

    public override bool CanStart(ItemCraftData? recipe) =>
        recipe != null && (AreSeedsFree || base.CanStart(recipe) || IsAllSpent(recipe.Item));

    public override bool StartJob(ItemCraftData? recipe)
    {
        if (recipe != null && HasRoom && IsAllSpent(recipe.Item, Player))
            Player.Items()!.AddItem(recipe.Item.id, 1, null, ProcessMethod.NoCheck, DisplayType.DoNotShow);
        return base.StartJob(recipe);
    }

    public override void Deserialize(JsonObject? data)
    {
        jobs.ClearDrop();
        base.Deserialize(data);
    }

    protected override void Init()
    {
        base.Init();
        if (ripe != null && EntityData.GetRecipe(ripe) is { } recipe)
            jobs.SetDrop([new(recipe)]);
    }

    protected override bool RemoveComponents(ItemCraftData recipe) => AreSeedsFree || base.RemoveComponents(recipe);

    static bool IsOnFields(ItemData seed, Player player) => player.Entities()!.GetEntities<EntityFarm>().Exists(farm =>
        farm.jobs.GetCurrentJob()?.ID == seed.ID || Array.Exists(farm.GetDrop(), drop => drop.ID == seed.ID));
}
