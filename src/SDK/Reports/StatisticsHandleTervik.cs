using System.Globalization;

namespace Tervik.SDK;

/// <summary>Collects events for the maker's own server and posts them in batches. What isn't posted yet is kept until the next run.</summary>
public sealed class StatisticsHandleTervik : StatisticsHandle
{
    const int BatchSize = 20;

    /// <summary>Spaces behind each batch, as the server's protocol has them.</summary>
    const int Padding = 99;

    static readonly List<string> pendingEvents = [];

    /// <summary>The batch on its way.</summary>
    static readonly List<string> sentEvents = [];
    static Routine? sendCoroutine;

    /// <summary>The address of the maker's content server, with a slash at its end. Without one nothing is collected.</summary>
    [Designer] string serverURL = "";

    int playerLevel;

    static StatisticsHandleTervik() => Statics.OnReset(() =>
    {
        pendingEvents.Clear();
        sentEvents.Clear();
        sendCoroutine = null;
    });

    public override string GetKey => "qzt";

    public string ServerAddress => $"{serverURL}{CurrentBundle.platform}/{CurrentBundle.identifier}/stat.php";

    public override void SetEvent(string eventName, int level, string?[]? eventData) => Collect(eventName, level, eventData ?? []);

    public override void SetEventPayment(string eventName, int level, string type, float price) =>
        Collect(eventName, level, [type, price.ToString("G7", CultureInfo.InvariantCulture)]);

    public override void SendEvents()
    {
        if (pendingEvents.Count == 0)
            return;
        if (IsSending)
            Run(LateSend());
        else
            sendCoroutine = Run(SendEventsRoutine());
    }

    public override JsonObject? Serialize()
    {
        string[] kept = [.. sentEvents, .. pendingEvents];
        return kept.Length == 0 ? null : new() { ["p"] = _ISerializeableHelpers.ToJsonArray(kept) };
    }

    public override void Deserialize(JsonObject data)
    {
        pendingEvents.Clear();
        pendingEvents.AddRange(_ISerializeableHelpers.FromJsonArray<string>(data.Get<JsonArray>("p")).Where(text => !string.IsNullOrEmpty(text))!);
    }

    /// <summary>An event as a JSON array of texts.</summary>
    public static string EncodeEvent(params IEnumerable<string?> values) =>
        JSONHelper.ToText(new JsonArray([.. values.Select(value => JsonValue.Create(value ?? ""))]));

    static bool IsSending => sendCoroutine is { IsRunning: true };

    void Collect(string eventName, int level, string?[] values)
    {
        if (level > 0)
            playerLevel = level;
        if (string.IsNullOrEmpty(eventName))
            Log.Error("Empty event!");
        else if (serverURL != "")
            pendingEvents.Add(EncodeEvent([eventName, .. values]));
    }

    IEnumerator LateSend()
    {
        yield return null;
        var second = Wait.Seconds(1);
        while (IsSending)
            yield return second;
        if (pendingEvents.Count > 0)
            sendCoroutine = Run(SendEventsRoutine());
    }

    IEnumerator SendEventsRoutine()
    {
        yield return null;
        var count = Math.Min(BatchSize - sentEvents.Count, pendingEvents.Count);
        sentEvents.AddRange(pendingEvents[..count]);
        pendingEvents.RemoveRange(0, count);
        var posting = Http.Post(ServerAddress, new FormUrlEncodedContent(
        [
            new("udid", DeviceId.Value),
            new("events", $"[{string.Join(',', sentEvents)}]{new string(' ', Padding)}"),
            new("ver", CurrentBundle.version),
            new("ins", ""),
            new("rev", CurrentBundle.revision),
            new("lev", playerLevel.ToString(CultureInfo.InvariantCulture)),
        ]));
        yield return posting;
        if (!posting.Result.IsOk)
            pendingEvents.AddRange(sentEvents);
        sentEvents.Clear();
    }
}
