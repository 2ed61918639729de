/*
 * Fills a bubble with the icon, amount and bonus of the first recipe of a dragged building. Set
 * ties it to a view and subscribes to the map's drag events; each cell progress then redraws the
 * figures through SetHouseInfo, and the end of the drag hides the bubble. The handlers sit on
 * Map's events, so Hide, OnDestroy and the end of the drag all go through Ignore.
 */
namespace Tervik.Town.Recipes;

/// <summary>Tells what a producer makes while the player looks for a place for it.</summary>
public sealed class HouseHintBubble : Bubble
{
    [Designer] Image icon = null!;
    [Designer] Text textProfit = null!;
    [Designer] Text textBonus = null!;
    EntityView? entityView;

    ItemCraftData? Recipe =>
        entityView.OrNull()?.Entity is EntityProducer { jobs.RecipeList: [var first, ..] } ? first : null;

    /// <summary>0.25 reads +25%.</summary>
    public static string BonusText(float bonus) => $"+{MathF.Round(bonus * 100)}%";

    public void Set(EntityView view)
    {
        // Dropping the old handlers first keeps a second Set from subscribing twice.
        Ignore();
        entityView = view;
        if (view.Entity?.GetData<ComponentJobQueueData>() == null)
            return;
        if (Recipe is not { } recipe)
        {
            SceneObject.IsOn = false;
            return;
        }
        Map.OnDragEnd += OnDragEnd;
        Map.OnDragCellProgress += OnDragCellProgress;
        SetHouseInfo(new(recipe), []);
    }

    /// <param name="factors">Makes more or less of some items; null for none.</param>
    public void SetHouseInfo(EntityDrop drop, Dictionary<ItemData, float>? factors)
    {
        // An item missing from the factors counts as 1, and so does a null dictionary. With 2
        // pieces at 1.25 the product 2.5 rounds to the even 2, while the bonus reads +25%.
        var factor = drop.AsItem is { } item ? factors?.GetValueOrDefault(item, 1) ?? 1 : 1;
        icon.Sprite = drop.AsItem?.Icon;
        textProfit.Value = (factors == null ? drop.Count : Math.Round(drop.Count * factor)).ToStringShortened();
        textBonus.Value = BonusText(factor - 1);
    }

    public new void Hide()
    {
        Ignore();
        SceneObject.IsOn = false;
    }

    protected override void OnDestroy()
    {
        Ignore();
        base.OnDestroy();
    }

    void Ignore()
    {
        Map.OnDragEnd -= OnDragEnd;
        Map.OnDragCellProgress -= OnDragCellProgress;
    }

    void OnDragCellProgress(IMapObject thing, IReadOnlyList<Node> nodes, bool isAllowed)
    {
        if (Recipe is { } recipe)
            SetHouseInfo(new(recipe), []);
        else
            Hide();
    }

    void OnDragEnd(IMapObject thing, ref bool showConfirm)
    {
        Ignore();
        Bubbles.Hide(Owner, 0);
    }
}
