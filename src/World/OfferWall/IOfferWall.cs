namespace Tervik.World.OfferWall;

/// <summary>A service in whose offers the player earns a currency of its own.</summary>
public interface IOfferWall
{
    event Action? Connected;
    event Action? ConnectFailed;

    /// <summary>The player has earned something just now.</summary>
    event Action<string, int>? CurrencyEarned;

    /// <summary>The answer to <see cref="RequestBalance"/>.</summary>
    event Action<string, int>? BalanceReceived;
    event Action? BalanceFailed;

    void Connect(string key);
    IOfferPlacement CreatePlacement(string name);
    void RequestBalance();
    void Spend(int amount);
    void SetUserLevel(int level);
}

/// <summary>A place that the service fills.</summary>
public interface IOfferPlacement
{
    bool IsContentReady { get; }

    void RequestContent();
    void ShowContent();
}
