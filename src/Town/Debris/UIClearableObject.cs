/*
 * Lets the player rub an EntityClearable away by dragging a tool over its pieces. The drag's start
 * and end open and close the clearing on the heap, with the panel hidden in between, and the
 * heap's OnClearEnd decides whether the strip closes.
 */
namespace Tervik.Town.Debris;

/// <summary>The strip with the tool that rubs a heap away.</summary>
public sealed class UIClearableObject : UIFeedBase
{
    EntityClearable? Heap => target as EntityClearable;

    protected override void SetTargets(EntityBase entity)
    {
        if (entity is not EntityClearable heap)
            return;
        targets = [heap];
        // Removed before it is added, so setting the same heap again leaves a single subscription.
        heap.OnClearEnd -= OnCleared;
        heap.OnClearEnd += OnCleared;
    }

    protected override void SetUIInfo(FeedUIResult info) => info.HarvestSprite = targetJob!.Settings.CollectorImage;

    protected override void OnRecipeDragStart(int recipeId)
    {
        base.OnRecipeDragStart(recipeId);
        Heap?.ClearingBegin();
        HidePanelAndItems();
    }

    /// <summary>
    /// Only pieces of the heap this strip was opened for count; the result of Rub is passed on.
    /// </summary>
    protected override bool DragHandle(SceneObject hitObject, int recipeId) =>
        hitObject.Get<ClearableObjectItem>() is { } piece && piece.Owner.Owner == target && piece.Rub();

    protected override void OnRecipeDragEnd(int recipeId, bool isCanceled)
    {
        base.OnRecipeDragEnd(recipeId, isCanceled);
        ShowPanelAndItems();
        Heap?.ClearingEnd();
    }

    protected override void OnClose()
    {
        base.OnClose();
        (OpenTarget as EntityClearable)?.OnClearEnd -= OnCleared;
    }

    void OnCleared(bool isCleared)
    {
        // An unfinished clearing leaves the strip open for another try.
        if (!isCleared)
            return;
        targets = null;
        Close();
    }
}
