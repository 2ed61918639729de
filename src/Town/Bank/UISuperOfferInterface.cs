/*
 * Shows the running offer of SpecialOffers, which is asked for anew at each step and not kept.
 * TryOpen demands a main bundle, and OnOpen fills in prices, saving, time and items. Each tick
 * then moves the slider, or closes the window once the offer is gone.
 */
namespace Tervik.Town.Bank;

/// <summary>The running offer: what is in it, how much it saves and how long it lasts.</summary>
public sealed class UISuperOfferInterface : WindowBase
{
    [Designer] Text oldPrice = null!;
    [Designer] Text newPrice = null!;
    [Designer] Text saleText = null!;

    /// <summary>Comes and goes with the saving.</summary>
    [Designer] SceneObject salePanel = null!;

    /// <summary>What a bundle without boosters is all about, shown apart.</summary>
    [Designer] Text countText = null!;
    [Designer] Image icon = null!;

    [Designer] UITimeSlider slider = null!;
    [Designer] GUIList items = null!;

    /// <summary>Looks named for the tags of their bundles.</summary>
    [Designer] ModeSwitcher? modes;

    static OfferType? myOffer => SpecialOffers.Offer;

    public void BuyOffer()
    {
        // The offer may have ended since the window opened, so it is looked up again; the window
        // closes either way.
        if (myOffer?.MainGood is { } good)
            Store.Buy(good.ShopTag);
        else
            Log.Error("offer is null");
        Close();
    }

    protected override bool TryOpen() => myOffer?.MainGood != null;

    protected override void OnOpen()
    {
        if (myOffer is not { MainGood: { } good } offer)
            return;
        salePanel.IsOn = offer.SaleAmount > 0;
        (oldPrice.Value, newPrice.Value, saleText.Value) = (offer.BaseGood?.PriceText ?? "", good.PriceText, $"{offer.SaleAmount}%");
        slider.Set(SpecialOffers.Timeout - Clocks.time, offer.OfferTime, _instant: true);
        Clocks.OnTick += Tick;
        // When there is no look for the bundle's tag, mode 0 is taken, so the look of an earlier
        // offer doesn't stay.
        if (modes != null && !modes.SetMode(good.Tag))
            modes.Mode = 0;
        ShowGoods(good);
        base.OnOpen();
    }

    protected override void OnClose()
    {
        Clocks.OnTick -= Tick;
        base.OnClose();
    }

    void ShowGoods(VirtualGood good)
    {
        var goods = good.GetItems();
        // Without boosters the first item is shown large: of 500 gems and 2 keys, the gems go to
        // icon and count, and only the keys get a row. A bundle with boosters has all its items in
        // rows.
        var isApart = !good.GotBooster() && goods.Count > 0;
        icon.SceneObject.IsOn = countText.SceneObject.IsOn = isApart;
        if (isApart)
        {
            (icon.Sprite, countText.Value) = (goods[0].Icon, goods[0].Count.ToStringShortened());
            // Otherwise the item would be seen twice, apart and in the first row.
            goods.RemoveAt(0);
        }
        items.Clear();
        for (var i = 0; i < goods.Count; i++)
        {
            var row = items.GetItem<ItemPrefab>(i, true)!;
            row.index = i + 1;
            row.Init(goods[i], false, true, true);
        }
    }

    void Tick()
    {
        if (myOffer is { } offer)
            slider.Set(SpecialOffers.Timeout - Clocks.time, offer.OfferTime, _instant: false);
        else
            Close();
    }
}
