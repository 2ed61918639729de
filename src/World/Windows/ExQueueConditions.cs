namespace Tervik.World.Windows;

/// <summary>Queues calls until the screen is free, as far as each of them needs it.</summary>
public static class ExQueueConditions
{
    /// <summary>In the order of the flags.</summary>
    static readonly Delay.Condition[] values = [NoDragging, DelayCondition, UIClickable, Windows];
    static readonly Dictionary<QueueConditions, List<Delay.Condition>> cachedLists = [];

    static ExQueueConditions() => Statics.OnReset(cachedLists.Clear);

    public static Delay.Condition NoDragging => new QueueConditionMap();
    public static Delay.Condition DelayCondition => new DelayCondition(0);
    public static Delay.Condition UIClickable => new QueueConditionRestrictions();
    public static Delay.Condition Windows => new QueueConditionWindows();

    public static List<Delay.Condition> GetElements(this QueueConditions flags) =>
        [.. values.Where((_, bit) => ((int)flags & 1 << bit) != 0)];

    public static List<Delay.Condition> GetElementsCached(this QueueConditions flags)
    {
        if (!cachedLists.TryGetValue(flags, out var list))
            cachedLists.Add(flags, list = flags.GetElements());
        return list;
    }

    public static void CallInQueue(this Delay delay, object? owner, Action? action, QueueConditions flags, Delay.Priority priority) =>
        delay.CallInQueue(owner, action, flags.GetElementsCached(), priority);

    public static void CallInQueue(this Delay delay, Action? action, QueueConditions flags, Delay.Priority priority) =>
        delay.CallInQueue(null, action, flags, priority);

    public static bool CheckQueueValid(this Delay delay, QueueConditions flags) => delay.CheckQueueValid(flags.GetElementsCached());

    /// <summary>What is queued, such as a window that opens by itself, never takes the screen from the player.</summary>
    public static void InitDefaults() => Delay.Condition.Defaults.AddRange(QueueConditions.Default.GetElements());
}
