/*
 * Shows a trader's stock or cart as a list of boxes and passes the player's actions on to him.
 * Open stores the trader and calls Refresh, which writes the texts for the current tab and starts
 * two routines: one fills the boxes, the other follows the time or waits for new goods. Boxes come
 * back through Instance to change the cart or ask for a redraw. The trader has to be stored before
 * the base window opens, because OnOpen subscribes to his events and OnClose unsubscribes from
 * them.
 */
namespace Tervik.Town.Fair;

/// <summary>The trader's window: what he sells on one tab, what he takes with him on the other.</summary>
public sealed class UINewFestivalInterface : WindowWithMob
{
    public enum Mode { Buy, Sell }

    const float BoxPause = 0.1f;

    [Designer] Button actionButton = null!;
    [Designer] Button requestButton = null!;

    [Designer] Text title = null!;
    [Designer] Text header = null!;
    [Designer] Text bottomMessage = null!;
    [Designer] Text timeMessage = null!;

    /// <summary>On the action button, what it does and what that costs.</summary>
    [Designer] Text buttonText = null!;
    [Designer] Text buttonIconCount = null!;
    [Designer] Text requestButtonText = null!;
    [Designer] Text requestPriceText = null!;

    /// <summary>What the trader says.</summary>
    [Designer] Text bubbleMessage = null!;
    [Designer] Image requestPriceIcon = null!;
    [Designer] Image bubbleIcon = null!;
    [Designer] SceneObject timePanel = null!;
    [Designer] SceneObject buttonItemPanel = null!;
    [Designer] SceneObject requestPricePanel = null!;
    [Designer] GUIList itemList = null!;
    [Designer] GUIList tabs = null!;

    /// <summary>For each <see cref="Mode"/>.</summary>
    [Designer] Sprite[] tabImages = [];

    /// <summary>
    /// Not reset on closing, so the window opens again on the tab that was left.
    /// </summary>
    Mode mode;
    Routine? loadingRoutine, timerRoutine;

    static UINewFestivalInterface() => Statics.OnReset(() => Instance = null);

    public static UINewFestivalInterface? Instance { get; private set; }

    public EntityTrader? Trader { get; private set; }

    /// <summary>Whether a lesson has the word.</summary>
    public bool IsTextFixed { get; private set; }

    /// <summary>
    /// True when the window is open and drawn. False without a trader, when a trader who sells as a
    /// pack is away, or when the window can't open.
    /// </summary>
    public override bool Open(EntityBase _entity)
    {
        Trader = _entity as EntityTrader;
        if (Trader is not { } trader)
        {
            Log.Error("[UINewFestivalInterface] Trader не определен");
            return false;
        }
        if (trader is { IsAvailable: false, SellAsPack: true })
        {
            ShowAbsence(trader);
            return false;
        }
        // A refusal counts only while the window is closed. On an open window the call goes on to
        // the redraw, which AddItem and the callbacks rely on.
        if (!Open() && !IsOpened)
            return false;
        Refresh(false);
        return true;
    }

    public override void Initialize()
    {
        base.Initialize();
        Instance = this;
        actionButton.Clicked.Raised += DoAction;
        requestButton.Clicked.Raised += DoRequest;
    }

    public void Refresh() => Refresh(true);

    /// <summary>
    /// Rewards concern only the cart, so the stock tab is left as it is.
    /// </summary>
    public void Refresh(Item _item)
    {
        if (mode == Mode.Sell)
            Refresh(true);
    }

    /// <param name="_instant">Whether the boxes change at once, or appear one after the other.</param>
    public void Refresh(bool _instant)
    {
        // Stopped before the check below, so that no countdown goes on writing into an inactive
        // window.
        this.StopCoroutine(ref timerRoutine);
        if (!IsActive)
            return;
        // An instant redraw keeps the boxes and fills them again by position, while a gradual one
        // starts from an empty list.
        if (!_instant)
            itemList.Clear();
        ShowRequest();
        // Everything is switched on first, because ShowSale only hides what it doesn't need;
        // otherwise a part hidden there would stay hidden on the other tab.
        actionButton.SceneObject.IsOn = timePanel.IsOn = buttonItemPanel.IsOn = true;
        if (mode == Mode.Sell)
            ShowSale(Trader!);
        else
            ShowStock(Trader!);
        this.StartCoroutine(LoadBoxes(_instant), ref loadingRoutine);
    }

    /// <summary>Lets the trader say something until the window closes.</summary>
    public void SetText(string _text, Sprite? _icon)
    {
        // Makes ShowRequest leave the bubble and the request button alone at each redraw, until
        // OnClose clears it.
        IsTextFixed = true;
        Say(_text, _icon);
        requestButton.SceneObject.IsOn = false;
    }

    /// <summary>Puts something on the cart, or takes it off, and shows that.</summary>
    public void AddItem(Item? item, int index)
    {
        // A null item empties the slot.
        Trader!.SellingLoad(index, item);
        Open(Trader);
    }

    /// <summary>How many of an item are on the cart already, beside those of the one that is chosen.</summary>
    public double ItemInListCount(ItemData pItem, Item? _expection) =>
        Trader?.GetItemsSelling().Where(item => item.Data == pItem && !ReferenceEquals(item, _expection)).Sum(item => item.Count) ?? 0;

    /// <summary>
    /// On the stock tab the button hurries the new goods. On the cart tab it hurries a sale that is
    /// under way, or else sends the trader off, which needs at least one item loaded.
    /// </summary>
    public void DoAction()
    {
        var trader = Trader!;
        if (mode == Mode.Buy)
            trader.BuySpeedup();
        else if (!trader.IsSold)
            trader.SellSpeedup(true);
        else
        {
            if (trader.GetItemsSelling().Count > 0 && trader.Sell(false))
                Close();
            return;
        }
        Refresh(false);
    }

    /// <summary>Lets the player choose what the trader shall bring next.</summary>
    public void DoRequest()
    {
        var (trader, choice) = (Trader!, new Item());
        // Offers each kind once, and only up to the player's level. The amounts shown are cut to
        // whole numbers, so 3.7 owned appears as 3.
        var goods = trader.Generator?.RequestList.GetItems().Where(item => item.Level <= Player.Current.level).Distinct() ?? [];
        UIStorage.GetItemData(choice, () =>
        {
            if (choice.Data is { } item && trader.Request(item))
                Open(trader);
        }, null, [.. goods.Select(item => new Item(item, Math.Truncate(PlayerItems.Current.ItemCount(item.ID))))]);
    }

    public void OnTabClicked(int _i)
    {
        // The tab that is already shown is not drawn again.
        if (_i == (int)mode)
            return;
        mode = (Mode)_i;
        RefreshTabs();
        Refresh(false);
    }

    /// <summary>
    /// The position of a picture is the number of its mode, so tabImages must hold Buy at 0 and
    /// Sell at 1.
    /// </summary>
    public void RefreshTabs()
    {
        for (var i = 0; i < tabImages.Length; i++)
            tabs.GetItem<TabItem>(i, true)!.Init(tabImages[i], "", i == (int)mode, i, OnTabClicked);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        RefreshTabs();
        // Binds the overload without parameters, an instant redraw, while OnRewardReady below
        // binds the one that takes an item.
        Trader!.OnAvailable += Refresh;
        Trader.OnRewardReady += Refresh;
    }

    protected override void OnClose()
    {
        base.OnClose();
        this.StopCoroutine(ref loadingRoutine);
        this.StopCoroutine(ref timerRoutine);
        IsTextFixed = false;
        Trader!.OnAvailable -= Refresh;
        Trader.OnRewardReady -= Refresh;
    }

    /// <summary>Tells when the trader is back, and lets the player hurry him.</summary>
    void ShowAbsence(EntityTrader trader)
    {
        var isShown = GUIManager.GetWindow<UIProgressInterface>()!.Open(
            Clocks.ToTime(trader.NextAvailable), trader.NextAvailableDuration, trader.EntityData.Name.CapitalLocalize(), () =>
            {
                trader.SellSpeedup(true);
                Open(trader);
            }, trader.SellSpeedUpPrice, null);
        // When the progress window doesn't open, a short message says that the trader is busy.
        if (!isShown)
            SoaringText.Show(Language.Get("flyingship_busy"), 1);
    }

    void ShowRequest()
    {
        // The price is brought up to date even while a lesson holds the text.
        var price = Trader!.GetRequestPrice();
        requestPricePanel.IsOn = price is not null;
        if (price is not null)
            (requestPriceIcon.Sprite, requestPriceText.Value) = (price.Icon, price.Count.ToStringShortened());
        if (IsTextFixed)
            return;
        requestButton.SceneObject.IsOn = true;
        var requested = Trader.ItemRequested;
        Say(Language.Get(requested == null ? "fair_request_info" : "fair_request_item"), requested?.Icon);
        requestButtonText.Value = Language.Get(requested == null ? "fair_request_ask" : "fair_request_switch");
    }

    void Say(string text, Sprite? icon)
    {
        (bubbleMessage.Value, bubbleIcon.Sprite) = (text, icon);
        bubbleIcon.SceneObject.IsOn = icon != null;
    }

    void ShowStock(EntityTrader trader)
    {
        Describe("fair_import", "fair_import_text", "fair_import_time", "speed_up");
        buttonIconCount.Value = $"{trader.RestockPrice}";
        timeMessage.Value = Language.HourToString(Clocks.GetClosestHour(trader.RestockHours));
        this.StartCoroutine(WaitForGoods(trader), ref timerRoutine);
    }

    /// <summary>
    /// Three cases: goods that sell one by one, a pack that is away, and a pack still to be sent.
    /// Only the last lets the player send the trader, and it hides time and button while the cart
    /// is empty.
    /// </summary>
    void ShowSale(EntityTrader trader)
    {
        if (!trader.SellAsPack)
        {
            timePanel.IsOn = false;
            actionButton.SceneObject.IsOn = trader.SellSpeedUpPrice() > 0;
            Describe("fair_export", "fair_export_text", "fair_export_time", "speed_up");
            buttonIconCount.Value = trader.SellSpeedUpPrice().ToStringShortened();
            this.StartCoroutine(CountSale(trader), ref timerRoutine);
            return;
        }
        if (!trader.IsSold)
        {
            Describe("fair_export", "fair_export_text", "traderSellBottom", "traderSellSpeedup");
            this.StartCoroutine(CountAbsence(trader), ref timerRoutine);
            return;
        }
        var loaded = trader.GetItemsSelling();
        buttonItemPanel.IsOn = false;
        timePanel.IsOn = actionButton.SceneObject.IsOn = loaded.Count > 0;
        Describe("fair_export", "fair_export_text", loaded.Count > 0 ? "traderSellTime" : "traderSellEmpty", "traderDoSell");
        timeMessage.Value = loaded.Count > 0 ? Language.SecToTime(trader.GetWaitTime([.. loaded])) : "";
    }

    void Describe(string title, string header, string bottom, string button) =>
        (this.title.Value, this.header.Value, bottomMessage.Value, buttonText.Value) = (Language.Get(title), Language.Get(header), Language.Get(bottom), Language.Get(button));

    /// <summary>
    /// In seconds, and zero or less once he is due: 160 against a clock of 100 leaves 60.
    /// </summary>
    static long TimeLeft(EntityTrader trader) => Clocks.ToTime(trader.NextAvailable) - Clocks.time;

    /// <summary>
    /// Ends without a redraw; that comes from the trader's events.
    /// </summary>
    IEnumerator CountSale(EntityTrader trader)
    {
        for (var second = Wait.Seconds(1); TimeLeft(trader) > 0;)
        {
            bottomMessage.Value = $"{Language.Get("time_to_sell")} {Language.SecToTime(TimeLeft(trader))}";
            yield return second;
        }
    }

    IEnumerator CountAbsence(EntityTrader trader)
    {
        for (var second = Wait.Seconds(1); TimeLeft(trader) > 0;)
        {
            (timeMessage.Value, buttonIconCount.Value) = (Language.SecToTime(TimeLeft(trader)), trader.SellSpeedUpPrice().ToStringShortened());
            yield return second;
        }
        // If the time was over from the start, this pause keeps Refresh from starting the routine
        // again within the same call. While the trader is still on his way, it redraws frame by
        // frame.
        yield return null;
        Refresh(true);
    }

    /// <summary>New goods come with a save after their hour, whoever saves. A lesson may forbid it for a while.</summary>
    IEnumerator WaitForGoods(EntityTrader trader)
    {
        // The last entry serves as a mark. It is compared by reference, so a new entry counts as
        // new goods even with the same kind and number.
        var (shown, second) = (trader.Items.LastOrDefault(), Wait.Seconds(1));
        while (ReferenceEquals(trader.Items.LastOrDefault(), shown))
        {
            if (trader.IsRestockDue)
                Player.Current.Save(forced: false);
            yield return second;
        }
        Refresh(true);
    }

    IEnumerator LoadBoxes(bool isInstant)
    {
        var (count, pause) = (0, Wait.Seconds(BoxPause));
        foreach (var show in mode == Mode.Buy ? Stock() : Cart())
        {
            if (!isInstant)
                yield return pause;
            // Boxes are taken by position: five goods fill boxes 0 to 4, and the offer of a slot
            // gets box 5.
            show(itemList.GetItem<FestivalBoxItem>(count++, true)!);
        }
        yield return null;
        loadingRoutine = null;
    }

    /// <summary>
    /// Works on a copy of the list, since boxes may appear over several frames while the stock
    /// changes.
    /// </summary>
    IEnumerable<Action<FestivalBoxItem>> Stock() =>
        Trader!.Items.ToList().Select(goods => (Action<FestivalBoxItem>)(box => box.ShowBuy(goods))).Append(box => box.ShowSlotBuy(false));

    /// <summary>
    /// Slot and box share a number, which is what a box hands to AddItem as its index.
    /// </summary>
    IEnumerable<Action<FestivalBoxItem>> Cart() =>
        Enumerable.Range(0, Trader!.MaxSellItems).Select(slot => (Action<FestivalBoxItem>)(box => ShowSlot(box, slot))).Append(box => box.ShowSlotBuy(true));

    /// <summary>Takes off the cart what the player has used up meanwhile.</summary>
    void ShowSlot(FestivalBoxItem box, int slot)
    {
        var item = Trader!.SellingGetItem(slot);
        if (item is { TimerStarted: false })
        {
            // With 5 loaded and 3 left, the slot goes down to 3; with none left it is emptied and
            // drawn as such. Goods already on sale are not touched.
            item.Count = Math.Min(item.Count, PlayerItems.Current.ItemCount(item.id));
            if (item.Count <= 0)
                Trader.SellingLoad(slot, item = null);
        }
        if (item is null)
            box.ShowEmpty();
        else
            box.ShowLoaded(item);
    }
}
