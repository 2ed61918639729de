namespace Tervik.Town.Farm;

/// <summary>Shows what an entity has made in a bubble, hands it out for a tap, and has the next one begun.</summary>
public sealed class Harvest : Component, IEntityView
{
    /// <summary>Shows how far a crop has grown, if there is one.</summary>
    [Designer] ModelRenderer? crop;
    [Designer] Dictionary<ItemData, List<Model>> stages = [];

    EntityBase? entity;
    ComponentJobQueueData jobs = null!;

    public void Init(EntityBase? entity, EntityData data)
    {
        // What is still being built looks the same, but makes nothing.
        if (entity?.GetData<ComponentJobQueueData>() is not { RecipeList.Count: > 0 } queue)
            return;
        (this.entity, jobs) = (entity, queue);
        jobs.OnDropUpdate += Show;
        jobs.OnProduceUpdate += ShowGrowth;
        entity.GetData<ComponentMapObjectData>()!.OnSelectSecond += Collect;
        // A new town greets the player with a harvest.
        if (!jobs.GotJob() && !jobs.GotDrop())
            jobs.SetDrop([new(jobs.RecipeList[entity.IDLocal % jobs.RecipeList.Count])]);
        Show(jobs);
        if (jobs.GetCurrentJob() is { } job)
            ShowGrowth(jobs, job);
    }

    protected override void OnDestroy()
    {
        if (entity == null)
            return;
        jobs.OnDropUpdate -= Show;
        jobs.OnProduceUpdate -= ShowGrowth;
        entity.GetData<ComponentMapObjectData>()!.OnSelectSecond -= Collect;
    }

    void Show(ComponentJobQueueData jobs)
    {
        if (jobs.GetDrop() is not [{ AsItem: { } item }, ..])
        {
            Bubbles.Hide(entity!.BubbleNode, nameof(Harvest), 0);
            return;
        }
        entity!.BubbleNode?.GroupAdd(nameof(Harvest), 0, true).Icon(item.Icon, BubbleType.Drop).AddOnClick(() => Collect(true));
        ShowStage(item, 1);
    }

    void ShowGrowth(ComponentJobQueueData jobs, EntityJob job)
    {
        if (job.AsItem != null)
            ShowStage(job.AsItem, 1 - (float)job.Timer / Math.Max(1, job.Length));
    }

    /// <param name="part">0 for seedlings, 1 for what is ripe.</param>
    void ShowStage(ItemData item, float part)
    {
        if (crop == null || !stages.TryGetValue(item, out var looks))
            return;
        var look = looks[(int)(part * (looks.Count - 1))];
        if (crop.Model == look)
            return;
        crop.Model = look;
        PopOnEnable.DoScaling(crop.Transform);
    }

    void Collect(bool isOwn)
    {
        if (!isOwn || jobs.GetDrop() is not [{ AsItem: { } item }, ..])
            return;
        if (!jobs.ClaimDropAll(false, null, DisplayType.Normal, ProcessMethod.Reject))
        {
            Refuse();
            return;
        }
        AudioController.Play("collect", 1);
        Effects.Play(entity!.BubbleNode!.Transform.Position, "WhitePuff");
        jobs.AddJob(item);
    }

    static void Refuse()
    {
        AudioController.Play("error", 1);
        Messages.ShowDialog("no_room".Localize(), answer =>
        {
            if (answer == 1)
                GUIManager.OpenWindow<MarketWindow>();
        }, "no_room_info".Localize(), "cancel".Localize(), "market".Localize());
    }
}
