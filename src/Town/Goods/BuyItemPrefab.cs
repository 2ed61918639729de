/*
 * Adds to an icon a button that buys what the player is short of. The Init with an item compares
 * its count with what he owns, then stores the purchase and shows the button only when something
 * is lacking. A click leads to Buy, which works from those stored values and Entry. The Init with
 * a colour withdraws the offer, so a reused icon starts without one.
 */
namespace Tervik.Town.Goods;

/// <summary>Something that is needed, with a button that buys what the player lacks of it.</summary>
public class BuyItemPrefab : MarkedItemPrefab
{
    [Designer] Button BuyItemButton = null!;
    [Designer] Text Price = null!;

    /// <summary>The button's looks: for goods with a price, and for money that the bank has.</summary>
    [Designer] SceneObject ForItems = null!;
    [Designer] SceneObject ForCurrency = null!;

    double buyCount;
    SceneObject? buyObject;
    Action? onBuy;

    public override void Init(DatabaseEntry? _entry, Color _color, string? _text, bool _isActive, bool _useFontColorSettings)
    {
        (buyCount, buyObject, onBuy) = (0, null, null);
        BuyItemButton.SceneObject.IsOn = false;
        base.Init(_entry, _color, _text, _isActive, _useFontColorSettings);
    }

    /// <param name="_buyObject">Where bought goods come from.</param>
    public void Init(Item? _item, Action? _onBuy, SceneObject? _buyObject)
    {
        if (_item is null)
        {
            Init(null, StandartColor, null, true, true);
            return;
        }
        var owned = PlayerItems.Current.ItemCount(_item.id);
        // Has to come before the purchase is stored, because an Init that reaches the override
        // above clears it.
        Init(_item.Data, _item.Count, owned, 0f, true);
        (buyCount, buyObject, onBuy) = (_item.Count, _buyObject, _onBuy);
        BuyItemButton.SceneObject.IsOn = owned < _item.Count;
        if (owned >= _item.Count)
            return;
        var isCurrency = _item.Data is { Settings.IsCurrency: true };
        (ForCurrency.IsOn, ForItems.IsOn) = (isCurrency, !isCurrency);
        // Only the missing part is priced: with 5 needed and 2 owned, that is 3.
        if (!isCurrency)
            Price.Value = GamePricing.ItemPrice(new Item(_item.Data, _item.Count - owned)).ToStringShortened();
    }

    protected override void OnWake()
    {
        base.OnWake();
        BuyItemButton.Clicked.Raised += Buy;
    }

    void Buy()
    {
        if (Entry is not ItemData item)
            return;
        // Money has no price here, so the bank opens for its number instead, and onBuy is not
        // handed on.
        if (item.Settings.IsCurrency)
            Payment.ShowBank(item.ID);
        else
            Payment.PurchaseShortage(new Item(item, buyCount), onBuy, null, buyObject, showBuyDialog: false);
    }
}
