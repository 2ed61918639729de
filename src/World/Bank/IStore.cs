namespace Tervik.SDK.IAP;

/// <summary>What a platform's shop has to offer, so that the bank can sell for money. Every answer comes on the main thread.</summary>
public interface IStore
{
    /// <summary>Reads the shop's offers and the player's subscriptions, and tells which of the products it sells.</summary>
    void Load(IReadOnlyList<(string Id, ProductKind Kind)> products, Action<IReadOnlyList<StoreProduct>> onLoaded);

    /// <summary>Lets the player pay. Whatever is paid then goes to <see cref="Store.Complete"/>.</summary>
    void Buy(string productId);

    /// <summary>Until the end of the paid period; -1 for what is no subscription.</summary>
    long RemainingSeconds(string productId);

    StoreAnswer Subscribed(string productId);
    StoreAnswer AutoRenewing(string productId);
    StoreAnswer Cancelled(string productId);
}

public enum ProductKind { Consumable, NonConsumable, Subscription }

/// <summary>What a shop knows of a subscription; nothing for other products.</summary>
public enum StoreAnswer { No, Yes, Unsupported }

/// <summary>A product as the shop sells it here.</summary>
public sealed record StoreProduct(string Id, float Price, string PriceText, string Currency);

/// <summary>A payment that the shop has taken.</summary>
public sealed record StorePurchase(string ProductId, string Receipt = "", string TransactionId = "", string Token = "", string Time = "");
