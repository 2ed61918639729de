namespace Tervik.Town.Gallery;

/// <summary>Opens the window of something in the town. The gallery has none.</summary>
abstract class EntityShowcase(string entity) : Showcase
{
    public override void Open()
    {
        if (EntityGUIManager.Instance == null)
            return;
        var shown = PlayerEntities.Current.GetEntity(EntityDatabase.Instance[entity]) ?? EntityBase.Create(EntityDatabase.Instance[entity], new(-6, 0, 5))!;
        Prepare(shown.GetData<ComponentJobQueueData>());
        EntityGUIManager.OpenEntityInterface(shown);
    }

    protected virtual void Prepare(ComponentJobQueueData? jobs) { }

    /// <summary>Leaves it nothing to do but its first recipes.</summary>
    protected static void Employ(ComponentJobQueueData jobs, int recipes)
    {
        jobs.ClearDrop();
        jobs.ClearJobs();
        foreach (var recipe in jobs.RecipeList.Take(recipes))
            jobs.AddJob(recipe);
    }
}
