namespace Tervik.Town.Bank;

/// <summary>Sells bundles for real money where there is a store, and everywhere items for other items.</summary>
public sealed class UIBank : WindowBase
{
    static BankPage? curPage;

    [Designer] GUIList items = null!;
    [Designer] Text titleText = null!;
    [Designer] List<BankPage> pages = [];

    bool adsSticker;
    Routine? loading;

    static UIBank() => Statics.OnReset(() => curPage = null);

    /// <summary>Opens the bank where it sells an item.</summary>
    public static void ShowPage(int itemId) => GUIManager.GetWindow<UIBank>()?.showPage(itemId);

    public static void Open(int itemId, bool adsSticker) => GUIManager.GetWindow<UIBank>()?.showPage(itemId, adsSticker);

    public static void Buy(VirtualGood? bundle)
    {
        if (bundle == null)
        {
            Log.Error("Bundle do not exists");
            return;
        }
        GUIManager.CloseWindow<UIBank>();
        Store.Buy(bundle.ShopTag);
    }

    /// <param name="source">From where the bought items fly to their counter.</param>
    public static void Buy(BankExchange exchange, SceneObject source) =>
        Payment.Pay(exchange.Price, () => PlayerItems.Current.AddItem(new Item(exchange.Item), source, ProcessMethod.NoCheck, DisplayType.Normal), null, source);

    /// <inheritdoc cref="ShowPage(int)"/>
    public void ShowPageOf(ItemData item) => showPage(item.ID);

    public override void _OpenUGUI() => showPage((curPage ?? pages[0]).itemId);

    public override void Initialize()
    {
        base.Initialize();
        Payment.OnBankWindowRequested = Answer;
    }

    protected override void OnDestroy()
    {
        if (Payment.OnBankWindowRequested == Answer)
            Payment.OnBankWindowRequested = null;
    }

    protected override void OnClose()
    {
        adsSticker = false;
        base.OnClose();
    }

    /// <summary>A running offer that has what the player lacks goes before the bank.</summary>
    void Answer(int itemId)
    {
        if (SpecialOffers.Offer?.MainGood?.Contains(itemId) ?? false)
            GUIManager.OpenWindow<UISuperOfferInterface>();
        else
            showPage(itemId, false);
    }

    void showPage(int itemId) => showPage(itemId, adsSticker);

    void showPage(int itemId, bool adsSticker)
    {
        Open();
        if (!IsOpened)
            return;
        this.adsSticker = adsSticker;
        // An item that no page has leads to the page that was open last, since an empty bank helps nobody.
        var page = pages.Find(page => page.itemId == itemId) ?? curPage ?? pages.FirstOrDefault();
        foreach (var other in pages)
        {
            other.button.SceneObject.IsOn = other.Exchanges.Count > 0 || GoodsOf(other).Count > 0;
            other.button.Init(other.icon, "", other == page, other.itemId, showPage);
        }
        if (page == null)
            return;
        curPage = page;
        titleText.Value = page.titleLocaleKey.Text ?? "";
        this.StartCoroutine(LoadRows(page), ref loading);
    }

    static List<VirtualGood> GoodsOf(BankPage page) => (BankBundles.list ?? []).FindAll(good => good.Page == page.pageName && good.CanPurchase);

    /// <summary>All rows take their places at once, and appear one after the other.</summary>
    IEnumerator LoadRows(BankPage page)
    {
        var goods = GoodsOf(page);
        items.Clear();
        items.Clear(goods.Count + page.Exchanges.Count, addLacking: true);
        foreach (var row in items)
            row.Transform.LocalScale = new(0.01f);
        yield return null;
        for (var i = 0; i < goods.Count + page.Exchanges.Count; i++)
        {
            var row = items.GetItem<BankItem>(i, true)!;
            if (i < goods.Count)
                row.Init(i, goods[i], page.icon, goods[i].Image, goods[i].Sticker, goods[i].PriceText, goods[i].Amount, adsSticker);
            else
                row.Init(page.Exchanges[i - goods.Count]);
            PopOnEnable.DoScaling(row.Transform);
            yield return Wait.Seconds(GUIItemAnimDelay.GetDelayForIndex(i) - (i > 0 ? GUIItemAnimDelay.GetDelayForIndex(i - 1) : 0));
        }
    }
}
