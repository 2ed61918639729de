namespace Tervik.Town.Magic;

sealed class MagicAtWork() : EntityShowcase("field")
{
    protected override void Prepare(ComponentJobQueueData? jobs)
    {
        jobs!.ClearDrop();
        jobs.ClearJobs();
        jobs.AddJob(jobs.RecipeList[0]);
        PlayerItems.Current.AddItem(Some("magic", 3), null, ProcessMethod.NoCheck, DisplayType.Normal);
    }
}
