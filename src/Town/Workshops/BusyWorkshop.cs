namespace Tervik.Town.Workshops;

sealed class BusyWorkshop() : EntityShowcase("bakery")
{
    protected override void Prepare(ComponentJobQueueData? jobs)
    {
        jobs!.ClearDrop();
        jobs.ClearJobs();
        jobs.AddJob(jobs.RecipeList[0]);
        jobs.AddJob(jobs.RecipeList[1]);
    }
}
