namespace Tervik.Town.Recipes;

/// <summary>Finishes all that the targets are making, and may collect it.</summary>
[StageName("Entities/JobComplete")]
public sealed class TutorialActionJobComplete : TutorialActionAtOnce
{
    [Designer] bool CollectDrop { get; set; }

    internal static void FinishAll(ComponentJobQueueData queue)
    {
        // One that can't be finished stays.
        for (var left = queue.GetJobs().Count; left > 0 && queue.GotJob(); left--)
            queue.DoCurrentJob();
    }

    protected override void Act()
    {
        foreach (var queue in Targets.Select(target => target.GetData<ComponentJobQueueData>()).OfType<ComponentJobQueueData>().ToList())
        {
            FinishAll(queue);
            if (CollectDrop)
                queue.ClaimDropAll(false, null, DisplayType.Normal, ProcessMethod.Reject);
        }
    }
}
