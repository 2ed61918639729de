/*
 * Passes notices to the device through one channel, which is registered on first use and again
 * after a reset of statics.
 */
namespace Tervik.SDK.Plugins;

/// <summary>Schedules notices on the device.</summary>
public static class MobileNotificationManager
{
    const string Channel = "default_channel", SmallIcon = "small", LargeIcon = "large";

    static bool isRegistered;

    static MobileNotificationManager() => Statics.OnReset(() => isRegistered = false);

    /// <summary>The game's only channel, made when it is first asked for.</summary>
    public static string NotificationChannel
    {
        get
        {
            if (!isRegistered)
                Notifications.Register(Channel, "Default Channel", "For Generic notifications");
            isRegistered = true;
            return Channel;
        }
    }

    /// <summary>
    /// Reading NotificationChannel as an argument registers the channel before anything is
    /// scheduled on it. The time counts from now: 60 seconds at 12:00 local time means 12:01.
    /// </summary>
    public static void SendNotification(long seconds, string title, string text, int id) =>
        Notifications.Schedule(NotificationChannel, new(id, title, text, SmallIcon, LargeIcon, Time.LocalNow.AddSeconds(seconds)));

    public static void CancelNotifications() => Notifications.CancelAll();
}
