namespace Tervik.Engine.Running;

/// <summary>The frame's time, the game's time and the clock on the wall.</summary>
public static class Time
{
    /// <summary>A frame that took longer counts as this long, so that a hiccup doesn't make the game jump.</summary>
    const float LongestFrame = 0.25f;

    static Time() => Statics.OnReset(() =>
    {
        (Delta, RealDelta, Now, RealNow, Frame, Scale) = (0, 0, 0, 0, 0, 1);
        Clock = TimeProvider.System;
    });

    /// <summary>Seconds of game time since the last frame.</summary>
    public static float Delta { get; private set; }

    /// <summary>The same, whatever the time scale.</summary>
    public static float RealDelta { get; private set; }

    /// <summary>Seconds of game time since the start.</summary>
    public static double Now { get; private set; }

    public static double RealNow { get; private set; }
    public static long Frame { get; private set; }
    public static float Scale { get; set; } = 1;

    /// <summary>The wall clock with its time zone. A test sets its own.</summary>
    public static TimeProvider Clock { get; set; } = TimeProvider.System;

    public static DateTime LocalNow => Clock.GetLocalNow().DateTime;
    public static DateTime UtcNow => Clock.GetUtcNow().UtcDateTime;

    internal static void Advance(float seconds)
    {
        RealDelta = Math.Clamp(seconds, 0, LongestFrame);
        Delta = RealDelta * Scale;
        RealNow += RealDelta;
        Now += Delta;
        Frame++;
    }
}
