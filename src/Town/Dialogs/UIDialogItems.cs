/*
 * Rebuilds its rows at each Init, with Offer for an ItemListBuy and Show for other lists. A buy
 * list may hold only Items, since the cast throws on another icon.
 */
namespace Tervik.Town.Dialogs;

/// <summary>Items in a row below a message.</summary>
public sealed class UIDialogItems : UIDialogPart
{
    [Designer] Text Message = null!;
    [Designer] GUIList Items = null!;

    public override void Init(UIDialog owner, UIDialog.Data data, ref Action? onClosed)
    {
        var list = (UIDialog.ItemList)data;
        Message.SceneObject.IsOn = !string.IsNullOrEmpty(list.Message);
        Message.Value = list.Message ?? "";
        Items.Clear();
        foreach (var (index, icon) in list.Items.Index())
            if (list is UIDialog.ItemListBuy)
                Offer(Items.GetItem<BuyItemPrefab>(index, true)!, (Item)icon);
            else
                Show(Items.GetItem<ItemPrefab>(index, true)!, icon);
    }

    /// <summary>
    /// The callback sets up the same row again with the same item, so each call leaves a new
    /// callback in place.
    /// </summary>
    static void Offer(BuyItemPrefab row, Item item) => row.Init(item, () => Offer(row, item), Player.Current.SceneObject);

    static void Show(ItemPrefab row, ILabeledIcon icon)
    {
        if (icon is Item item)
            row.Init(item, false, true, true);
        else
            row.Init(icon, true, true);
    }
}
