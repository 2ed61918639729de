namespace Tervik.Engine.Services;

/// <summary>The social network in which players meet. On the desktop there is none, so events go to the log.</summary>
public static class SocialNetwork
{
    static SocialNetwork() => Statics.OnReset(() => IsInitialised = false);

    public static bool IsInitialised { get; private set; }

    public static void Initialise() => IsInitialised = true;

    public static void LogPurchase(float amount, string currency) =>
        Log.Info(FormattableString.Invariant($"Social network: bought for {amount} {currency}"));
}
