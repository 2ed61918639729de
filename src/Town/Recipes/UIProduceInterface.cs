/*
 * Turns a tap on a producer into a mode, and a drag across producers into started jobs or
 * collected goods. SetTargets picks the mode and gathers similar producers behind the tapped one,
 * then SetUIInfo fills the strip to match. While the player drags, DragHandle serves one producer
 * per hit; OnRecipeDragEnd then starts what was queued, moves on through ShowNext or closes. The
 * mode changes only in SetTargets, so the other steps rely on that having run.
 */
namespace Tervik.Town.Recipes;

/// <summary>
/// The strip for producers of one kind: recipes for those that rest, the basket for those with something to collect,
/// and the time left for those at work.
/// </summary>
public class UIProduceInterface : UIFeedBase
{
    public enum Mode { Timer, Collect, BeginJob }

    /// <summary>Squared; how far the camera goes to the next one.</summary>
    const float NextReach = 100;

    /// <summary>The categories of which all at work are shown together.</summary>
    [Designer] string[] massSelectCategories = [];

    [Designer] SceneObject? vipBadge;
    [Designer] SceneObject? vipIndicator;

    /// <summary>What there is to do with the one that was tapped.</summary>
    public Mode mode { get; private set; }

    static bool IsVIP => VIP.BoosterIsUnlocked(VIP.BoosterType.Subscribtion);

    protected override void OnClose()
    {
        base.OnClose();
        SetActiveVIPElements(false);
    }

    protected override void ShowPanelAndItems()
    {
        base.ShowPanelAndItems();
        SetActiveVIPElements(IsVIP);
    }

    protected override void HidePanelAndItems()
    {
        base.HidePanelAndItems();
        SetActiveVIPElements(false);
    }

    protected void SetActiveVIPElements(bool isActive)
    {
        vipBadge?.IsOn = isActive;
        vipIndicator?.IsOn = isActive;
    }

    protected override void SetTargets(EntityBase entity)
    {
        var tapped = (EntityProducer)entity;
        // Work is tested first, so a producer that is working and also has something ready shows
        // its timer.
        mode = tapped.IsWorking() ? Mode.Timer : tapped.IsReady() ? Mode.Collect : Mode.BeginJob;
        if (mode == Mode.Timer && !massSelectCategories.Contains(tapped.EntityData.Settings.CategoryName))
        {
            targets = [tapped];
            return;
        }
        // The tapped one is left out here because it is put in front below. IsAlike reads the
        // mode, which must be set by now.
        var alike = tapped.Controller.GetEntities<EntityProducer>(tapped.EntityData.Category).FindAll(other => other != tapped && IsAlike(other, tapped));
        if (mode == Mode.Timer)
            GameCamera.Instance.SortByDistance(alike, tapped.ViewObjectWorldPosition);
        targets = [tapped, .. alike];
    }

    protected override void SetUIInfo(FeedUIResult info)
    {
        SetActiveVIPElements(mode == Mode.BeginJob && IsVIP);
        if (mode == Mode.Collect)
            info.HarvestSprite = targetJob!.Settings.CollectorImage;
        else if (mode == Mode.Timer)
            (info.ProgressbarTargets, info.AutoMainTarget) = ([.. targetJobs!.OfType<ComponentJobQueueData>()], false);
        else
            info.Receipes = GetRecipes();
    }

    /// <summary>Those that the player has or gets first, come first.</summary>
    protected List<ItemCraftData>? GetRecipes() =>
        targetJob is { RecipeList: [_, ..] recipes } ? [.. recipes.OrderBy(recipe => recipe.Level)] : null;

    protected override bool DragHandle(SceneObject hitObject, int recipeId)
    {
        // Each producer is served once per sweep: one already noted as collected is refused.
        if (EntityOf(hitObject) is not EntityProducer producer || !targets!.Contains(producer) || IsInCollectedItem(producer))
            return false;
        // The sweep begins at the field that was tapped.
        if (target is EntityProducer { IsField: true } && producer != target && !IsCollected)
            return false;
        // Timer mode ends here, since it neither begins nor collects anything.
        if (!(mode == Mode.BeginJob ? Begin(producer, recipeId) : mode == Mode.Collect && producer.IsReady() && producer.TryCollect(null)))
            return false;
        HidePanelAndItems();
        AddInCollectedItem(producer);
        return true;
    }

    /// <summary>
    /// The panel comes back first because DragHandle hid it. A canceled drag, or one that served
    /// nobody, leaves it open for another try.
    /// </summary>
    protected override void OnRecipeDragEnd(int recipeId, bool isCanceled)
    {
        ShowPanelAndItems();
        if (isCanceled || !IsCollected)
            return;
        if (HasStartQueue)
        {
            StartQueueJobStart(recipeId);
            StartQueueClear();
            Close();
        }
        else if (mode == Mode.Timer || !ShowNext(mode == Mode.Collect ? FindNearestDropless : FindNearestJobless))
            Close();
    }

    /// <summary>Goes on to the nearest target that meets a condition; false when none does.</summary>
    protected bool ShowNext(Func<EntityBase, bool> condition)
    {
        // The condition is checked again on every target, as the sweep has just changed the state
        // of some.
        if (GameCamera.Instance.FindNearest(targets!, condition) is not { } next)
            return false;
        SwitchFirstTarget(next);
        if (next.GetData<ComponentMapObjectData>()?.mapObject is { } place)
        {
            SelectionHighlight.instance?.ShowHighlight(place, false);
            GameCamera.Instance.Show(place, 0, false);
        }
        ShowPanelAndItems();
        return true;
    }

    /// <summary>
    /// False only for a producer that isn't idle. One that can't start the recipe yet joins the
    /// start queue and still counts as served, so OnRecipeDragEnd can deal with the whole queue at
    /// once.
    /// </summary>
    bool Begin(EntityProducer producer, int recipeId)
    {
        if (!producer.IsIdle())
            return false;
        if (producer.EntityData.GetRecipe(Item.Get(recipeId)) is not { } recipe)
            return true;
        if (producer.CanStart(recipe))
            producer.StartJob(recipe);
        else
            StartQueueAdd(producer, recipe.Item.Icon);
        return true;
    }

    static bool FindNearestJobless(EntityBase entity) =>
        IsNear(entity) && entity.GetData<ComponentJobQueueData>() is { } jobs && !jobs.GotDrop() && !jobs.GotJob();

    static bool FindNearestDropless(EntityBase entity) => IsNear(entity) && entity.GetData<ComponentJobQueueData>() is { } jobs && jobs.GotDrop();

    /// <summary>
    /// Compares squares, which saves a root: 6 and 8 units away on two axes give 36 + 64 = 100,
    /// still near, while 7 and 8 give 113, too far.
    /// </summary>
    static bool IsNear(EntityBase entity) => Vector3.DistanceSquared(entity.ViewObjectWorldPosition, GameCamera.PointCamera()) <= NextReach;

    /// <summary>
    /// At work is demanded only in Timer mode. Otherwise producers in any state become targets, and
    /// DragHandle and ShowNext sort out those that fit.
    /// </summary>
    bool IsAlike(EntityProducer other, EntityProducer tapped) =>
        (mode != Mode.Timer || other.IsWorking()) && other.jobs.Settings.CollectorImage == tapped.jobs.Settings.CollectorImage;
}
