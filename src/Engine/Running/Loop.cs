namespace Tervik.Engine.Running;

/// <summary>One frame of the game, in the order on which everything relies.</summary>
public static class Loop
{
    /// <summary>Runs a frame that lasts the given seconds of real time.</summary>
    public static void Step(float seconds)
    {
        using var scope = MainThread.Enter();
        Time.Advance(seconds);
        Input.Advance();
        MainThread.RunPosted();
        Lifecycle.RunStarts();
        Lifecycle.RunFrames();
        RoutineRunner.RunFrame();
        Lifecycle.RunAnimations();
        Lifecycle.RunLateFrames();
        RoutineRunner.RunFrameEnd();
        Graveyard.Empty();
    }
}
