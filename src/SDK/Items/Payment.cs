namespace Tervik.SDK.Items;

/// <summary>
/// Takes prices from the player. Missing goods can be bought with gems; for missing currencies the bank opens.
/// Each payment ends with one of the caller's two actions.
/// </summary>
public static class Payment
{
    public delegate void RequestConfirmationDelegate(List<Item> items, Action onAccept, Action? onDecline, Item price);

    public delegate void RequestHelpDelegate(
        List<Item> items, Action? onAccept, Action? onDecline, Item price, SceneObject? targetGO, string helpTargetId);

    const float DidPaidSeconds = 0.5f;

    static bool didPaid;
    static Routine? didPaidCoroutine;

    static Payment() => Statics.OnReset(() =>
    {
        (OnBankWindowRequested, OnConfirmationRequested, OnHelpRequested) = (null, null, null);
        (didPaid, didPaidCoroutine) = (false, null);
    });

    /// <summary>Opens the bank where it sells this item.</summary>
    public static Action<int>? OnBankWindowRequested { get; set; }

    /// <summary>Asks the player whether to buy the missing items for gems.</summary>
    public static event RequestConfirmationDelegate? OnConfirmationRequested;

    /// <summary>The same, with the choice to ask friends for help.</summary>
    public static event RequestHelpDelegate? OnHelpRequested;

    /// <summary>Whether gems were paid just now. Goods bought with them are no news to the player.</summary>
    public static bool DidPaid
    {
        get => didPaid;
        set
        {
            didPaid = value;
            if (value)
                Player.Current.StartCoroutine(ForgetPayment(), ref didPaidCoroutine);
        }
    }

    static PlayerItems Inventory => PlayerItems.Current;

    public static void Pay(Item item, Action? payAcceptedFunc, Action? payDeclinedFunc, SceneObject? obj) =>
        Pay([item], payAcceptedFunc, payDeclinedFunc, obj);

    /// <summary>Offers to buy what is missing, except for a price in a single currency.</summary>
    public static void Pay(IReadOnlyList<Item> items, Action? payAcceptedFunc, Action? payDeclinedFunc, SceneObject? obj) =>
        Pay(items, payAcceptedFunc, payDeclinedFunc, obj, showBuyDialog: items is not [var single] || !IsCurrency(single), DisplayType.Normal);

    public static void Pay(Item item, Action? payAcceptedFunc, Action? payDeclinedFunc, SceneObject? obj, bool showBuyDialog) =>
        Pay([item], payAcceptedFunc, payDeclinedFunc, obj, showBuyDialog, DisplayType.Normal);

    /// <param name="showBuyDialog">Whether to ask before missing goods are bought.</param>
    public static void Pay(
        IReadOnlyList<Item>? items, Action? payAcceptedFunc, Action? payDeclinedFunc, SceneObject? obj, bool showBuyDialog, DisplayType displayType)
    {
        if (FindShortage(items, payAcceptedFunc, payDeclinedFunc, obj, displayType) is not { } shortage)
            return;
        var price = PriceOf(shortage);
        if (showBuyDialog)
            ShowBuyDialog(shortage, () => TryPay(items!, price, payAcceptedFunc, payDeclinedFunc, obj), payDeclinedFunc, price);
        else
            TryPay(items!, price, payAcceptedFunc, payDeclinedFunc, obj);
    }

    /// <summary>Lets the player ask for help with what is missing. Whoever helps takes over both actions.</summary>
    public static void Pay(IReadOnlyList<Item> items, Action? payAcceptedFunc, Action? payDeclinedFunc, SceneObject? obj, string helpTargetId)
    {
        if (FindShortage(items, payAcceptedFunc, payDeclinedFunc, obj, DisplayType.Normal) is { } shortage)
            ShowBuyDialog(shortage, payAcceptedFunc, payDeclinedFunc, PriceOf(shortage), obj, helpTargetId);
    }

    /// <summary>Takes the items as far as the player has them, and the price in gems for the rest.</summary>
    public static void TryPay(IReadOnlyList<Item> items, Item price, Action? payAcceptedFunc, Action? payDeclinedFunc, SceneObject? obj)
    {
        // Gems among the items can't pay for the missing ones as well.
        if (!TakeGems(price, price.Count + GemsAmong(items), payDeclinedFunc, obj))
            return;
        foreach (var item in items)
            Inventory.RemoveItem(item.id, Math.Min(Inventory.ItemCount(item.id), item.Count), obj, DisplayType.Normal);
        payAcceptedFunc.Execute();
    }

    public static void PurchaseShortage(Item item, Action? payAcceptedFunc, Action? payDeclinedFunc, SceneObject? obj, bool showBuyDialog) =>
        PurchaseShortage([item], payAcceptedFunc, payDeclinedFunc, obj, showBuyDialog);

    /// <summary>Buys what is missing and takes nothing else.</summary>
    public static void PurchaseShortage(
        IReadOnlyList<Item> items, Action? payAcceptedFunc, Action? payDeclinedFunc, SceneObject? obj, bool showBuyDialog)
    {
        if (Inventory.NotEnought(items) is not { } shortage)
        {
            payAcceptedFunc.Execute();
            return;
        }
        var price = PriceOf(shortage);
        var gemsKept = GemsAmong(items);
        if (showBuyDialog)
            ShowBuyDialog(shortage, () => TryPurchaseShortage(shortage, price, payAcceptedFunc, payDeclinedFunc, obj, gemsKept), payDeclinedFunc, price);
        else
            TryPurchaseShortage(shortage, price, payAcceptedFunc, payDeclinedFunc, obj, gemsKept);
    }

    /// <param name="gemsKept">How many gems must be left for what is paid next.</param>
    public static void TryPurchaseShortage(
        IReadOnlyList<Item> shortage, Item price, Action? payAcceptedFunc, Action? payDeclinedFunc, SceneObject? obj, double gemsKept = 0)
    {
        if (!TakeGems(price, price.Count + gemsKept, payDeclinedFunc, obj))
            return;
        Inventory.AddItems(shortage, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        payAcceptedFunc.Execute();
    }

    public static void ShowBank(int itemId) => OnBankWindowRequested?.Invoke(itemId);

    public static void ShowBuyDialog(List<Item> items, Action onAccept, Action? onDecline, Item price) =>
        OnConfirmationRequested?.Invoke(items, onAccept, onDecline, price);

    public static void ShowBuyDialog(
        List<Item> items, Action? onAccept, Action? onDecline, Item price, SceneObject? targetGO, string helpTargetId) =>
        OnHelpRequested?.Invoke(items, onAccept, onDecline, price, targetGO, helpTargetId);

    /// <summary>Pays at once if nothing is missing, and declines if a currency is. Otherwise tells what has to be bought.</summary>
    static List<Item>? FindShortage(
        IReadOnlyList<Item>? items, Action? payAcceptedFunc, Action? payDeclinedFunc, SceneObject? obj, DisplayType displayType)
    {
        var shortage = Inventory.NotEnought(items);
        if (shortage == null)
        {
            Inventory.RemoveItems(items, obj, displayType);
            payAcceptedFunc.Execute();
            return null;
        }
        if (shortage.FindLast(IsCurrency) is not { } currency)
            return shortage;
        ShowBank(currency.id);
        payDeclinedFunc.Execute();
        return null;
    }

    static bool IsCurrency(Item item) => item.Data?.Settings.IsCurrency ?? false;

    static double GemsAmong(IReadOnlyList<Item> items) => items.Where(item => item.id == Item.GemID).Sum(item => item.Count);

    static Item PriceOf(List<Item> shortage) => new(Item.Gem, GamePricing.ItemPrice(shortage));

    /// <summary>Takes the price, if the player has as many gems as are needed altogether.</summary>
    static bool TakeGems(Item price, double needed, Action? payDeclinedFunc, SceneObject? obj)
    {
        if (!Inventory.CanRemoveItem(price.id, needed))
        {
            ShowBank(Item.GemID);
            payDeclinedFunc.Execute();
            return false;
        }
        DidPaid = true;
        Inventory.RemoveItem(price, obj, DisplayType.Normal);
        return true;
    }

    static IEnumerator ForgetPayment()
    {
        yield return Wait.Seconds(DidPaidSeconds);
        (didPaid, didPaidCoroutine) = (false, null);
    }
}
