/*
 * Plays the shop behind IStore: prices are the defaults from BankBundles, and Buy completes the
 * purchase within the call. Answers about subscriptions come from a table that tests fill through
 * the indexer, apart from any purchase.
 */
namespace Tervik.World.Tests.Bank;

/// <summary>A shop that sells everything in euros, and knows of subscriptions what a test says.</summary>
sealed class FakeStore : IStore
{
    public sealed record Subscription(DateTime End, bool IsRenewing);

    readonly Dictionary<string, Subscription> subscriptions = [];

    /// <summary>Sells or changes a subscription, named by its bundle.</summary>
    public Subscription this[string tag] { set => subscriptions[BankBundles.getByTag(tag)!.ShopTag] = value; }

    public void Load(IReadOnlyList<(string Id, ProductKind Kind)> products, Action<IReadOnlyList<StoreProduct>> onLoaded) =>
        onLoaded([.. products.Select(product => new StoreProduct(product.Id, BankBundles.getBySKU(product.Id)!.DefaultPrice, "", "EUR"))]);

    public void Buy(string productId) => Store.Complete(new(productId, "receipt", "number", "token"));

    /// <summary>
    /// An ended subscription has 0 seconds left, while -1 means that the product is no known
    /// subscription.
    /// </summary>
    public long RemainingSeconds(string productId) =>
        subscriptions.TryGetValue(productId, out var one) ? Math.Max(0, (long)(one.End - Time.LocalNow).TotalSeconds) : -1;

    /// <summary>
    /// The end is compared anew at each call, so moving the clock is enough to end a period.
    /// </summary>
    public StoreAnswer Subscribed(string productId) => Answer(productId, one => one.End > Time.LocalNow);

    public StoreAnswer AutoRenewing(string productId) => Answer(productId, one => one.IsRenewing);

    public StoreAnswer Cancelled(string productId) => Answer(productId, _ => false);

    StoreAnswer Answer(string productId, Predicate<Subscription> question) =>
        !subscriptions.TryGetValue(productId, out var one) ? StoreAnswer.Unsupported : question(one) ? StoreAnswer.Yes : StoreAnswer.No;
}
