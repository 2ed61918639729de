/*
 * Runs the strip from which the player drags a basket or a tool over plants. SetTargets and
 * SetUIInfo prepare the plants and what is offered; DragHandle then sends each touch to Harvest or
 * Use. Plants for which a tool is lacking wait in the start queue until the drag ends, when
 * BuyTools asks payment for them together. Afterwards the strip refreshes, closes, or gives way to
 * the progress window, depending on the tapped plant.
 */
namespace Tervik.Town.Plants;

/// <summary>The strip for plants: the basket while they bear fruit, and afterwards the tools that clear or revive them.</summary>
public sealed class UIPlantsInterface : UIFeedBase
{
    /// <summary>The categories that can be looked after in the same go.</summary>
    [Designer] string[] PossibleTargets = [];

    BonusItem? multitoolRef;
    BonusItem? fertilizerRef;

    /// <summary>What the basket takes along, as tags.</summary>
    int itemGroup;

    /// <summary>The one under the pointer, which was harvested already.</summary>
    EntityPlant? lastCollect;

    EntityPlant Plant => (EntityPlant)target!;

    protected override void OnWake()
    {
        base.OnWake();
        multitoolRef = VIP.GetBonusInfo<BonusItem>(VIP.BoosterType.Multitool);
        fertilizerRef = VIP.GetBonusInfo<BonusItem>(VIP.BoosterType.Fertilizer);
    }

    protected override void SetTargets(EntityBase entity)
    {
        var others = PossibleTargets.SelectMany(category => entity.Controller.GetEntities(Database.GetCategoryHash(category)));
        // The tapped plant comes first and is filtered out of the rest, so it is not listed twice.
        targets = [entity, .. others.Where(other => other != entity)];
    }

    protected override void SetUIInfo(FeedUIResult info)
    {
        // Harvest compares this mask with that of each drop: one shared tag is enough for the
        // basket to take it.
        itemGroup = targetJob!.RecipeList[0].Item.Data!.TagMask;
        if (Plant.IsDead)
        {
            info.Receipes = [new(Plant.ItemRequired!)];
            AddBonusToRecipes(info, multitoolRef);
            AddBonusToRecipes(info, fertilizerRef);
        }
        else if (targetJob.GotDrop())
            info.HarvestSprite = targetJob.Settings.CollectorImage;
        else
            info.ProgressbarTargets = [targetJob];
    }

    protected override void AddInCollectedItem(EntityBase? entity)
    {
        // The panel goes at the first plant only, so this must be asked before the base method
        // takes the plant in.
        if (!IsCollected)
            HidePanelAndItems();
        base.AddInCollectedItem(entity);
    }

    protected override bool DragHandle(SceneObject hitObject, int recipeId)
    {
        // Null means that the touch hit no target plant. Harvest still accepts that, since a drop
        // may lie apart from its plant, but a tool needs a plant.
        var plant = CheckPlantTargets(hitObject);
        // The first one is the one that was tapped.
        if (plant != null && (plant == lastCollect || plant != target && !IsCollected))
            return false;
        // A negative id stands for the basket, any other for the tool with that item id.
        return recipeId < 0 ? Harvest(hitObject, plant) : plant is { IsCollectable: true } && !IsInCollectedItem(plant) && Use(recipeId, plant);
    }

    protected override void DragHandleEmpty() => lastCollect = null;

    protected override void OnRecipeDragEnd(int recipeId, bool isCanceled)
    {
        lastCollect = null;
        if (HasStartQueue)
        {
            // The queue is taken and emptied before the base method ends the drag.
            BuyTools(recipeId, [.. TakeStartQueue().Cast<EntityPlant>()]);
            StartQueueClear();
        }
        base.OnRecipeDragEnd(recipeId, isCanceled);
        if (!IsOpened)
            return;
        ShowPanelAndItems();
        if (Plant.IsTemporary)
            Close();
        else if (Plant.GotDrop() || Plant.IsDead)
            UpdateUI();
        else
        {
            // Plant reads the target anew at each use, so the plant is held here before Close.
            var growing = Plant;
            Close();
            Open<UIProgressInterface>(growing);
        }
    }

    EntityPlant? CheckPlantTargets(SceneObject hitObject) =>
        EntityOf(hitObject) is EntityPlant plant && targets!.Contains(plant) ? plant : null;

    bool Harvest(SceneObject hitObject, EntityPlant? plant)
    {
        // Claiming comes last in the condition, so a drop of the wrong kind stays unclaimed.
        if (hitObject.Get<ITableItem>() is not { Drop: EntityDrop { AsItem: { } product } } icon || (product.TagMask & itemGroup) <= 0 || !icon.TryClaim())
            return false;
        // One touch is enough for a whole tree.
        while (plant != null && icon.TryClaim()) { }
        // Until the pointer reaches empty ground, DragHandle refuses this plant, so resting on it
        // does not harvest again.
        lastCollect = plant;
        AddInCollectedItem(plant);
        return true;
    }

    /// <summary>
    /// True means that the plant accepts this kind of tool, even if the player has none left: the
    /// plant then joins the queue. A booster that is not set up has a null id, which equals no
    /// tool.
    /// </summary>
    bool Use(int toolId, EntityPlant plant)
    {
        var isFertilizer = toolId == fertilizerRef?.Item?.ID;
        if (!isFertilizer && toolId != multitoolRef?.Item?.ID && toolId != plant.ItemRequired?.ID)
            return false;
        AddInCollectedItem(plant);
        var tool = Item.Get(toolId);
        if (!isFertilizer)
        {
            if (plant.Collect(forced: false, tool) == CollectResult.RequiredItemError)
                StartQueueAdd(plant, tool?.Icon ?? plant.ItemRequired?.Icon);
        }
        else if (PlayerItems.Current.RemoveItem(tool, 1, plant.ViewGameObject, DisplayType.Normal))
            plant.SetLives(plant.LivesMax);
        else
            StartQueueAdd(plant, tool?.Icon);
        return true;
    }

    void BuyTools(int toolId, List<EntityPlant> waiting)
    {
        var isFertilizer = toolId == fertilizerRef?.Item?.ID;
        PayForQueue([new(toolId, waiting.Count)], () =>
        {
            // Counts the plants on which the tool could not be used any more, and the tools for
            // them go to the player's items. With three waiting and one destroyed meanwhile, two
            // are treated and one tool is left.
            var left = waiting.Count(plant => !(isFertilizer ? Revive(plant) : !plant.IsDestroyed && plant.Collect(forced: true) == CollectResult.Success));
            if (left > 0)
                PlayerItems.Current.AddItem(toolId, left, null, ProcessMethod.NoCheck, DisplayType.Normal);
        });
    }

    static bool Revive(EntityPlant plant)
    {
        // A plant that lives again already must not use up a fertilizer, so it counts as a
        // failure.
        if (plant.IsDestroyed || !plant.IsDead)
            return false;
        plant.SetLives(plant.LivesMax);
        return true;
    }
}
