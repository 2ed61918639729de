/*
 * Offers the tool a collectable needs, and the multitool, to be dragged over several things in one
 * go. DragHandle collects each piece it passes and queues those for which the tool is lacking;
 * when the drag ends, BuyTools offers to pay for the whole queue at once. Opening can be held back
 * until a quest has begun.
 */
namespace Tervik.Town.Debris;

/// <summary>The strip with the tools that clear things away.</summary>
public sealed class UIGarbageInterface : UIToolsInterface
{
    [Designer] bool IsQuestRequired;

    /// <summary>Until it has begun there is no panel.</summary>
    [Designer] QuestData? QuestRequired;

    /// <summary>Says so.</summary>
    [Designer] StringLocale OnBlockedMessage = new();

    /// <summary>Works on everything.</summary>
    [Designer] ItemData? multitool;

    public override bool Open(EntityBase entity)
    {
        if (!IsQuestRequired || Player.Current.Quests()!.IsPlayingOrComplete(QuestRequired))
            return base.Open(entity);
        SoaringText.Show(OnBlockedMessage.Text ?? "", 1);
        return false;
    }

    protected override void SetTargets(EntityBase entity)
    {
        // Something that needs no tool gets no targets here; SetUIInfo relies on a required item
        // being there.
        if (((EntityCollectable)entity).ItemRequired != null)
            base.SetTargets(entity);
    }

    protected override void SetUIInfo(FeedUIResult info)
    {
        info.Receipes = [new(((EntityCollectable)target!).ItemRequired!)];
        info.HideHighLevelItems = false;
        AddBonusToRecipes(info, multitool);
    }

    protected override bool DragHandle(SceneObject hitObject, int recipeId)
    {
        // The first one is the one that was tapped.
        if (CheckGarbage(hitObject, recipeId) is not { } garbage || !IsCollected && garbage != target)
            return false;
        // Marked before collecting, whatever comes of it, so CheckGarbage refuses the same piece
        // when the drag passes over it again.
        AddInCollectedItem(garbage);
        var tool = Item.Get(recipeId);
        // Only a missing tool puts the piece in the queue. Other results are left as they are, and
        // the piece still counts as handled.
        if (garbage.Collect(forced: false, tool) == CollectResult.RequiredItemError)
            StartQueueAdd(garbage, tool?.Icon ?? garbage.ItemRequired?.Icon);
        return true;
    }

    protected override void OnRecipeDragEnd(int recipeId, bool isCanceled)
    {
        // Clear collects by force once the purchase is paid. Bought tools whose piece is already
        // destroyed or fails to collect are given to the player.
        BuyTools(recipeId, Clear);
        base.OnRecipeDragEnd(recipeId, isCanceled);
    }

    /// <summary>
    /// Null unless the piece is collectable, among the targets, not yet marked in this drag, and
    /// the dragged item is its own tool or the multitool.
    /// </summary>
    EntityCollectable? CheckGarbage(SceneObject hitObject, int itemId) =>
        EntityOf(hitObject) is EntityCollectable { IsCollectable: true } garbage && targets!.Contains(garbage)
        && !IsInCollectedItem(garbage) && (itemId == garbage.ItemRequired?.ID || itemId == multitool?.ID) ? garbage : null;
}
