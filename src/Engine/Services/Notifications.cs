namespace Tervik.Engine.Services;

/// <summary>The device's notices that call the player back. A desktop has none for a program that doesn't run, so they are only kept here.</summary>
public static class Notifications
{
    /// <param name="FiresAt">Local time.</param>
    public sealed record Notice(int Id, string Title, string Text, string SmallIcon, string LargeIcon, DateTime FiresAt);

    static readonly List<Notice> scheduled = [];
    static readonly HashSet<string> channels = [];

    static Notifications() => Statics.OnReset(() =>
    {
        CancelAll();
        channels.Clear();
    });

    public static IReadOnlyList<Notice> Scheduled => scheduled;

    /// <summary>Makes the group of notices that the player can switch off in his device's settings.</summary>
    public static void Register(string channel, string name, string description) => channels.Add(channel);

    public static void Schedule(string channel, Notice notice)
    {
        if (!channels.Contains(channel))
            throw new InvalidOperationException($"There is no channel \"{channel}\".");
        scheduled.RemoveAll(other => other.Id == notice.Id);
        scheduled.Add(notice);
    }

    public static void CancelAll() => scheduled.Clear();
}
