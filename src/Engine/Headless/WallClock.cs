namespace Tervik.Engine.Headless;

/// <summary>A wall clock that stands still until a test moves it.</summary>
public sealed class WallClock(DateTime utc, TimeZoneInfo? zone = null) : TimeProvider
{
    public DateTime Utc { get; set; } = DateTime.SpecifyKind(utc, DateTimeKind.Utc);

    public TimeZoneInfo Zone { get; set; } = zone ?? TimeZoneInfo.Utc;

    public override TimeZoneInfo LocalTimeZone => Zone;

    public override DateTimeOffset GetUtcNow() => new(Utc);

    public void Advance(double seconds = 0, double minutes = 0, double hours = 0, double days = 0) =>
        Utc += TimeSpan.FromSeconds(seconds + 60 * (minutes + 60 * (hours + 24 * days)));
}
