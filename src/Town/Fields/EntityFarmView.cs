/*
 * Drives the animator of a field from the events of its job queue. Listen subscribes and then
 * brings the view to the state the queue is already in, so a field seen in the middle of a job
 * looks right at once; Ignore takes back the same four handlers. A new job first selects the look
 * of its crop and then its stage, while later updates change only the stage. The stage last shown
 * is kept, so that updates within one stage do not restart its animation.
 */
namespace Tervik.Town.Fields;

/// <summary>Shows what grows on a field: in stages, ripe, and as it is harvested.</summary>
public sealed class EntityFarmView : ViewOf<EntityFarm>
{
    /// <summary>How one crop is shown.</summary>
    public sealed class JobAnimator
    {
        [Designer] public ItemData? Item { get; private set; }
        [Designer] public AnimatorController? Controller { get; private set; }
        [Designer] public float scale { get; private set; } = 1;
        [Designer] public Vector3 position { get; private set; }
    }

    static readonly int idle = NameHash.Of("idle"), ready = NameHash.Of("ready"), harvest = NameHash.Of("harvest");
    static readonly int[] grow = [NameHash.Of("grow_1"), NameHash.Of("grow_2")];

    [Designer] Animator Anim = null!;
    [Designer] JobAnimator[] Animators = [];

    /// <summary>The stage that is shown; -1 for none.</summary>
    int indexPrevious = -1;

    protected override void Listen(EntityFarm owner)
    {
        var jobs = owner.jobs;
        jobs.OnProduceBegin += SetAnimator;
        jobs.OnProduceUpdate += Refresh;
        jobs.OnProduceFinish += Finish;
        jobs.OnDropClaimed += OnCollect;
        // A running job wins over a waiting drop. A drop found here needs its look selected first,
        // because no begin event will come for it.
        if (jobs.GetCurrentJob() is { } job)
            SetAnimator(jobs, job);
        else if (jobs.GetDrop() is [var drop, ..])
        {
            SelectAnimator(drop);
            Anim.Play(ready);
        }
        else
            Anim.Play(idle);
    }

    protected override void Ignore(EntityFarm owner)
    {
        var jobs = owner.jobs;
        jobs.OnProduceBegin -= SetAnimator;
        jobs.OnProduceUpdate -= Refresh;
        jobs.OnProduceFinish -= Finish;
        jobs.OnDropClaimed -= OnCollect;
    }

    void SetAnimator(ComponentJobQueueData queue, EntityJob job)
    {
        SelectAnimator(job);
        Refresh(queue, job);
    }

    void SelectAnimator(EntityProduction production)
    {
        // Forgetting the stage makes the next Refresh play one, even if the new crop starts in the
        // stage the last one ended in.
        indexPrevious = -1;
        // If a crop is listed twice, the last entry wins. Without any entry the controller becomes
        // null, while scale and position stay as the crop before left them.
        var look = Array.FindLast(Animators, look => look.Item?.ID == production.ID);
        if (look == null)
            Log.Error($"No controller found for item {production.AsItem}");
        else
            (Anim.Transform.LocalScale, Anim.Transform.LocalPosition) = (new(look.scale), look.position);
        Anim.Controller = look?.Controller;
    }

    void Refresh(ComponentJobQueueData queue, EntityJob job)
    {
        // The timer runs down, and the first third of the job is stage 0, the rest stage 1. With a
        // length of 90, timer 61 gives 2 - 2 = 0, timer 60 gives 2 - 1 = 1, and timer 30 gives 2 -
        // 0, which is clamped to 1.
        var stage = Math.Clamp(2 - (int)((job.Timer - 1f) * 3 / job.Length), 0, 1);
        if (stage == indexPrevious)
            return;
        indexPrevious = stage;
        Anim.Play(grow[stage]);
        if (VIP.BoosterIsUnlocked(VIP.BoosterType.Subscribtion))
            DropAnimator.PlayParticleEffect(job.ID, -1, SceneObject, DisplayType.Normal);
    }

    void Finish(ComponentJobQueueData queue, EntityJob job) => Anim.Play(ready);

    void OnCollect(ComponentJobQueueData queue, EntityDrop drop)
    {
        Anim.Play(harvest);
        Effects.Play(Transform.Position, "Crumbs");
    }
}
