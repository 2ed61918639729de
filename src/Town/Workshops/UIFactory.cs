/*
 * Joins the common produce interface to a TaskPanel for one entity. Changes of the queue all end
 * in OnQueueUpdate, which redraws the panel and the notice to collect. A recipe let go reaches
 * OnRecipeDragEnd, which tries to start it.
 */
namespace Tervik.Town.Workshops;

/// <summary>The strip for a single workshop, with its queue. A recipe that is pulled out begins there, wherever it is let go.</summary>
public sealed class UIFactory : UIProduceInterface
{
    [Designer] TaskPanel TaskPanel = null!;

    /// <summary>Asks the player to collect first.</summary>
    [Designer] Text? attentionText;

    /// <summary>A workshop with something to collect hands it out instead.</summary>
    public override bool Open(EntityBase entity)
    {
        if (entity is not EntityProducer producer || !producer.IsReady())
            return base.Open(entity);
        producer.TryCollect(null);
        return false;
    }

    protected override void OnWake()
    {
        base.OnWake();
        TaskPanel.Close();
        attentionText?.SceneObject.IsOn = false;
    }

    protected override void OnOpen()
    {
        // Comes before the base, so that the panel is on and its button connected when the base's
        // opening code runs.
        TaskPanel.Open();
        base.OnOpen();
    }

    protected override void OnClose()
    {
        TaskPanel.Close();
        attentionText?.SceneObject.IsOn = false;
        base.OnClose();
    }

    /// <summary>
    /// Just this workshop is the target, not others of its kind.
    /// </summary>
    protected override void SetTargets(EntityBase entity) => targets = [entity];

    protected override void SetUIInfo(FeedUIResult info) => info.Receipes = GetRecipes();

    protected override void AfterInit() => OnQueueUpdate();

    protected override void OnProduceEnqueue(ComponentJobQueueData queue, EntityJob job) => OnQueueUpdate();

    protected override void OnProduceEnd(ComponentJobQueueData queue, EntityJob job) => OnQueueUpdate();

    protected override void OnQueueUpdate()
    {
        if (targetJob == null)
            return;
        TaskPanel.Init(targetJob);
        // EntityBusiness reports that its drop isn't full, so the notice stays hidden for it.
        attentionText?.SceneObject.IsOn = target is EntityProducer producer && producer.DropIsFull();
    }

    /// <summary>
    /// Left empty on purpose of the override: the job starts on release, not on pulling.
    /// </summary>
    protected override void OnRecipeDragStart(int recipeId) { }

    protected override void OnRecipeDragEnd(int recipeId, bool isCanceled)
    {
        if (isCanceled || target is not EntityProducer producer)
            return;
        // The checks run from left to right, so StartJob is tried only with a free place and room
        // for the product, and the sound needs its success.
        if (producer.IsIdle() && !producer.DropIsFull() && producer.StartJob(Item.Get(recipeId)))
            AudioController.Play("pop", 1);
        TaskPanel.Refresh();
    }
}
