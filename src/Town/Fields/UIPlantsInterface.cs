/*
 * Handles dragging the basket or a tool over plants. SetUIInfo offers what suits the state of the
 * tapped plant: tools when it is dead, the basket when it has fruit, otherwise progress. During a
 * drag, DragHandle sends each hit to Harvest or Use, which note the plant as collected. Plants for
 * which the tool was lacking are queued, and OnRecipeDragEnd passes them on to be bought for, then
 * refreshes, closes or replaces the strip.
 */
namespace Tervik.Town.Fields;

/// <summary>The strip for plants: the basket while they bear fruit, and afterwards the tools that clear or revive them.</summary>
public sealed class UIPlantsInterface : UIToolsInterface
{
    BonusItem? multitoolRef;
    BonusItem? fertilizerRef;

    /// <summary>What the basket takes along, as tags.</summary>
    int itemGroup;

    /// <summary>The one under the pointer, which was harvested already.</summary>
    EntityPlant? lastCollect;

    EntityPlant Plant => (EntityPlant)target!;

    /// <summary>All its fruit.</summary>
    protected override IEnumerable<SceneObject?> Chosen => (target?.GetViewComponentsInChildren<ITableItem>() ?? []).OfType<Component>().Select(fruit => fruit.SceneObject);

    protected override void OnWake()
    {
        base.OnWake();
        multitoolRef = VIP.GetBonusInfo<BonusItem>(VIP.BoosterType.Multitool);
        fertilizerRef = VIP.GetBonusInfo<BonusItem>(VIP.BoosterType.Fertilizer);
    }

    protected override void SetUIInfo(FeedUIResult info)
    {
        // Needs at least one recipe with an item. Its tags decide which products the basket
        // accepts from all plants of this drag.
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

    protected override bool DragHandle(SceneObject hitObject, int recipeId)
    {
        // Null for a hit that is no plant or not among the targets. The basket may still take a
        // product there, but a tool does nothing.
        var plant = CheckPlantTargets(hitObject);
        // The first one is the one that was tapped.
        if (plant != null && (plant == lastCollect || plant != target && !IsCollected))
            return false;
        // A negative id stands for the basket. A tool works on dead plants only, and once on each
        // in a drag.
        return recipeId < 0 ? Harvest(hitObject, plant) : plant is { IsCollectable: true } && !IsInCollectedItem(plant) && Use(recipeId, plant);
    }

    /// <summary>
    /// Once the pointer has left, the same plant may be harvested again.
    /// </summary>
    protected override void DragHandleEmpty() => lastCollect = null;

    protected override void OnRecipeDragEnd(int recipeId, bool isCanceled)
    {
        lastCollect = null;
        // The id picks what is done to the queued plants: the fertilizer revives them, any other
        // tool clears them.
        BuyTools(recipeId, recipeId == fertilizerRef?.Item?.ID ? Revive : Clear);
        base.OnRecipeDragEnd(recipeId, isCanceled);
        // The base call may have closed the strip, and then there is nothing to refresh.
        if (!IsOpened)
            return;
        ShowPanelAndItems();
        if (Plant.IsTemporary)
            Close();
        else if (Plant.GotDrop() || Plant.IsDead)
            UpdateUI();
        else
        {
            // Plant reads the current target, so the plant is held here before closing.
            var growing = Plant;
            Close();
            Open<UIProgressInterface>(growing);
        }
    }

    EntityPlant? CheckPlantTargets(SceneObject hitObject) =>
        EntityOf(hitObject) is EntityPlant plant && targets!.Contains(plant) ? plant : null;

    bool Harvest(SceneObject hitObject, EntityPlant? plant)
    {
        // The last condition already claims a piece, so it must come after the checks. With three
        // pieces in an animated table, this takes one, the loop below two more, and the next claim
        // fails and ends it. Without a plant only this one is taken.
        if (hitObject.Get<ITableItem>() is not { Drop: EntityDrop { AsItem: { } product } } icon || (product.TagMask & itemGroup) <= 0 || !icon.TryClaim())
            return false;
        // One touch is enough for a whole tree.
        while (plant != null && icon.TryClaim()) { }
        lastCollect = plant;
        AddInCollectedItem(plant);
        return true;
    }

    bool Use(int toolId, EntityPlant plant)
    {
        // Without a fertilizer the right side is null, and no id equals it.
        var isFertilizer = toolId == fertilizerRef?.Item?.ID;
        if (!isFertilizer && toolId != multitoolRef?.Item?.ID && toolId != plant.ItemRequired?.ID)
            return false;
        // Noted before the outcome is known, so a plant whose tool is lacking is queued only once
        // while the pointer stays on it.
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

    static bool Revive(EntityCollectable plant)
    {
        // Checked again, since a plant may no longer be dead when its turn comes.
        if (!plant.IsCollectable)
            return false;
        plant.SetLives(plant.LivesMax);
        return true;
    }
}
