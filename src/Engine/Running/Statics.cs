namespace Tervik.Engine.Running;

/// <summary>Returns every static value to its first state, so that a new run can begin in the same process.</summary>
public static class Statics
{
    static readonly List<Action> resets = [];

    /// <summary>A class with static state registers here, in its static constructor or a static field's initialiser.</summary>
    public static void OnReset(Action reset)
    {
        lock (resets)
            resets.Add(reset);
    }

    public static void Reset()
    {
        Scenes.Clear();
        Action[] all;
        lock (resets)
            all = [.. resets];
        foreach (var reset in all)
            reset();
    }
}
