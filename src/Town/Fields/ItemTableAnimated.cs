/*
 * Plays one animator state for the growth of a product or for the number waiting. Init subscribes
 * to the entity's job queue, and its events all lead to the Refresh without parameters, which
 * derives the state anew from the queue. The state last played is remembered, so that repeated
 * updates do not restart it; the begin and finish of a job clear that memory. TryClaim hands out
 * one piece at a time to whoever harvests.
 */
namespace Tervik.Town.Fields;

/// <summary>Shows by its looks how far a product has grown, and how many are left to take.</summary>
public sealed class ItemTableAnimated : Component, IEntityView, ITableItem
{
    [Designer] Animator Anims = null!;

    /// <summary>The states of a growing product, from first to last.</summary>
    [Designer] StringHashed[] StageAnimations = [];

    /// <summary>The states for no, one and more products. The last is for all beyond.</summary>
    [Designer] StringHashed[] DropCountAnimations = [];

    ComponentJobQueueData? owner;
    StringHashed? shown;

    public static bool AllowMulticollect => true;

    public EntityProduction? Drop => owner?.GetDrop().FirstOrDefault();

    public void Init(EntityBase? entity, EntityData data)
    {
        owner = entity?.GetData<ComponentJobQueueData>();
        // Without a queue nothing is subscribed, Drop is null and TryClaim returns false.
        if (owner == null)
            return;
        owner.OnProduceBegin += RefreshFull;
        owner.OnProduceFinish += ResetIndex;
        owner.OnProduceUpdate += Refresh;
        owner.OnDropUpdate += Refresh;
        shown = null;
        Refresh();
    }

    /// <summary>
    /// Takes a single piece of the first drop, and only for the current player. A false result
    /// tells callers that claim in a loop to stop.
    /// </summary>
    public bool TryClaim() => Drop is EntityDrop drop && owner!.Entity.Player.IsCurrent()
        && owner.ClaimDrop(drop, one: true, DisplayType.Normal, byType: false, putOnStore: true, ProcessMethod.Reject);

    /// <summary>
    /// Needs the owner that Init found, and throws without one.
    /// </summary>
    public void Refresh()
    {
        // A running job hides the number of waiting products. With three stages and a length of
        // 90, timer 90 gives 2 - 2 = 0, the first, and timer 1 gives 2 - 0 = 2, the last.
        var state = owner!.GetCurrentJob() is { } job
            ? ExList.GetClamped(StageAnimations, StageAnimations.Length - 1 - (int)((job.Timer - 1f) * StageAnimations.Length / job.Length), null!)
            : ExList.GetClamped(DropCountAnimations, (int)(Drop?.Count ?? 0), null!);
        if (state == null || state == shown)
            return;
        shown = state;
        Anims.Play(state.Hash);
    }

    protected override void OnDestroy()
    {
        if (owner == null)
            return;
        owner.OnProduceBegin -= RefreshFull;
        owner.OnProduceFinish -= ResetIndex;
        owner.OnProduceUpdate -= Refresh;
        owner.OnDropUpdate -= Refresh;
    }

    void RefreshFull(ComponentJobQueueData queue, EntityJob job)
    {
        // A new job plays its state from the start, even if that is the state already shown.
        shown = null;
        Refresh();
    }

    /// <summary>
    /// Plays nothing itself; the next Refresh will, whatever state it finds.
    /// </summary>
    void ResetIndex(ComponentJobQueueData queue, EntityJob job) => shown = null;

    void Refresh(ComponentJobQueueData queue) => Refresh();

    void Refresh(ComponentJobQueueData queue, EntityJob job) => Refresh();
}
