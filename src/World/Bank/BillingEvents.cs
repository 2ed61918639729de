namespace Tervik.SDK;

/// <summary>Reports what players pay.</summary>
public static class BillingEvents
{
    /// <summary>Runs once after the first scene has loaded.</summary>
    public static void SubscribeEvents()
    {
        PlayerValue.OnPurchaseCompleted += (package, price, currency) =>
        {
            Statistics.SetEvent(StatEvent.PAYMENT, package);
            Statistics.SetEventPayment(StatPurchaseEvent.inapp_valid, currency, price);
        };
        PlayerValue.OnValueReached += point => Statistics.SetEvent(StatEvent.EVENT, FormattableString.Invariant($"PURCHASE{point}"));
    }
}
