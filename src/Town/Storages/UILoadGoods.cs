/*
 * Holds the player's current choice of item and count while UIStorage is used for selecting.
 * UIStorage calls Init with the item to fill in and the callbacks, then SelectItem for each icon
 * tapped; the buttons change the count within its bounds. The choice reaches the caller's item
 * only in AcceptItem. Closing the storage before that reports a cancel, and closing it in either
 * case clears the request.
 */
using System.Globalization;

namespace Tervik.Town.Storages;

/// <summary>Shows the item that the player chooses in the storage, and lets him say how many of it.</summary>
public sealed class UILoadGoods : Component
{
    /// <summary>
    /// Stands in when the caller sets no limit; MostOf still caps it by what the player holds.
    /// </summary>
    const double NoLimit = 999;

    [Designer] Button sendOrder = null!;
    [Designer] Image itemImage = null!;
    [Designer] Text itemNameText = null!;
    [Designer] SceneObject emptyText = null!;

    /// <summary>The number chosen and the most that can be. Its parent, like that of the price, shows only where a number is wanted.</summary>
    [Designer] Text itemLoadProgressText = null!;
    [Designer] Text priceText = null!;

    [Designer] Button upButton = null!;
    [Designer] Button downButton = null!;
    [Designer] Button maxButton = null!;

    /// <summary>Subscribers see the numbers here.</summary>
    [Designer] SceneObject vipBadge = null!;
    [Designer] Text vipCurCount = null!;
    [Designer] Text vipMaxCount = null!;

    Item? itemTarget;
    Action? onSelected, onCanceled;
    Func<ItemData, double> itemLimiter = NoLimiter;
    Func<Item, Item> priceCalculator = ValueOf;
    Func<ItemData, Item, double> loadedCount = NothingLoaded;
    bool showCountSelector;
    ItemData? itemSelected;
    double currentCount, currentMax;

    static UILoadGoods() => Statics.OnReset(() => Instance = null);

    public static UILoadGoods? Instance { get; private set; }

    /// <summary>Asks for a choice, in place of whoever asked before.</summary>
    /// <param name="item">Where the choice begins, and where it is written.</param>
    public void Init(
        Item item, bool showCountSelector, Action? onSelected, Action? onCanceled,
        Func<ItemData, double>? itemLimiter, Func<Item, Item>? priceCalculator, Func<ItemData, Item, double>? loadedCount)
    {
        (itemTarget, this.showCountSelector, this.onSelected, this.onCanceled) = (item, showCountSelector, onSelected, onCanceled);
        (this.itemLimiter, this.priceCalculator, this.loadedCount) = (itemLimiter ?? NoLimiter, priceCalculator ?? ValueOf, loadedCount ?? NothingLoaded);
        (itemSelected, currentCount) = (null, item.Count);
        // With itemSelected just cleared, any given item counts as a new one, so its name, icon
        // and maximum are set up. The starting count comes from the caller's item.
        SelectItem(item.Data);
    }

    /// <summary>
    /// Shows an item, or the invitation to pick one for null. Does nothing unless a request is
    /// open.
    /// </summary>
    public void SelectItem(ItemData? item)
    {
        if (itemTarget is not { } target)
            return;
        var isOther = item != itemSelected;
        itemSelected = item;
        sendOrder.SceneObject.IsOn = item != null;
        emptyText.IsOn = item == null;
        itemImage.SceneObject.IsOn = item != null;
        if (item == null)
        {
            (itemNameText.Value, currentCount, currentMax) = (Language.Get("loadgoods_pick"), 0, 0);
            SetProgress();
            return;
        }
        var held = PlayerItems.Current.GetItem(item.ID)?.Count ?? 1;
        // Applies to the same item tapped again too, so a count never stays above what is held or
        // allowed.
        currentCount = Math.Min(currentCount, Math.Min(held, itemLimiter(item)));
        if (isOther)
        {
            (itemNameText.Value, itemImage.Sprite) = (item.Name.CapitalLocalize(), item.Icon);
            currentMax = MostOf(item, target);
            // A new item starts with at least 1 if any can be taken: a count of 0 with a maximum
            // of 5 becomes 1, and 8 becomes 5. With a maximum of 0 it stays 0.
            currentCount = currentMax > 0 ? Math.Clamp(currentCount, 1, currentMax) : 0;
        }
        SetProgress();
    }

    public void Up()
    {
        if (currentCount < currentMax)
            currentCount++;
        SetProgress();
    }

    /// <summary>
    /// Goes down to 0, although a newly selected item starts at 1.
    /// </summary>
    public void Down()
    {
        if (currentCount > 0)
            currentCount--;
        SetProgress();
    }

    public void UpMax()
    {
        // Works out the maximum afresh, as the stock may have changed since the item was selected.
        if (itemSelected != null && itemTarget is { } target)
            currentCount = MostOf(itemSelected, target);
        SetProgress();
    }

    /// <summary>Hands over the choice. Whoever gets it may close the storage, which must not count as giving up then.</summary>
    public void AcceptItem()
    {
        if (itemTarget is not { } target)
            return;
        (target.Data, target.Count) = (itemSelected, Math.Min(Math.Max(currentCount, 0), currentMax));
        // The callbacks are taken out before the call: if it closes the storage, OnStorageClosed
        // finds no onCanceled to run.
        var accept = onSelected;
        (onSelected, onCanceled) = (null, null);
        accept?.Invoke();
    }

    public void OnStorageClosed()
    {
        // Everything is reset before the callback runs, so that a new request made by it isn't
        // wiped afterwards.
        var cancel = onCanceled;
        (itemSelected, itemTarget, onSelected, onCanceled) = (null, null, null, null);
        (itemLimiter, priceCalculator, loadedCount) = (NoLimiter, ValueOf, NothingLoaded);
        cancel?.Invoke();
    }

    public void SetProgress()
    {
        var isCounted = itemSelected != null && showCountSelector;
        // The parents go on or off with the need for a count; SetActiveVIPElements then picks
        // which of the texts inside is seen.
        itemLoadProgressText.Transform.Parent!.SceneObject.IsOn = priceText.Transform.Parent!.SceneObject.IsOn = isCounted;
        itemLoadProgressText.Value = string.Create(CultureInfo.InvariantCulture, $"{currentCount}/{currentMax}");
        // The calculator returns an item whose Count is the price. It isn't asked for a count of
        // 0.
        priceText.Value = currentCount > 0 ? priceCalculator(new Item(itemSelected, currentCount)).Count.ToStringShortened() : "0";
        SetActiveVIPElements(VIP.BoosterIsUnlocked(VIP.BoosterType.Subscribtion));
    }

    public void SetActiveVIPElements(bool active)
    {
        vipBadge.IsOn = vipCurCount.SceneObject.IsOn = vipMaxCount.SceneObject.IsOn = active;
        itemLoadProgressText.SceneObject.IsOn = !active;
        vipCurCount.Value = string.Create(CultureInfo.InvariantCulture, $"{currentCount}/");
        vipMaxCount.Value = currentMax.ToStringShortened();
    }

    protected override void OnWake()
    {
        Instance = this;
        sendOrder.Clicked.Raised += AcceptItem;
        maxButton.Clicked.Raised += UpMax;
        upButton.Clicked.Raised += Up;
        downButton.Clicked.Raised += Down;
        // Needs a UIStorage among its parents, whose closing ends the request.
        GetInParents<UIStorage>(withInactive: true)!.OnThisClosed += OnStorageClosed;
    }

    /// <summary>What is taken elsewhere may be spent meanwhile, and nobody can take less than nothing.</summary>
    double MostOf(ItemData item, Item target) => Math.Max(0, Math.Min(itemLimiter(item), PlayerItems.Current.ItemCount(item.ID) - loadedCount(item, target)));

    static double NoLimiter(ItemData item) => NoLimit;

    /// <summary>
    /// The default price is the basic price times the count, in coins: 3 items at 4 each make 12.
    /// Without item data it is 0.
    /// </summary>
    static Item ValueOf(Item item) => new(item.Data == null ? null : Item.Coin, (item.Data?.BasicPrice ?? 0) * item.Count);

    static double NothingLoaded(ItemData item, Item target) => 0;
}
