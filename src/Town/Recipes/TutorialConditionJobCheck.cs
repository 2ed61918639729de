/*
 * Collects the job queues of the targets once, then checks them again whenever one begins or
 * finishes a job or its drop changes. Begin fills the list before it calls the base, as Holds and
 * Subscribe read it without a null check. Unsubscribe drops the list.
 */
namespace Tervik.Town.Recipes;

/// <summary>Waits until the targets are at work or not, and have something to collect or not.</summary>
[StageName("Conditions/JobCheck")]
public sealed class TutorialConditionJobCheck : TutorialCondition
{
    public enum CheckType : byte { No, Yes, Any }

    ComponentJobQueueData[]? targetedJobs;

    [Designer] CheckType GotJob { get; set; } = CheckType.Yes;
    [Designer] CheckType GotDrop { get; set; } = CheckType.Any;
    [Designer] bool OneIsEnough { get; set; } = true;

    protected override void Begin()
    {
        targetedJobs = [.. Targets.Select(target => target.GetData<ComponentJobQueueData>()).OfType<ComponentJobQueueData>()];
        base.Begin();
    }

    /// <summary>
    /// Targets without a queue are left out. If none has one, Exists gives false and TrueForAll
    /// gives true.
    /// </summary>
    protected override bool Holds() => OneIsEnough ? Array.Exists(targetedJobs!, IsMatching) : Array.TrueForAll(targetedJobs!, IsMatching);

    protected override void Subscribe()
    {
        foreach (var queue in targetedJobs!)
        {
            queue.OnProduceBegin += OnJob;
            queue.OnProduceFinish += OnJob;
            queue.OnDropUpdate += OnDrop;
        }
    }

    protected override void Unsubscribe()
    {
        foreach (var queue in targetedJobs ?? [])
        {
            queue.OnProduceBegin -= OnJob;
            queue.OnProduceFinish -= OnJob;
            queue.OnDropUpdate -= OnDrop;
        }
        targetedJobs = null;
    }

    /// <summary>
    /// Reads as (wanted == Yes) == has, so No with has = false compares false with false and holds.
    /// </summary>
    static bool IsWanted(CheckType wanted, bool has) => wanted == CheckType.Any || wanted == CheckType.Yes == has;

    bool IsMatching(ComponentJobQueueData queue) => IsWanted(GotJob, queue.GotJob()) && IsWanted(GotDrop, queue.GotDrop());

    void OnJob(ComponentJobQueueData queue, EntityJob job) => Check();

    void OnDrop(ComponentJobQueueData queue) => Check();
}
