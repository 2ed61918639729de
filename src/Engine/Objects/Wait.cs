namespace Tervik.Engine.Objects;

/// <summary>A condition of one's own that a routine can yield.</summary>
public interface IWait
{
    /// <summary>Asked once a frame; the routine goes on when it is false.</summary>
    bool KeepWaiting { get; }
}

/// <summary>What a routine can yield beside null (the next frame), another routine, a task or an <see cref="IWait"/>.</summary>
public static class Wait
{
    /// <summary>The end of this frame, after everything was drawn.</summary>
    public static readonly object FrameEnd = new();

    /// <summary>Seconds of game time, a frame at the least. The object can be kept and yielded again.</summary>
    public static WaitSeconds Seconds(float seconds) => new(seconds, isReal: false);

    /// <summary>Seconds that pass whatever the game's time scale.</summary>
    public static WaitSeconds RealSeconds(float seconds) => new(seconds, isReal: true);

    public static IWait Until(Func<bool> condition) => new Condition(condition);

    sealed class Condition(Func<bool> condition) : IWait
    {
        public bool KeepWaiting => !condition();
    }
}

/// <summary>A wait of some seconds, counted from the moment it is yielded.</summary>
public sealed class WaitSeconds(float seconds, bool isReal)
{
    /// <summary>Can be changed before it is yielded again.</summary>
    public float Seconds { get; set; } = seconds;

    internal double End => Now + Seconds;
    internal bool IsOver(double end) => Now >= end;

    double Now => isReal ? Time.RealNow : Time.Now;
}
