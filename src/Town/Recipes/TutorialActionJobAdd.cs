namespace Tervik.Town.Recipes;

/// <summary>Gives the targets something to make, which may be done at once.</summary>
[StageName("Entities/JobAdd")]
public sealed class TutorialActionJobAdd : TutorialActionAtOnce
{
    /// <summary>The product.</summary>
    [Designer] ItemData? Job { get; set; }

    /// <summary>Whether only those get it that have nothing to do.</summary>
    [Designer] bool FreeOnly { get; set; } = true;

    /// <summary>Whether all that the targets are making is done at once.</summary>
    [Designer] bool InstantFinished { get; set; } = true;

    protected override void Act()
    {
        if (Job == null)
            return;
        SoundManager.ForceMute(true);
        try
        {
            foreach (var target in Targets)
                if (target.GetData<ComponentJobQueueData>() is { } queue)
                    Add(target, queue);
        }
        finally
        {
            SoundManager.ForceMute(false);
        }
    }

    void Add(EntityBase target, ComponentJobQueueData queue)
    {
        // What only has a timer, such as a building site, makes nothing.
        if (queue.RecipeList.Count > 0 && (!FreeOnly || !queue.GotJob() && !queue.GotDrop()) && queue.AddJob(Job) == null)
            Log.Error($"Error adding job for object {target.name} at {Owner}, {Root}. Full list: {string.Join(", ", Targets.Select(other => other.name))}");
        if (InstantFinished)
            TutorialActionJobComplete.FinishAll(queue);
    }
}
