namespace Tervik.SDK.Entities;

/// <summary>A field. It needs seeds, but never leaves a player without any.</summary>
public class EntityFarm : EntityProducer
{
    /// <summary>What stands there ripe in a new town, which greets the player with a harvest.</summary>
    [Designer] ItemData? ripe;

    public override bool IsField => true;

    public override VIP.BoosterType TimeBooster => VIP.BoosterType.ReducePlantsTime;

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
}
