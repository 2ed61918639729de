/*
 * Runs the feeding strip by dragging. SetTargets turns the chosen entity into the animals to
 * serve, and SetUIInfo decides from their job queues what is offered. During a drag DragHandle
 * passes what is hit to OnRecieptEnter, which empties or feeds it at once or, when the ingredients
 * can't be taken, puts it in a start queue; OnRecipeDragEnd works that queue off and builds the
 * strip anew. Jobs that begin or end rebuild it as well, but not during a drag.
 */
namespace Tervik.Town.Animals;

/// <summary>The strip for the animals of a yard: the basket for what they have made, and what they eat.</summary>
public sealed class UIFeedAnimalInterface : UIFeedBase
{
    /// <summary>Of the time that a booster makes shorter.</summary>
    [Designer] Color bonusColor = Color.White;

    /// <summary>The animal that was fed under the booster last, until the player has seen what it saves.</summary>
    EntityBase? entityForEffect;

    static bool IsBoosted => VIP.BoosterIsUnlocked(VIP.BoosterType.ReduceAnimalTime);

    /// <summary>The whole yard.</summary>
    protected override IEnumerable<SceneObject?> Chosen => (targets ?? []).Select(animal => animal.ViewGameObject);

    protected override void OnOpen()
    {
        OnClosed += CloseWithProgress;
        base.OnOpen();
    }

    protected override void OnClose()
    {
        OnClosed -= CloseWithProgress;
        base.OnClose();
    }

    /// <summary>
    /// A yard answers with the job data of its animals' definition, so this works for an empty yard
    /// too.
    /// </summary>
    protected override ComponentJobQueueData? JobsOf(EntityBase entity) =>
        entity is EntityYard yard ? yard.UnitType?.GetData<ComponentJobQueueData>() : base.JobsOf(entity);

    protected override void SetTargets(EntityBase entity)
    {
        // An animal in a yard stands for the whole yard. For an empty yard the targets stay as
        // they are and the shop opens at its kind of animal.
        if ((entity as EntityYard ?? (entity as EntityAnimal)?.Yard) is not { } yard)
            targets = [entity];
        else if (yard.Units.Count > 0)
            targets = [.. yard.Units];
        else if (yard.UnitType != null)
            GUIController.ShowShop(yard.UnitType);
    }

    protected override void SetUIInfo(FeedUIResult info)
    {
        var queues = targetJobs!.OfType<ComponentJobQueueData>().ToList();
        var gotDrops = queues.Exists(queue => queue.GotDrop());
        // Free is an animal with neither product nor job. With one ready, one digesting and one
        // free, basket, recipes and progress bar are all asked for; with all digesting only the
        // bar is, and AutoClose is set.
        var gotFree = queues.Exists(queue => !queue.GotDrop() && !queue.GotJob());
        info.ShowRecipeComponent = true;
        (info.HarvestActive, info.RecipesActive) = (gotDrops, gotFree);
        (info.HarvestSprite, info.Receipes) = (queues[0].Settings.CollectorImage, queues[0].RecipeList);
        if (queues.Exists(queue => !queue.GotDrop() && queue.GotJob()))
            info.ProgressbarTargets = [.. queues];
        info.AutoClose = !gotDrops && !gotFree;
    }

    protected override void AfterInit()
    {
        if (GUIManager.GetOpened<UIProgressInterface>() is not { } progress || targetJobs?.Any(jobs => jobs?.GotJob() == true) != true)
            return;
        progress.SetTimeTextColor(IsBoosted ? bonusColor : Color.White);
        // The effect waits until the progress window shows the boosted animal, then plays once.
        if (!IsBoosted || entityForEffect == null || !progress.GetTargets().Contains(entityForEffect))
            return;
        progress.PlayBonusEffect();
        entityForEffect = null;
    }

    protected override bool DragHandle(SceneObject hitObject, int recipeId)
    {
        if (target == null || EntityOf(hitObject) is not { } animal || animal.EntityData.Category != target.EntityData.Category)
            return false;
        if (OnRecieptEnter(recipeId, animal))
            HidePanelAndItems();
        return true;
    }

    protected override void OnRecipeDragEnd(int recipeId, bool isCanceled)
    {
        IsCollected = false;
        ShowPanelAndItems();
        if (HasStartQueue)
        {
            StartQueueJobStart(recipeId);
            StartQueueClear();
        }
        if (IsOpened && !isCanceled)
            Init(target);
    }

    protected override void AddJob(ItemCraftData recipe, EntityBase entity)
    {
        var duration = DecorBonusAbility.Shorten(recipe.Time, VIP.BoosterType.ReduceAnimalTime);
        // The ingredients were taken before the job is added, so a refused job gives them back.
        if (entity.GetData<ComponentJobQueueData>()!.AddJob(duration, recipe.Item.id, recipe.Item.Count) == null)
            PlayerItems.Current.AddItems(recipe.Components, entity.ViewGameObject, ProcessMethod.NoCheck, DisplayType.Normal);
        else if (IsBoosted)
            entityForEffect = entity;
    }

    protected override void OnProduceBegin(ComponentJobQueueData queue, EntityJob job) => Rebuild();

    protected override void OnProduceEnd(ComponentJobQueueData queue, EntityJob job) => Rebuild();

    void CloseWithProgress(WindowBase closed)
    {
        if (closed is UIProgressInterface && !IsDragging)
            Close();
    }

    void Rebuild()
    {
        // A drag keeps the strip as it is; OnRecipeDragEnd catches up unless the drag was
        // cancelled.
        if (!IsDragging && IsOpened)
            Init(target);
    }

    bool OnRecieptEnter(int recipeId, EntityBase animal)
    {
        if (IsInCollectedItem(animal))
            return false;
        var jobs = animal.GetData<ComponentJobQueueData>()!;
        // A negative id is the basket, not a recipe.
        if (recipeId < 0)
            return OnBasketEnter(animal, jobs);
        if (animal.EntityData != target!.EntityData || jobs.GetJobs().Count > jobs.GetQueueSlots() || jobs.GotDrop())
            return false;
        // Marked before paying, so that passing over the same animal again doesn't charge twice.
        AddInCollectedItem(animal);
        if (jobs.GetRecipe(recipeId) is not { } recipe)
        {
            Log.Error($"Can't find recipe for item with it {recipeId}");
            return false;
        }
        if (PlayerItems.Current.RemoveItems(recipe.Components, animal.ViewGameObject, DisplayType.Normal))
            AddJob(recipe, animal);
        else
            StartQueueAdd(animal, recipe.Components[0].Icon);
        return true;
    }

    bool OnBasketEnter(EntityBase animal, ComponentJobQueueData jobs)
    {
        // Without room it offers a larger storage by itself.
        if (!jobs.ClaimDropAll(onlyAll: true, null, DisplayType.Normal, ProcessMethod.Reject))
            return false;
        // Marked only after the claim, so a refused animal can be tried again in the same drag.
        AddInCollectedItem(animal);
        return true;
    }
}
