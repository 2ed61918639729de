/*
 * Sets up entities in a chosen state to be shown, each class by changing the job queue or the
 * lives in Prepare.
 */
namespace Tervik.Town.Fields;

sealed class Sowing() : EntityShowcase("field")
{
    protected override void Prepare(ComponentJobQueueData? jobs) => Employ(jobs!, 0);
}

sealed class Growing() : EntityShowcase("field")
{
    protected override void Prepare(ComponentJobQueueData? jobs)
    {
        VIP.BoosterAddLevel(VIP.BoosterType.ReducePlantsTime);
        // Every field of the current player is given work, not just the one shown.
        foreach (var field in PlayerEntities.Current.GetEntities<EntityFarm>())
            Employ(field.jobs, 1);
    }
}

sealed class BasketForHarvest() : EntityShowcase("field")
{
    protected override void Prepare(ComponentJobQueueData? jobs)
    {
        // A running job would win over the drop in the field's view, so it goes first.
        jobs!.ClearJobs();
        jobs.SetDrop([new(jobs.RecipeList[0])]);
    }
}

sealed class ToolsForDeadTree() : EntityShowcase("wild-apple-tree")
{
    /// <summary>
    /// The entity must be an EntityPlant, or the cast throws.
    /// </summary>
    protected override void Prepare(ComponentJobQueueData? jobs) => ((EntityPlant)jobs!.Entity).ForceLivesRemove();
}
