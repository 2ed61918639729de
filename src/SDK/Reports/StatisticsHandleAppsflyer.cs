using System.Globalization;

namespace Tervik.SDK;

/// <summary>Passes events to the service that knows from which advertisement a player came.</summary>
public sealed class StatisticsHandleAppsflyer : StatisticsHandle
{
    public override string GetKey => "appsf";

    public override void SetEvent(string eventName, int level, string?[]? eventData)
    {
        var values = new OrderedDictionary<string, string> { ["af_level"] = Text(level) };
        for (var i = (eventData?.Length ?? 0) - 1; i >= 0; i--)
            values[$"PARAM{i}"] = eventData![i] ?? "";
        Attribution.SendEvent(eventName, values);
    }

    public override void SetEventPayment(string eventName, int level, string type, float price)
    {
        Attribution.Currency = type;
        Attribution.SendEvent("af_add_payment_info", new OrderedDictionary<string, string>
        {
            ["af_level"] = Text(level),
            ["af_param_1"] = eventName,
            // This service expects the device's own number format.
            ["af_price"] = price.ToString(CultureInfo.CurrentCulture),
        });
    }

    public override void SendEvents() { }

    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
