namespace Tervik.SDK;

partial class Player
{
    /// <summary>The hour of local time at which the game's day begins.</summary>
    const int DayStart = 5;

    /// <summary>Then every daily thing begins anew.</summary>
    bool isLastSaveUnreadable;

    /// <summary>Whether a new day began since the game was saved. Features that keep daily state read this while they load.</summary>
    public bool IsDateChanged { get; private set; }

    /// <summary>Whether the game was saved today or yesterday.</summary>
    public bool IsDaily { get; private set; }

    /// <summary>When the loaded game was saved.</summary>
    public DateTime LastSave { get; private set; }

    /// <summary>When the game was last loaded or saved in this run.</summary>
    public DateTime LastSaveUpdated { get; private set; }

    /// <summary>Whether a new day began since the last load or save in this run.</summary>
    public bool IsDateChangedNow => IsTimeReachedNow(DayStart);

    /// <summary>Whether the clock has struck this hour since the last load or save in this run.</summary>
    public bool IsTimeReachedNow(int hour) => DaysSince(LastSaveUpdated, hour) >= 1;

    /// <summary>Whether the clock has struck this hour since the loaded game was saved.</summary>
    public bool IsTimeReachedOffline(int hour) => isLastSaveUnreadable || DaysSince(LastSave, hour) >= 1;

    /// <summary>Seconds until the next day begins.</summary>
    public static long TimeTillDateChange()
    {
        var now = Time.LocalNow;
        var next = now.Date.AddDays(now.Hour < DayStart ? 0 : 1).AddHours(DayStart);
        return (long)(next - now).TotalSeconds;
    }

    void ReadDay(Dictionary<string, string> profile)
    {
        LastSave = LastSaveUpdated = Time.LocalNow;
        (IsDateChanged, IsDaily, isLastSaveUnreadable) = (true, false, false);
        if (string.IsNullOrEmpty(profile.GetValueOrDefault("last")))
            return;
        var days = 1.1f;
        try
        {
            LastSave = FromBinary(Read(profile, "last", ToBinary(Time.UtcNow)));
            days = DaysSince(LastSave, DayStart);
        }
        catch (ArgumentException error)
        {
            Log.Error($"Date Parse Error! {error}");
            isLastSaveUnreadable = true;
        }
        (IsDateChanged, IsDaily) = (days >= 1, days < 2);
    }

    /// <summary>Finds out whether the clock went back since the game was saved. A friend's clock is another one.</summary>
    void ReadClock(Dictionary<string, string> profile)
    {
        Clocks.SetBackSinceSave = IsCurrent() ? Clocks.SetBackSince(Read(profile, "utc", 0L), Read(profile, "zone", long.MinValue / 2)) : 0;
        if (Clocks.SetBackSinceSave > 0)
            Log.Warning($"The clock went back by {Clocks.SetBackSinceSave} seconds since the game was saved, and all timers with it.");
    }

    /// <summary>Days since the clock last struck the hour at or before the given time.</summary>
    static float DaysSince(DateTime time, int hour) =>
        (float)((Time.LocalNow - time.Date).TotalDays - hour / 24.0 + (time.Hour < hour ? 1 : 0));

    /// <summary>A local time as saved games hold it: the instant, marked as local by the highest bit.</summary>
    static long ToBinary(DateTime utc) => utc.Ticks | long.MinValue;

    static DateTime FromBinary(long saved)
    {
        var time = DateTime.FromBinary(saved);
        return time.Kind == DateTimeKind.Local
            ? TimeZoneInfo.ConvertTimeFromUtc(time.ToUniversalTime(), Time.Clock.LocalTimeZone)
            : time;
    }
}
