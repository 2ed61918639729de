namespace Tervik.SDK.Tests;

/// <summary>A wall clock that a test sets and moves.</summary>
sealed class WallClock(DateTime utc, TimeZoneInfo? zone = null) : TimeProvider
{
    public DateTime Utc { get; set; } = DateTime.SpecifyKind(utc, DateTimeKind.Utc);

    public override TimeZoneInfo LocalTimeZone => zone ?? TimeZoneInfo.Utc;

    public override DateTimeOffset GetUtcNow() => new(Utc);

    public void Advance(double seconds) => Utc += TimeSpan.FromSeconds(seconds);
}
