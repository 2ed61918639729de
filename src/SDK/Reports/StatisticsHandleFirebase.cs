using System.Globalization;

namespace Tervik.SDK;

/// <summary>Passes events to the analytics service.</summary>
public sealed class StatisticsHandleFirebase : StatisticsHandle
{
    static readonly string[] parameterNames = ["value", "source"];

    /// <summary>Also reports each of the first levels as an event of its own.</summary>
    [Designer] bool separateLevelEvents;
    [Designer] int logLevelsTill = 10;
    [Designer] string levelSuffix = "level_got";

    public override string GetKey => "fire";

    public override void SetEvent(string eventName, int level, string?[]? eventData)
    {
        eventData ??= [];
        if (eventName == "EVENT")
        {
            if (eventData.Length == 0)
            {
                Log.Error("StatEvent.EVENT is used to send parameter as an independent event! It requires atleast one parameter!");
                return;
            }
            (eventName, eventData) = (eventData[0] ?? "", eventData[1..]);
        }
        Analytics.LogEvent(eventName, eventData.Length == 0 ? [] : GetParameters(eventName.ToLowerInvariant(), level, eventData));
        if (separateLevelEvents && eventName == "LEVEL" && level <= logLevelsTill)
            Analytics.LogEvent($"{levelSuffix}_{Text(level)}");
    }

    public override void SetEventPayment(string eventName, int level, string type, float price)
    {
        if (eventName is "inapp_valid" or "ad_reward")
            Analytics.LogEvent(
                eventName == "ad_reward" ? eventName : Analytics.Purchase,
                (Analytics.Currency, type), (Analytics.Value, price), (Analytics.Level, level));
        else
            Analytics.LogEvent(eventName, (Analytics.ContentType, type), (Analytics.Price, price));
    }

    public override void SendEvents() { }

    protected override void OnStart() => Run(TellVariant());

    static IEnumerator TellVariant()
    {
        yield return Wait.Seconds(15);
        if (CurrentBundle.revision is { Length: >= 2 } revision)
            Analytics.SetUserProperty("build_variant", revision[^1] switch
            {
                '0' => "Cut",
                '1' => "Low",
                '2' => "High",
                _ => "Unknown",
            });
    }

    static IEnumerable<(string, object)> GetParameters(string prefix, int level, string?[] values)
    {
        for (var i = 0; i < values.Length; i++)
            yield return ($"{prefix}_{parameterNames.Get(i) ?? $"parameter_{i - parameterNames.Length}"}", values[i] ?? "");
        yield return ($"{prefix}_level", Text(level));
    }

    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
