namespace Tervik.Town.Fields;

/// <summary>Shows what grows on a field: in stages, ripe, and as it is harvested.</summary>
public sealed class EntityFarmView : Component, IEntityView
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

    ComponentJobQueueData? targetJob;

    /// <summary>The stage that is shown; -1 for none.</summary>
    int indexPrevious = -1;

    public void Init(EntityBase? entity, EntityData data)
    {
        // A field that is still being made looks the same, but nothing grows there.
        targetJob = (entity as EntityFarm)?.jobs;
        if (targetJob == null)
            return;
        targetJob.OnProduceBegin += SetAnimator;
        targetJob.OnProduceUpdate += Refresh;
        targetJob.OnProduceFinish += Finish;
        targetJob.OnDropClaimed += OnCollect;
        if (targetJob.GetCurrentJob() is { } job)
            SetAnimator(targetJob, job);
        else if (targetJob.GetDrop() is [var drop, ..])
        {
            SelectAnimator(drop);
            Anim.Play(ready);
        }
        else
            Anim.Play(idle);
    }

    protected override void OnDestroy()
    {
        if (targetJob == null)
            return;
        targetJob.OnProduceBegin -= SetAnimator;
        targetJob.OnProduceUpdate -= Refresh;
        targetJob.OnProduceFinish -= Finish;
        targetJob.OnDropClaimed -= OnCollect;
        targetJob = null;
    }

    void SetAnimator(ComponentJobQueueData queue, EntityJob job)
    {
        SelectAnimator(job);
        Refresh(queue, job);
    }

    void SelectAnimator(EntityProduction production)
    {
        indexPrevious = -1;
        var look = Array.FindLast(Animators, look => look.Item?.ID == production.ID);
        if (look == null)
            Log.Error($"No controller found for item {production.AsItem}");
        else
            (Anim.Transform.LocalScale, Anim.Transform.LocalPosition) = (new(look.scale), look.position);
        Anim.Controller = look?.Controller;
    }

    void Refresh(ComponentJobQueueData queue, EntityJob job)
    {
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
