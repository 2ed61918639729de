namespace Tervik.Engine.Headless;

/// <summary>A wall clock that stands still until a test moves it.</summary>
public sealed class WallClock(DateTime utc, TimeZoneInfo? zone = null) : TimeProvider
{
    long looks;

    public DateTime Utc { get; set; } = DateTime.SpecifyKind(utc, DateTimeKind.Utc);

    public TimeZoneInfo Zone { get; set; } = zone ?? TimeZoneInfo.Utc;

    public override TimeZoneInfo LocalTimeZone => Zone;

    public override long TimestampFrequency => 100_000;

    public override DateTimeOffset GetUtcNow() => new(Utc);

    /// <summary>Each look is 10 µs after the last, so that work takes as many frames on a busy device as on an idle one.</summary>
    public override long GetTimestamp() => ++looks;

    public void Advance(double seconds = 0, double minutes = 0, double hours = 0, double days = 0) =>
        Utc += TimeSpan.FromSeconds(seconds + 60 * (minutes + 60 * (hours + 24 * days)));
}
