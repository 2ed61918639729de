/*
 * Draws one box of the trader's window and lets its mode decide what a tap does. The window calls
 * a Show method for each box it fills; these go through the private Show, then add a price or a
 * text where one is needed. A tap turns to the trader or to the item picker, after which the box
 * or the whole window is drawn again. Prices and taps reach the trader through the window's
 * Instance, so the window must have a trader by then.
 */
namespace Tervik.Town.Fair;

/// <summary>A box in the trader's window: goods to buy, goods to sell, or room for more of them.</summary>
public sealed class FestivalBoxItem : GUIItem, IClickHandler
{
    /// <summary>
    /// The mode switcher gets these as numbers, Empty as 0 up to Ready as 6, so a new order changes
    /// which look is shown.
    /// </summary>
    public enum Mode { Empty, Selected, Buy, Sold, Slot, Timer, Ready }

    [Designer] Text priceText = null!;
    [Designer] Text bottomText = null!;
    [Designer] Text countText = null!;
    [Designer] Image priceIcon = null!;
    [Designer] Image itemIcon = null!;
    [Designer] Button? unloadButton;

    /// <summary>Has a look for each mode.</summary>
    [Designer] ModeSwitcher modeSwitcher = null!;

    /// <summary>What is shown. For a box to be bought an entry of the stall, or none for one of the cart.</summary>
    Item? _myItem;
    bool isSellSlot;

    public Mode currentMode { get => (Mode)modeSwitcher.Mode; private set => modeSwitcher.Mode = (int)value; }

    static UINewFestivalInterface Owner => UINewFestivalInterface.Instance!;
    static EntityTrader Trader => Owner.Trader!;

    public void ShowEmpty()
    {
        Show(null, Mode.Empty);
        bottomText.Value = Language.Get("empty");
    }

    /// <summary>
    /// Goods whose time is up become Ready and can be tapped for the reward. Goods still on sale
    /// stay Selected, but have no unload button and ignore taps.
    /// </summary>
    public void ShowLoaded(Item _item)
    {
        Show(_item, _item is EntityTrader.ItemTimed { TimerReached: true } ? Mode.Ready : Mode.Selected);
        SetPrice(Trader.GetSellPrice(_item));
        unloadButton?.SceneObject.IsOn = _item is EntityTrader.ItemTimed { TimerStarted: false };
    }

    public void ShowCoin(Item _item) => ShowLoaded(_item);

    public void ShowBuy(EntityTrader.ItemFlagged _item)
    {
        Show(_item, _item.IsBought ? Mode.Sold : Mode.Buy);
        if (_item.IsBought)
            bottomText.Value = Language.Get("sold");
        else
            SetPrice(Trader.GetBuyPrice(_item));
    }

    public void ShowSlotBuy(bool _isSellSlot)
    {
        isSellSlot = _isSellSlot;
        Show(null, Mode.Slot);
        SetPrice(_isSellSlot ? Trader.SellSlotPrice : Trader.BuySlotPrice);
    }

    public void SetPrice(Item _item) => (priceText.Value, priceIcon.Sprite) = (_item.Count.ToStringShortened(), _item.Icon);

    public void OnPointerClick(PointerEvent pointer) => OnTap();

    public void OnTap()
    {
        AudioController.Play(AudioController.SoundUITap, 1);
        if (currentMode == Mode.Empty)
            Pick(new());
        else if (currentMode == Mode.Selected && _myItem is EntityTrader.ItemTimed { TimerStarted: false } loaded)
            Pick(loaded);
        else if (currentMode == Mode.Buy && _myItem is EntityTrader.ItemFlagged goods && Trader.Buy(goods, false, null))
            ShowBuy(goods);
        else if (currentMode == Mode.Slot)
            BuySlot();
        else if (currentMode == Mode.Ready)
        {
            Trader.GetReward();
            Owner.Refresh();
        }
    }

    public void DoUnload()
    {
        ShowEmpty();
        Owner.AddItem(null, index);
    }

    protected override void OnWake() => unloadButton?.Clicked.Raised += DoUnload;

    void Show(Item? item, Mode mode)
    {
        Init();
        (_myItem, currentMode) = (item, mode);
        itemIcon.Sprite = item?.Icon;
        countText.Value = item?.Count.ToStringShortened() ?? "";
        itemIcon.Material = mode == Mode.Sold ? Materials.Get(MaterialType.Grayscale) : null;
        // Boxes are used again, so the button is switched off for each mode; ShowLoaded may switch
        // it on afterwards.
        unloadButton?.SceneObject.IsOn = false;
    }

    void BuySlot()
    {
        if (isSellSlot)
            Trader.BuySellSlot();
        else
            Trader.BuyStockSlot();
        // Redraws whether or not the slot was bought, as the result is not looked at.
        Owner.Refresh();
    }

    /// <summary>Lets the player choose what goes into the box, and how many of it.</summary>
    void Pick(Item item)
    {
        // The picker and the cart get the same item object, which also lets ItemInListCount leave
        // it out by reference.
        var (window, trader) = (Owner, Trader);
        UIStorage.GetItem(item, () => window.AddItem(item, index), () => window.Open(trader), kind => trader.GetMaxSellCount(kind), trader.GetSellPrice, window.ItemInListCount);
    }
}
