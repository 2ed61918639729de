using System.Globalization;

namespace Tervik.SDK.Plugins;

/// <summary>Plans the notices that call the player back, whenever he leaves. They are few, and none comes at night.</summary>
public sealed partial class PushNotifications : Component
{
    const int Day = 86400;

    readonly Dictionary<string, TimeState> states = [];
    uint keylessCounter;

    /// <summary>Seconds until the first notice, at least.</summary>
    [Designer] int minFirstDelay = 1200;

    /// <summary>Seconds between two notices, at least.</summary>
    [Designer] int minPushInterval = 14400;

    /// <summary>The tags of reminders, one for each day of absence.</summary>
    [Designer] List<string> dailyPushes = [];

    /// <summary>Whether notices of the night wait for the morning.</summary>
    [Designer] bool useSilentHours;
    [Designer] int silentHoursFrom = 23;
    [Designer] int silentHoursTo = 9;

    /// <summary>The hour of the reminders for whoever leaves at night.</summary>
    [Designer] int safeTime = 17;

    static PushNotifications() => Statics.OnReset(() => GetNotifications = null);

    /// <summary>Lets others add notices.</summary>
    public static event Func<Message[]?>? GetNotifications;

    bool IsNightKept => useSilentHours && silentHoursFrom != silentHoursTo;

    public bool IsHourInSilentZone(int hour) => silentHoursFrom < silentHoursTo
        ? hour >= silentHoursFrom && hour < silentHoursTo
        : silentHoursFrom > silentHoursTo && (hour >= silentHoursFrom || hour < silentHoursTo);

    /// <summary>Adds a notice, or puts off the one with this key. False when that is later already.</summary>
    public bool NotificationPush(string key, long seconds, string tag, params string[] arguments)
    {
        if (states.TryGetValue(key, out var known) && known.TimeTillEvent >= seconds)
            return false;
        states[key] = new(seconds, Language.Get(tag, arguments));
        return true;
    }

    public void NotificationPush(long seconds, string tag, params string[] arguments) =>
        NotificationPush(keylessCounter++.ToString(CultureInfo.InvariantCulture), seconds, tag, arguments);

    public void NotificationPush(Message? message)
    {
        if (message is { Critical: true })
            NotificationPush(message.TimeLeft, message.MessageTag, message.MessageTagArguments);
        else if (message != null)
            NotificationPush(message.Key, message.TimeLeft, message.MessageTag, message.MessageTagArguments);
    }

    public void NotificationPush(IEnumerable<Message?>? messages)
    {
        foreach (var message in messages ?? [])
            NotificationPush(message);
    }

    public void GenPushes()
    {
        try
        {
            clearLocalNotifications();
            states.Clear();
            AskTown();
            AddReminders();
            foreach (var provider in Delegate.EnumerateInvocationList(GetNotifications))
                NotificationPush(provider());
            Schedule([.. states.Values.Select(KeepNight).OrderBy(state => state.TimeTillEvent)]);
        }
        catch (Exception error)
        {
            Log.Error("Error in PushNotifications.GenPushes()");
            Log.Exception(error, this);
        }
        states.Clear();
        keylessCounter = 0;
    }

    public static void clearLocalNotifications() => MobileNotificationManager.CancelNotifications();

    public static void scheduleLocalNotification(string text, long seconds, int id) =>
        MobileNotificationManager.SendNotification(seconds, CurrentBundle.name, text, id);

    protected override void OnWake() => App.Paused += OnPaused;

    protected override void OnStart() => clearLocalNotifications();

    protected override void OnDestroy() => App.Paused -= OnPaused;

    void OnPaused(bool isPaused)
    {
        if (isPaused)
            GenPushes();
        else
            clearLocalNotifications();
    }

    /// <summary>One notice for each kind of building, when the last of them is done.</summary>
    void AskTown()
    {
        foreach (var entity in PlayerEntities.Current?.GetEntities() ?? [])
            if (entity is ISender sender)
                NotificationPush(sender.PushMessage());
            else if (entity.EntityData.Settings is { Notification: not "" } category && entity.GetData<ComponentJobQueueData>()?.GetCurrentJob() is { } job)
                NotificationPush(category.Name, job.endingTime - Clocks.time, category.Notification);
    }

    void AddReminders()
    {
        var now = Time.LocalNow;
        var first = (long)Day;
        if (IsNightKept && IsHourInSilentZone(now.Hour))
        {
            var isEvening = silentHoursFrom > silentHoursTo && now.Hour >= silentHoursFrom;
            first = (long)(now.Date.AddDays(isEvening ? 1 : 0).AddHours(safeTime) - now).TotalSeconds;
        }
        for (var i = 0; i < dailyPushes.Count; i++)
            NotificationPush(first + i * Day, dailyPushes[i]);
    }

    TimeState KeepNight(TimeState state)
    {
        var now = Time.LocalNow;
        var time = now.AddSeconds(state.TimeTillEvent);
        if (!IsNightKept || !IsHourInSilentZone(time.Hour))
            return state;
        var morning = time.Date.AddDays(time.Hour >= silentHoursTo ? 1 : 0).AddHours(silentHoursTo);
        return state with { TimeTillEvent = (long)(morning - now).TotalSeconds };
    }

    /// <summary>Picks notices that lie far enough apart. An early one is held back until another follows.</summary>
    void Schedule(List<TimeState> sorted)
    {
        var last = 0L;
        var id = 1;
        TimeState? held = null;
        foreach (var state in sorted)
        {
            if (held != null && last == 0 && held.TimeTillEvent > minFirstDelay)
                Send(held);
            if (state.TimeTillEvent - last > minPushInterval)
                Send(state);
            else
                held = state;
        }

        void Send(TimeState state)
        {
            scheduleLocalNotification(state.Message, state.TimeTillEvent, id++);
            last = state.TimeTillEvent;
        }
    }
}
