namespace Tervik.SDK.IAP;

/// <summary>The connection to the shop in which the player pays. While there is none, nothing is for sale.</summary>
public static class Store
{
    static readonly List<Action> once = [];

    /// <summary>What was paid while nothing could be given; null while everything can.</summary>
    static List<StorePurchase>? held;

    static IStore? connection;

    static Store() => Statics.OnReset(() =>
    {
        once.Clear();
        (held, connection, Loaded, CatalogLoaded) = (null, null, false, null);
    });

    /// <summary>Raised whenever the shop's offers were read.</summary>
    public static event Action? CatalogLoaded;

    public static bool IsConnected => connection != null;

    /// <summary>Whether the shop's offers were read at least once.</summary>
    public static bool Loaded { get; private set; }

    public static void Connect(IStore? store)
    {
        (connection, Loaded) = (store, false);
        Reload(null);
    }

    /// <summary>Calls the action once, after everybody else, when the offers are read the next time.</summary>
    public static void OnNextLoad(Action action) => once.Add(action);

    /// <summary>Reads the offers again. Without a connection the action isn't called.</summary>
    public static void Reload(Action? onLoaded)
    {
        if (connection == null)
        {
            Offer([]);
            return;
        }
        if (onLoaded != null)
            OnNextLoad(onLoaded);
        connection.Load(BankBundles.AssetsList(), OnLoaded);
    }

    public static void Buy(string productId)
    {
        if (held == null)
            connection?.Buy(productId);
        else
            Messages.Show("store_closed".Localize(), 2);
    }

    /// <summary>Closes the shop while a town is shown that may not stay. What is paid meanwhile is given afterwards.</summary>
    public static void Hold() => held ??= [];

    public static void Release()
    {
        var paid = held ?? [];
        held = null;
        paid.ForEach(Complete);
    }

    public static long RemainingSeconds(string productId) => connection?.RemainingSeconds(productId) ?? -1;

    public static StoreAnswer Subscribed(string productId) => connection?.Subscribed(productId) ?? StoreAnswer.Unsupported;
    public static StoreAnswer AutoRenewing(string productId) => connection?.AutoRenewing(productId) ?? StoreAnswer.Unsupported;
    public static StoreAnswer Cancelled(string productId) => connection?.Cancelled(productId) ?? StoreAnswer.Unsupported;

    /// <summary>Gives the player what was paid, and keeps the record of it.</summary>
    public static void Complete(StorePurchase paid)
    {
        if (held != null)
        {
            held.Add(paid);
            return;
        }
        var good = BankBundles.getBySKU(paid.ProductId);
        var record = PlayerValue.Current.Add(paid, good);
        VirtualGood.Purchase(paid.ProductId);
        PlayerValue.Current.Complete(record);
        Player.Current.Save(forced: true);
    }

    static void OnLoaded(IReadOnlyList<StoreProduct> products)
    {
        Offer(products);
        Loaded = true;
        CatalogLoaded?.Invoke();
        Action[] calls = [.. once];
        once.Clear();
        foreach (var call in calls)
            call();
    }

    static void Offer(IReadOnlyList<StoreProduct> products)
    {
        foreach (var good in BankBundles.list ?? [])
        {
            var product = products.FirstOrDefault(product => product.Id == good.ShopTag);
            good.CanPurchase = product != null;
            if (product != null)
                (good.Price, good.PriceText, good.Currency) = (product.Price, product.PriceText, product.Currency);
        }
    }
}
