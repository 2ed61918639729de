/*
 * Works out the next hint from the present state instead of remembering the last one. UpdateStage
 * clears the hints and permissions, then leads either through the shop or to the place on the map.
 * In the shop the checks go from the outside in: window, tab, page, card in sight, and then the
 * drag. Each step says its line, points with an arrow or a hand, and allows the objects it needs.
 * The event handlers of the lesson call it again whenever one of these conditions may have
 * changed.
 */
namespace Tervik.Town.Shop;

// What the player is to do next, and how he is shown that.
partial class TutorialPrefabBuyItem
{
    static readonly Curve back = new(Ease.BackInOut);

    /// <summary>
    /// May be called at any time and any number of times, since it starts from nothing. Waiting for
    /// the thing to become available leads through the shop just like shopping does.
    /// </summary>
    void UpdateStage()
    {
        if (IsComplete)
            return;
        Hush();
        GameCamera.Disallow(this);
        if (state == State.Placing)
            LeadToPlace();
        else if (state != State.End)
            LeadThroughShop();
    }

    void LeadThroughShop()
    {
        var shop = ShopWindow.instance;
        // A shop that is closing counts as closed. Without a path no tab could be named, so then
        // too the player is sent to the shop button.
        if (shop is not { IsOpened: true, isClosing: false } || path == null)
        {
            ShowPosition(false);
            if (ShopButton.Instance.OrNull() is { } button)
                LeadTo(button.Button, TextClickShop, TutorialPosition.OverHead, UnblockOpenPart);
        }
        else if (!shop.IsCategorySelected(path))
            LeadTo(shop.GetCategoryObject(path), TextSelectCategory, TutorialPosition.TopRight, isInRow: true);
        else if (!shop.IsSubcatSelected(path))
            LeadTo(shop.GetSubcategoryObject(path), TextSelectSubcategory, TutorialPosition.TopRight, isInRow: true);
        else if (!shop.IsInSight(Entity))
            GameCamera.Allow(this, GameCamera.Restrictions.None, [shop.Items.Scroller.Content!.SceneObject]);
        else if (shop.GetItemObject(path) is { } card)
            LeadOutOfShop(card);
    }

    /// <param name="isInRow">Whether an arrow beside it would hide others that could be meant.</param>
    void LeadTo(Button? button, StringLocale line, TutorialPosition position, bool andAll = false, bool isInRow = false)
    {
        ShowPosition(false);
        Say(line, position, andAll);
        // With no button to point at, the line is still said, but no arrow is shown and nothing
        // more is allowed.
        if (button == null)
            return;
        // In a row the arrow is set off downwards instead of sideways, where the neighbours are.
        if (isInRow)
            FloatingGUI.ArrowShow(Root, button.Transform, -Vector3.UnitY, 180);
        else
            FloatingGUI.ArrowShow(Root, button.Transform, Vector3.UnitX, -90);
        GameCamera.Allow(this, andAll ? GameCamera.Restrictions.Everything : GameCamera.Restrictions.None, [button.SceneObject]);
    }

    /// <summary>A hand drags the card to where the thing belongs.</summary>
    void LeadOutOfShop(ShopItem card)
    {
        FloatingGUI.HandBegin(Root, card.Transform, back, Vector3.Zero);
        // The hand's goal is chosen by rank: the parent if there is one, then the anchor, and with
        // neither just a short way off from the card. The camera is moved only for the first two,
        // as the third has no place on the map.
        if (FindParent() is { } parent)
        {
            GameCamera.Instance.Show(parent.ViewObjectWorldPosition, 0, false);
            FloatingGUI.HandAppend(Root, parent, back, Vector3.Zero);
        }
        else if (preferedPositionTrans == null)
            FloatingGUI.HandAppend(Root, card.Transform, back, new(3, -1, 0));
        else
        {
            ShowPosition(true);
            GameCamera.Instance.Show(PreferedPosition, 0, false);
            GameCamera.Instance.Zoom(GameCamera.ZoomLevel.Normal, false);
            FloatingGUI.HandAppend(Root, preferedPositionTrans, back, Vector3.Zero);
        }
        // The card's parent is allowed along with the card itself.
        GameCamera.Allow(this, GameCamera.Restrictions.None, [card.SceneObject, card.Transform.Parent!.SceneObject]);
        Say(TextBuyObject, TutorialPosition.TopRight);
    }

    /// <summary>
    /// The counterpart of LeadOutOfShop once the site is on the map: the hand now starts at the
    /// site, with the same rank of parent before anchor.
    /// </summary>
    void LeadToPlace()
    {
        Say(TextConfirmBought, TutorialPosition.Top);
        ShowPosition(true);
        // While nothing is being dragged, the line and the picture have to do.
        if (Map.DraggedObject is not { } site)
            return;
        FloatingGUI.HandBegin(Root, site.Transform, back, Vector3.Zero);
        if (FindParent() is { } parent)
            FloatingGUI.HandAppend(Root, parent, back, Vector3.Zero);
        else if (preferedPositionTrans != null)
            FloatingGUI.HandAppend(Root, preferedPositionTrans, back, Vector3.Zero);
        // The site's bubbles are a node of their own and have to be allowed separately, where the
        // view has them.
        List<SceneObject> allowed = [site.SceneObject];
        if ((site as MapObject)?.View.BubbleNode is { } bubbles)
            allowed.Add(bubbles.SceneObject);
        // Moving and zooming stay open here, so that the player can reach a place out of view.
        GameCamera.Allow(this, GameCamera.Restrictions.Zoom | GameCamera.Restrictions.Move, allowed);
    }

    /// <summary>Where it lives, such as the yard of an animal.</summary>
    EntityBase? FindParent() => PlayerEntities.Current.GetEntity(entityShopData?.GetParent(Player.Current));
}
