namespace Tervik.SDK.Timing;

/// <summary>The game's clock: whole seconds of the device's local time, by which every timer of the game runs.</summary>
public sealed class Clocks : Component
{
    static long _sessionStartAt, _totalTimeEx;

    static Clocks() => Statics.OnReset(() =>
    {
        (Instance, OnTick) = (null!, null);
        (time, _sessionStartAt, _totalTimeEx) = (0, 0, 0);
        (SetBack, SetBackSinceSave, Ticked) = (0, 0, default);
    });

    public static Clocks Instance { get; private set; } = null!;

    /// <summary>Raised once whenever <see cref="time"/> changed, however far it jumped.</summary>
    public static event Action? OnTick;

    /// <summary>Seconds since the first day of year 1; 0 before the clock wakes.</summary>
    public static long time { get; private set; }

    /// <summary>Seconds spent in this run.</summary>
    public static long timeSienceStartup => time - _sessionStartAt;

    /// <summary>Seconds spent in the game altogether. Earlier sessions can be set once.</summary>
    public static long totalTimeInGame
    {
        get => timeSienceStartup + _totalTimeEx;
        set
        {
            if (_totalTimeEx == 0)
                _totalTimeEx = value;
        }
    }

    public static DateTime DateTimeNow => Time.LocalNow;

    /// <summary>Seconds of UTC since 1970, for values that leave the device.</summary>
    public static long UnixTime => Time.Clock.GetUtcNow().ToUnixTimeSeconds();

    public static long ToTime(DateTime date) => date.Ticks / TimeSpan.TicksPerSecond;

    /// <summary>What <see cref="time"/> was made of: seconds of UTC since 1970, and those by which local time was ahead of it.</summary>
    public static (long UnixTime, long Offset) Ticked { get; private set; }

    /// <summary>How many seconds the clock went back in this run, all together.</summary>
    public static long SetBack { get; private set; }

    /// <summary>And how many since the game that is being loaded was saved.</summary>
    public static long SetBackSinceSave { get; internal set; }

    /// <summary>How many seconds the clock went back since a tick, for which it may have had a reason or not.</summary>
    public static long SetBackSince(long unixTime, long offset) => Math.Max(0, unixTime - UnixTime) + Math.Max(0, offset - Offset);

    /// <summary>A duration as digits: "1:05" from an hour on, "04:59" below.</summary>
    public static string SecToTimeWithoutLetters(float sec)
    {
        var span = ToSpan(sec);
        return span.TotalHours >= 1
            ? $"{(int)span.TotalHours}:{span.Minutes:00}"
            : $"{span.Minutes:00}:{span.Seconds:00}";
    }

    /// <summary>The four digits of a display: hours and minutes, or minutes and seconds below an hour.</summary>
    public static int[] SecToArray(float sec)
    {
        var span = ToSpan(sec);
        var (left, right) = span.Hours < 1 ? (span.Minutes, span.Seconds) : (span.Hours, span.Minutes);
        return [left / 10, left % 10, right / 10, right % 10];
    }

    /// <summary>The next hour of a daily schedule.</summary>
    public static int GetClosestHour(IList<int> hours) => GetClosestHour(hours, DateTimeNow.Hour);

    public static int GetClosestHour(IList<int> hours, int hour)
    {
        if (hours.Count == 0)
            return 5;
        var later = hours.Where(h => h > hour).ToList();
        return later.Count > 0 ? later.Min() : hours.Min();
    }

    /// <summary>Rounds to the millisecond, so that 59.9996 seconds are a minute.</summary>
    internal static TimeSpan ToSpan(float sec) =>
        TimeSpan.FromMilliseconds(Math.Round(sec * 1000.0, MidpointRounding.AwayFromZero));

    protected override void OnWake()
    {
        Instance = this;
        Tick();
        _sessionStartAt = time;
    }

    protected override void OnStart() => Tick();

    protected override void OnFrame() => Tick();

    static long Offset => ToTime(DateTimeNow) - ToTime(Time.UtcNow);

    static void Tick()
    {
        var now = ToTime(DateTimeNow);
        if (now == time)
            return;
        if (time > 0)
            SetBack += SetBackSince(Ticked.UnixTime, Ticked.Offset);
        (time, Ticked) = (now, (UnixTime, Offset));
        OnTick?.Invoke();
    }
}
