/*
 * Counts a target as done once its queue has a job, and has the base check again whenever
 * production begins on any queue.
 */
namespace Tervik.Town.Recipes;

/// <summary>Teaches to have something made.</summary>
[StageName("Entities/JobStart")]
public sealed class TutorialPrefabJobStart : TutorialPrefabJobAction
{
    /// <summary>Whether the player is given what he lacks for it.</summary>
    [Designer] bool AddLacking { get; set; }

    /// <summary>
    /// A field whose crop is ready has a drop but may have no job, so it counts too. Unless the
    /// window may stay open, the queue check for windows must pass first.
    /// </summary>
    protected override bool CheckComplete(ComponentJobQueueData _job) =>
        (DoNotCloseWindow || Delay.Queue.CheckQueueValid(QueueConditions.Windows)) && (_job.GotJob() || _job.Entity is EntityProducer { IsField: true } && _job.GotDrop());

    protected override void Subscribe()
    {
        if (AddLacking)
        {
            // Targets holds only those still undone here, because the base filters before it
            // subscribes.
            var needed = Targets.SelectMany(target => target.GetRecipe(Item)?.Components ?? []).Select(part => part.Clone());
            PlayerItems.Current.AddItems(PlayerItems.Current.NotEnought(PlayerItems.AddItemsToListWithoutDuplicates(needed, new List<Item>())), null, ProcessMethod.NoCheck, DisplayType.Hidden);
        }
        ComponentJobQueueData.OnGlobalProduceBegin += OnBegun;
    }

    protected override void Unsubscribe() => ComponentJobQueueData.OnGlobalProduceBegin -= OnBegun;

    void OnBegun(ComponentJobQueueData queue, EntityJob job) => OnJobEvent();
}
