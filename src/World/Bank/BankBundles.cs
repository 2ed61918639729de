namespace Tervik.SDK.IAP;

/// <summary>The catalogue of the bank, and the memory of what was bought on this device.</summary>
public sealed class BankBundles : Component
{
    public delegate void ProductTypeCheck(VirtualGood good, ref ProductKind kind);

    const string BuyedKey = "byed";

    /// <summary>-1 while it isn't counted.</summary>
    static int _buysum = -1;

    [Designer] List<VirtualGood> savedList = [];

    static BankBundles() => Statics.OnReset(() => (instance, CheckProductType, _buysum) = (null, null, -1));

    /// <summary>Lets others say that a bundle is no consumable product.</summary>
    public static event ProductTypeCheck? CheckProductType;

    public static BankBundles? instance { get; private set; }

    /// <summary>All bundles; null while there is no bank.</summary>
    public static List<VirtualGood>? list => instance?.savedList;

    /// <summary>The products that were bought on this device, parted by blanks.</summary>
    public static string Buyed => Preferences.GetText(BuyedKey);

    public static int BuyCount => BuyedProducts.Length;

    /// <summary>What they cost together, each price rounded.</summary>
    public static int BuySum
    {
        get
        {
            if (_buysum < 0)
                _buysum = BuyedProducts.Sum(product => (int)MathF.Round(getBySKU(product)?.DefaultPrice ?? 0));
            return _buysum;
        }
    }

    static string[] BuyedProducts => Buyed.Trim() is { Length: > 0 } text ? text.Split(' ') : [];

    public static VirtualGood? getByTag(string? tag) => list?.Find(good => good.Tag == tag);

    public static VirtualGood? getBySKU(string productId) => list?.Find(good => good.ShopTag == productId);

    /// <summary>The products that a shop has to know.</summary>
    public static List<(string Id, ProductKind Kind)> AssetsList() => [.. (list ?? []).Select(good => (good.ShopTag, KindOf(good)))];

    public static ProductKind KindOf(VirtualGood good)
    {
        var kind = ProductKind.Consumable;
        CheckProductType?.Invoke(good, ref kind);
        return kind;
    }

    internal static void Note(string productId)
    {
        Preferences.Set(BuyedKey, Preferences.Has(BuyedKey) ? $"{Buyed} {productId}" : productId);
        _buysum = -1;
    }

    protected override void OnWake()
    {
        instance = this;
        CurrentBundle.InfoCollector += AddInfo;
        Store.Reload(null);
    }

    protected override void OnDestroy()
    {
        CurrentBundle.InfoCollector -= AddInfo;
        if (instance == this)
            instance = null;
    }

    static void AddInfo(ref string text) => text += $"\r\nIAP: amo: {BuySum} pcs: {BuyCount}";
}
