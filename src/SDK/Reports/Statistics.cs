namespace Tervik.SDK;

/// <summary>Takes every event that the game reports and hands it to the services on the same object. It outlives the scenes.</summary>
public sealed partial class Statistics : Component
{
    const string Key = "stat";

    static Statistics? instance;

    readonly Dictionary<string, List<StatisticsHandle>> eventHandleSupport = [];
    StatisticsHandle[] handles = [];

    /// <summary>Seconds without a further event after which everything is sent.</summary>
    [Designer] int SendTimeout = 300;

    static Statistics() => Statics.OnReset(() =>
    {
        (instance, PlayerLevel) = (null, 0);
        (handeled, cache) = (false, []);
    });

    /// <summary>Goes along with every event.</summary>
    public static int PlayerLevel { get; set; }

    public static void SetEvent(StatEvent eventName, string? eventData) => SetEvent(eventName, [eventData]);

    public static void SetEvent(string? eventName, string?[]? eventData)
    {
        if (instance == null || string.IsNullOrEmpty(eventName))
            return;
        if (isFirstWaveLog)
            Log.Info($"Statistics Event [{eventName}] {Describe(eventData)}");
        foreach (var handle in instance.GetTargets(eventName))
            Guard.Call(handle, handle => handle.SetEvent(eventName, PlayerLevel, eventData));
        if (eventName is "FIRST" or "LOGIN" or "PRELOAD_STARTED")
            SendEvents();
        else
            StartTimer();
    }

    public static void SetEventPayment(StatPurchaseEvent eventName, string type, float price) =>
        SetEventPayment((string?)eventName, type, price);

    /// <param name="type">The currency's code.</param>
    public static void SetEventPayment(string? eventName, string type, float price)
    {
        if (instance == null || string.IsNullOrEmpty(eventName))
            return;
        foreach (var handle in instance.GetTargets(eventName))
            Guard.Call(handle, handle => handle.SetEventPayment(eventName, PlayerLevel, type, price));
        StartTimer();
    }

    /// <summary>Has all services send what they hold back.</summary>
    public static void SendEvents()
    {
        if (instance == null)
            return;
        StopTimer();
        foreach (var handle in instance.handles)
            Guard.Call(handle, static handle => handle.SendEvents());
    }

    public static void StartTimer() => StartTimer(instance?.SendTimeout ?? 0);

    public static void StartTimer(int seconds) =>
        Delay.CallInQueueLate(SendEvents, instance, seconds, null, Delay.Priority.Normal);

    public static void StopTimer() => Delay.RemoveQueue(instance);

    /// <summary>The services that name an event; null when none does.</summary>
    public static IReadOnlyList<StatisticsHandle>? GetSupported(string eventName) =>
        instance?.eventHandleSupport.GetValueOrDefault(eventName);

    public JsonObject Serialize()
    {
        var states = new JsonArray();
        foreach (var handle in handles)
        {
            if (handle.Serialize() is not { } state)
                continue;
            state["__k"] = handle.GetKey;
            states.Add(state);
        }
        return new() { ["h"] = states };
    }

    protected override void OnWake()
    {
        if (instance.IsAlive())
        {
            SceneObject.DestroyNow();
            return;
        }
        instance = this;
        handles = [.. SceneObject.GetAll<StatisticsHandle>()];
        foreach (var handle in handles)
            foreach (var tag in handle.GetAllSupportedTags())
                eventHandleSupport.GetOrNew(tag).AddOnce(handle);
        Restore();
        SceneObject.MoveTo(Scenes.Lasting);
        App.Paused += OnPause;
        App.Quitting += Store;
        SendEvents();
    }

    protected override void OnDestroy()
    {
        App.Paused -= OnPause;
        App.Quitting -= Store;
    }

    void OnPause(bool isPaused)
    {
        SendEvents();
        Store();
    }

    void Store()
    {
        Preferences.Set(Key, JSONHelper.ToText(Serialize()));
        Preferences.FlushAndWait();
    }

    void Restore()
    {
        var stored = JSONHelper.Parse(Preferences.GetText(Key)) as JsonObject;
        foreach (var state in stored.Get<JsonArray>("h")?.OfType<JsonObject>() ?? [])
            Array.Find(handles, handle => handle.GetKey == state.Get<string>("__k"))?.Deserialize(state);
    }

    IReadOnlyList<StatisticsHandle> GetTargets(string eventName) => GetSupported(eventName) ?? handles;

    static string Describe(string?[]? eventData) =>
        eventData is { Length: > 0 } ? $"with params: {string.Concat(eventData.Select(text => text + "; "))}" : "";
}
