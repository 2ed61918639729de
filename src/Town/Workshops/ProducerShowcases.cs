/*
 * Puts the town into a fitting state and then shows it. EntityShowcase finds or creates the named
 * entity, lets Prepare arrange its queue and opens its interface; subclasses choose the entity and
 * override Prepare where the state matters. MagicGained stands apart and only adds items.
 */
namespace Tervik.Town.Workshops;

/// <summary>Opens the window of something in the town. The gallery has none.</summary>
abstract class EntityShowcase(string entity) : Showcase
{
    public override void Open()
    {
        if (EntityGUIManager.Instance == null)
            return;
        // A new one is made at the fixed place only if the player has none.
        var shown = PlayerEntities.Current.GetEntity(EntityDatabase.Instance[entity]) ?? EntityBase.Create(EntityDatabase.Instance[entity], new(-6, 0, 5))!;
        // Must come before the opening, so that the interface starts from the prepared queue.
        Prepare(shown.GetData<ComponentJobQueueData>());
        EntityGUIManager.OpenEntityInterface(shown);
    }

    protected virtual void Prepare(ComponentJobQueueData? jobs) { }
}

sealed class Sowing() : EntityShowcase("field")
{
    protected override void Prepare(ComponentJobQueueData? jobs)
    {
        jobs!.ClearJobs();
        jobs.ClearDrop();
    }
}

sealed class Growing() : EntityShowcase("field")
{
    protected override void Prepare(ComponentJobQueueData? jobs)
    {
        VIP.BoosterAddLevel(VIP.BoosterType.ReducePlantsTime);
        // Goes through all the player's fields, not just the one shown, and gives each a single
        // job with its first recipe.
        foreach (var field in PlayerEntities.Current.GetEntities<EntityFarm>())
        {
            field.jobs.ClearDrop();
            field.jobs.ClearJobs();
            field.jobs.AddJob(field.jobs.RecipeList[0]);
        }
    }
}

sealed class BasketForHarvest() : EntityShowcase("field")
{
    protected override void Prepare(ComponentJobQueueData? jobs)
    {
        jobs!.ClearJobs();
        // A drop made from the first recipe, without a job having run.
        jobs.SetDrop([new(jobs.RecipeList[0])]);
    }
}

sealed class BusyWorkshop() : EntityShowcase("bakery")
{
    protected override void Prepare(ComponentJobQueueData? jobs)
    {
        jobs!.ClearDrop();
        jobs.ClearJobs();
        // Needs two recipes: the first is worked on, the second waits.
        jobs.AddJob(jobs.RecipeList[0]);
        jobs.AddJob(jobs.RecipeList[1]);
    }
}

sealed class Feeding() : EntityShowcase("coop")
{
    /// <summary>
    /// Raises a level below 3 and leaves a higher one alone.
    /// </summary>
    protected override void Prepare(ComponentJobQueueData? jobs) => Player.Current.level = Math.Max(Player.Current.level, 3);
}

sealed class ToolsForDebris() : EntityShowcase("oak");

sealed class RakeForLeaves() : EntityShowcase("leaf-pile");

sealed class ToolsForDeadTree() : EntityShowcase("wild-apple-tree")
{
    /// <summary>
    /// The entity must be an EntityPlant, or the cast throws.
    /// </summary>
    protected override void Prepare(ComponentJobQueueData? jobs) => ((EntityPlant)jobs!.Entity).ForceLivesRemove();
}

sealed class MagicGained : Showcase
{
    public override void Open() => PlayerItems.Current.AddItem(Some("magic", 3), null, ProcessMethod.NoCheck, DisplayType.Normal);
}
