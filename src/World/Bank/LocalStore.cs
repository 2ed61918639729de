/*
 * Acts as the shop while the component is enabled: OnEnable reads the saved subscription ends and
 * connects to Store, which then calls Load and Buy. A confirmed dialog leads to Sell, which notes
 * a subscription's end and hands the purchase to Store.Complete.
 */
using System.Text;

namespace Tervik.SDK.IAP;

/// <summary>
/// Stands in for a shop where there is none: it asks, and then gives without payment. Switch it on to try out the bank.
/// </summary>
public sealed class LocalStore : Component, IStore
{
    const string FileName = "subscriptions.json";

    /// <summary>Days for which a subscription lasts.</summary>
    [Designer] int period = 30;

    /// <summary>The ends of the subscriptions, in seconds since 1970.</summary>
    JsonObject ends = [];

    static SafeFile File => new(Path.Combine(DataFolder.Path, FileName));

    /// <summary>
    /// The empty price text and currency make VirtualGood show its default price with "$".
    /// </summary>
    public void Load(IReadOnlyList<(string Id, ProductKind Kind)> products, Action<IReadOnlyList<StoreProduct>> onLoaded) =>
        onLoaded([.. products.Select(product => new StoreProduct(product.Id, BankBundles.getBySKU(product.Id)!.DefaultPrice, "", ""))]);

    public void Buy(string productId)
    {
        if (BankBundles.getBySKU(productId) is { } good)
            Messages.ShowDialog("local_store".Localize(), answer => Sell(good, answer), Language.Get("local_store_info", good.PriceText), "local_store_buy".Localize(), "cancel".Localize());
    }

    public long RemainingSeconds(string productId) =>
        ends.ContainsKey(productId) ? Math.Max(0, ends.Get(productId, 0L) - Clocks.UnixTime) : -1;

    public StoreAnswer Subscribed(string productId) => Answer(productId, RemainingSeconds(productId) > 0);

    public StoreAnswer AutoRenewing(string productId) => Answer(productId, false);

    public StoreAnswer Cancelled(string productId) => Answer(productId, false);

    protected override void OnEnable()
    {
        // Read before connecting, because Connect loads the offers at once and its listeners may
        // ask for subscriptions.
        ends = File.Read() is { } saved && JSONHelper.Parse(Encoding.UTF8.GetString(saved)) is JsonObject read ? read : [];
        Store.Connect(this);
    }

    protected override void OnDisable() => Store.Connect(null);

    void Sell(VirtualGood good, int answer)
    {
        if (answer != 0)
            return;
        if (BankBundles.KindOf(good) == ProductKind.Subscription)
        {
            // With 30 days the end lies 2,592,000 seconds from now, whatever was left before. It
            // is set ahead of Complete, so listeners to the purchase find the subscription
            // running.
            ends[good.ShopTag] = Clocks.UnixTime + period * 86400L;
            File.Write(Encoding.UTF8.GetBytes(JSONHelper.ToText(ends)));
        }
        Store.Complete(new(good.ShopTag));
    }

    /// <summary>
    /// A subscription that has run out keeps its entry and gives No, which PlayerValue reads as a
    /// former subscriber; without an entry the answer is Unsupported.
    /// </summary>
    StoreAnswer Answer(string productId, bool isTrue) =>
        !ends.ContainsKey(productId) ? StoreAnswer.Unsupported : isTrue ? StoreAnswer.Yes : StoreAnswer.No;
}
