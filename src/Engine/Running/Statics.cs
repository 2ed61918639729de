namespace Tervik.Engine.Running;

/// <summary>Returns every static value to its first state, so that a new run can begin in the same process.</summary>
public static class Statics
{
    static readonly List<Action> resets = [];

    /// <summary>A class with static state registers here, in its static constructor or a static field's initialiser.</summary>
    /// <param name="isFirst">Only for what ends everything that still lives, and may need the statics of others on the way.</param>
    public static void OnReset(Action reset, bool isFirst = false)
    {
        lock (resets)
            resets.Insert(isFirst ? 0 : resets.Count, reset);
    }

    public static void Reset()
    {
        for (var i = 0; Find(i) is { } reset; i++)
            reset();
    }

    /// <summary>One after the other, since a reset may be the first to use another class.</summary>
    static Action? Find(int index)
    {
        lock (resets)
            return index < resets.Count ? resets[index] : null;
    }
}
