/*
 * Puts an icon and a text beside a dragged building through Set, or above a dragged recipe through
 * SetReciept. OnEnable waits for the end of a map drag, and SetReciept trades that for the end of
 * an item drag. The map handler goes when the bubble is disabled, while the recipe handler stays
 * until Set or OnDestroy takes it off.
 */
namespace Tervik.Town.Recipes;

/// <summary>Shows an item with a bonus while a building is dragged, or with a number while a recipe is.</summary>
public sealed class ItemBubble : BubbleText
{
    static readonly Vector3 besideBuilding = new(-1.5f, 0, 0), overRecipe = new(0, 0.5f, 0);

    [Designer] Image icon = null!;

    /// <summary>Carries the text and the icon.</summary>
    [Designer] Transform panesTransform = null!;

    public void Set(float bonus, Sprite? sprite)
    {
        DragItemPrefab.OnDragEnd -= OnRecipeeDragEnd;
        (icon.Sprite, panesTransform.LocalPosition) = (sprite, besideBuilding);
        Set(bonus);
    }

    public void SetReciept(int count, Sprite? sprite)
    {
        Map.OnDragEnd -= OnDragEnd;
        // Removing before adding keeps it at one subscription when SetReciept runs again on the
        // same bubble.
        DragItemPrefab.OnDragEnd -= OnRecipeeDragEnd;
        DragItemPrefab.OnDragEnd += OnRecipeeDragEnd;
        (icon.Sprite, panesTransform.LocalPosition) = (sprite, overRecipe);
        Set($"{count}");
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Map.OnDragEnd += OnDragEnd;
    }

    protected override void OnDisable()
    {
        Map.OnDragEnd -= OnDragEnd;
        base.OnDisable();
    }

    protected override void OnDestroy()
    {
        DragItemPrefab.OnDragEnd -= OnRecipeeDragEnd;
        base.OnDestroy();
    }

    void OnDragEnd(IMapObject thing, ref bool showConfirm) => Bubbles.Hide(Owner, 0);

    void OnRecipeeDragEnd(int itemId, bool isCanceled) => Bubbles.Hide(Owner, 0);
}
