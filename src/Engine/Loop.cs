namespace Tervik.Engine;

/// <summary>One frame of the game, in the order on which everything relies.</summary>
public static class Loop
{
    static readonly Action[] stages =
    [
        Input.Advance,
        MainThread.RunPosted,
        UIEvents.Run,
        Lifecycle.RunStarts,
        Lifecycle.RunFrames,
        RoutineRunner.RunFrame,
        Lifecycle.RunAnimations,
        Lifecycle.RunLateFrames,
        LayoutPass.Run,
        Audio.Run,
        () => Drawing?.Invoke(),
        RoutineRunner.RunFrameEnd,
        Graveyard.Empty,
    ];

    static Loop() => Statics.OnReset(() => Drawing = null);

    /// <summary>The moment at which a window shows the frame. Without one nothing listens.</summary>
    internal static event Action? Drawing;

    /// <summary>Runs a frame that lasts the given seconds of real time.</summary>
    public static void Step(float seconds)
    {
        using var scope = MainThread.Enter();
        Time.Advance(seconds);
        foreach (var stage in stages)
            Guard.Call(stage, static stage => stage());
    }
}
