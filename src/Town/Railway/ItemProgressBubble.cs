/*
 * Shows an item's icon with the owned and the needed count, and passes taps to the callback from
 * Init. While enabled for the current player it follows changes of the items.
 */
namespace Tervik.Town.Railway;

/// <summary>Tells how many of an item are needed and how many the player has.</summary>
public sealed class ItemProgressBubble : Bubble
{
    [Designer] Text CountText = null!;
    [Designer] Image ItemImage = null!;

    Item? myItem;
    Action? onTap;

    public void Init(Item item, Action? onTap)
    {
        (myItem, this.onTap) = (item, onTap);
        Refresh();
    }

    public void Refresh()
    {
        // OnEnable can come before Init, when there is no item yet.
        if (myItem == null)
            return;
        var owned = PlayerItems.Current.ItemCount(myItem.id);
        ItemImage.Sprite = myItem.Icon;
        CountText.Value = $"{owned}/{myItem.Count}";
        // Just enough is good: 5/5 counts as fulfilled, 4/5 does not.
        CountText.Color = myItem.Count <= owned ? GUIItem.GoodColor : GUIItem.BadColor;
    }

    public override void OnTap() => onTap?.Invoke();

    protected override void OnEnable()
    {
        base.OnEnable();
        if (Player.IsCurrent(Player.Active))
            PlayerItems.Current.ItemsUpdatedEvent += OnItemsUpdated;
        // Catches up on changes that were missed while the bubble was disabled.
        Refresh();
    }

    protected override void OnDisable()
    {
        PlayerItems.Current?.ItemsUpdatedEvent -= OnItemsUpdated;
        base.OnDisable();
    }

    void OnItemsUpdated(int id, double count)
    {
        if (id == myItem?.id)
            Refresh();
    }
}
