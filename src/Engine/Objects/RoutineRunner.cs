namespace Tervik.Engine.Objects;

/// <summary>Advances every routine whose wait is over, in the order in which they started.</summary>
static class RoutineRunner
{
    static readonly List<Routine> routines = [];

    static RoutineRunner() => Statics.OnReset(routines.Clear);

    public static void Start(Routine routine)
    {
        routine.Begin();
        if (routine.IsRunning)
            routines.Add(routine);
    }

    /// <summary>Routines that start on the way have had their first step already and wait for the next frame.</summary>
    public static void RunFrame() => Run(atFrameEnd: false);

    public static void RunFrameEnd() => Run(atFrameEnd: true);

    static void Run(bool atFrameEnd)
    {
        var count = routines.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var routine = routines[i];
            if (atFrameEnd && routine.WaitsForFrameEnd)
                routine.Advance();
            else if (!atFrameEnd && !routine.WaitsForFrameEnd)
                routine.AdvanceIfDue();
            if (routine.IsRunning)
                routines[kept++] = routine;
        }
        if (kept < count)
            routines.RemoveRange(kept, count - kept);
    }
}
