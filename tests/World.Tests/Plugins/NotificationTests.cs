/*
 * Checks which notices are scheduled when the game is paused, and when they fire. Leave sets the
 * hour, reports the events and pauses the app, and the tests compare the resulting times, written
 * as hours from midnight of June 1.
 */
namespace Tervik.World.Tests.Plugins;

public class NotificationTests : Hamlet
{
    static DateTime At(int day, double hour) => new DateTime(2025, 6, day).AddHours(hour);

    /// <summary>Leaves the game on June 1 at an hour, while something in town is done after some hours.</summary>
    List<DateTime> Leave(double hour, string settings, params double[] events)
    {
        // Counts from noon, so an earlier hour such as 3 moves the clock back by nine hours.
        Clock.Advance((hour - 12) * 3600);
        Open("", ("pushes", $$"""{ "type": "Template", "components": [{ "type": "PushNotifications"{{settings}} }] }"""));
        Assets.Get<Template>("pushes").Copy();
        Frames(1);
        PushNotifications.GetNotifications += () => [.. events.Select((hours, i) => new PushNotifications.Message($"{i}", (long)(hours * 3600), "done"))];
        App.SetPaused(true);
        return [.. Notifications.Scheduled.Select(notice => notice.FiresAt)];
    }

    /// <summary>
    /// The event at 7 comes only an hour after the one at 6 and is dropped, while 11 is far enough
    /// away.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1.0 }, new double[] { })]
    [InlineData(new[] { 50 / 60.0, 6 }, new[] { 50 / 60.0, 6 })]
    [InlineData(new[] { 6.0, 7, 11 }, new[] { 6.0, 11 })]
    public void Notices_keep_their_distance_and_a_lone_early_one_is_left_out(double[] events, double[] expected) =>
        Assert.Equal(expected.Select(hours => At(1, 12 + hours)), Leave(12, "", events));

    /// <summary>
    /// Reminders come 24 and 48 hours after leaving. If that falls in the night they move to 17:00
    /// before it: leaving at 23:30 gives hour 41, leaving at 3:00 gives 17.
    /// </summary>
    [Theory]
    [InlineData(14.0, new[] { 38.0, 62 })]
    [InlineData(23.5, new[] { 41.0, 65 })]
    [InlineData(3.0, new[] { 17.0, 41 })]
    public void Reminders_come_by_day(double left, double[] expected) =>
        Assert.Equal(expected.Select(hours => At(1, hours)), Leave(left, """, "useSilentHours": true, "dailyPushes": ["come", "back"]"""));

    /// <summary>
    /// 14 hours after noon is 2:00 and 11.5 hours is 23:30; both wait until 9:00 on June 2.
    /// </summary>
    [Theory]
    [InlineData(14, 9)]
    [InlineData(11.5, 9)]
    public void What_is_done_at_night_waits_for_the_morning(double after, double hour) =>
        Assert.Equal([At(2, hour)], Leave(12, """, "useSilentHours": true""", after));

    [Fact]
    public void Whoever_is_back_needs_no_notices()
    {
        Assert.NotEmpty(Leave(12, "", 6));
        App.SetPaused(false);
        Assert.Empty(Notifications.Scheduled);
    }
}
