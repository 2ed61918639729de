/*
 * Runs a plant through its cycle of growing, ripening and being harvested, for as long as it has
 * lives. Grow spends a life and queues one job; when the drops are claimed, Harvest calls Grow
 * again. Once no life, job or drop is left the plant counts as dead, and only then does it let
 * itself be collected. SetLives can end the cycle at once or set it going again.
 */
namespace Tervik.SDK.Entities;

/// <summary>A plant that bears fruit a few times. When it has none left it is dead and can be cleared away, or revived.</summary>
public class EntityPlant : EntityCollectable
{
    ComponentJobQueueData jobs = null!;

    public ItemData? Fruit { get; set; }

    /// <summary>Whether nothing grows on it any more.</summary>
    public bool IsDead => Lives == 0 && !jobs.GotJob() && !jobs.GotDrop();

    public override bool IsCollectable => IsDead;

    public override IEnumerable<string> FindMistakes(EntityData definition) =>
        definition.GetData<ComponentJobQueueData>() is { RecipeList.Count: > 0 } ? [] : ["a plant bears nothing without a \"recipeList\""];

    public bool GotDrop() => jobs.GotDrop();

    public override bool CanCollect() => IsDead && base.CanCollect();

    /// <summary>
    /// A plant that still lives refuses even a forced call.
    /// </summary>
    public override CollectResult Collect(bool forced, ItemData? tool = null) =>
        IsDead ? base.Collect(forced, tool) : CollectResult.UnknownError;

    public override void Start()
    {
        base.Start();
        Grow();
    }

    public override void SetLives(byte count)
    {
        base.SetLives(count);
        if (count == 0)
        {
            // A count of zero alone would leave a growing or ripe fruit, and IsDead would stay
            // false until that was gone.
            jobs.ClearJobs();
            jobs.ClearDrop();
            CurrentEntityState = EntityState.IDLE;
            return;
        }
        // If nothing grows or waits, this spends one of the new lives at once: a count of 3 leaves
        // 2 and a running job.
        Grow();
        if (!ViewObject.IsAlive())
            return;
        // The view is built anew, so nothing of its former animator state carries over.
        ViewObjectDestroy();
        ViewObjectCreate();
    }

    protected override void Init()
    {
        base.Init();
        jobs = GetData<ComponentJobQueueData>()!;
        jobs.OnProduceFinish += (_, _) => OnStateChanged(EntityState.IDLE);
        jobs.OnDropsClaimed += _ => Harvest();
        // Only the first recipe is ever grown. Without one Fruit stays null, and Grow does
        // nothing.
        Fruit = jobs.RecipeList.FirstOrDefault()?.Item.Data;
        if (jobs.RecipeList.Count == 0)
            Log.Error($"Fruit for {name} is not specified!");
    }

    protected override EntityState OnStateChanged(EntityState newState)
    {
        // Other states leave the animator alone, and so does a missing view. The state is handed
        // back unchanged in each case.
        if (!ViewObject.IsAlive() || newState is not (EntityState.IDLE or EntityState.NONE))
            return newState;
        if (IsDead)
            anims?.SetBool("IsDead", true);
        else
            anims?.SetBool("IsReady", GotDrop());
        return newState;
    }

    void Harvest()
    {
        CurrentEntityState = EntityState.NONE;
        Grow();
    }

    /// <summary>A life goes into every fruit.</summary>
    void Grow()
    {
        // The guard lets callers ask at any time: a second call while a fruit grows or waits costs
        // no life. The life is spent on planting, so the last fruit grows with Lives at 0 and can
        // still be harvested.
        if (GotDrop() || jobs.GotJob() || Lives == 0 || Fruit == null)
            return;
        Lives--;
        jobs.AddJob(Fruit);
    }
}
