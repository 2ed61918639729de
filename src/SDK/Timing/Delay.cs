namespace Tervik.SDK.Timing;

/// <summary>Hands work to the main thread, or puts it off until a time has come or the screen is free.</summary>
public sealed partial class Delay : Component
{
    public enum Priority { Minimum = -3, VeryLow, Low, Normal, High, VeryHigh, Maximum }

    sealed record QueueElem(object? Owner, IList<Condition> Conditions, Action? Act, Priority Priority);

    /// <summary>Lets a burst of changes cost one check.</summary>
    const float CheckDelay = 0.05f;

    static readonly List<Action?> calls = new(10);
    static readonly Lock callsLock = new();
    static volatile bool gotCalls;

    readonly List<QueueElem> queue = [];
    readonly Dictionary<Condition, int> conditionUsages = new(ReferenceEqualityComparer.Instance);
    Routine? checkerRoutine;

    static Delay() => Statics.OnReset(DropCalls);

    /// <summary>The live dispatcher; null before it wakes and after it was switched off.</summary>
    public static Delay Queue { get; private set; } = null!;

    /// <summary>Runs the action on the main thread in the dispatcher's next frame. Any thread may call this.</summary>
    public static void Call(Action? action)
    {
        lock (callsLock)
        {
            calls.Add(action);
            gotCalls = true;
        }
    }

    /// <summary>Runs the action after some seconds of game time, or in the next frame.</summary>
    public static void CallIn(Action? action, float seconds)
    {
        if (Queue != null)
            Coroutine(ExCoroutine.Caller(() => Call(action), seconds));
    }

    /// <summary>Starts a routine that outlives the object that asked for it.</summary>
    public static Routine Coroutine(IEnumerator routine) => Queue.Run(routine);

    public static void StopCoroutineNow(ref Routine? routine) => ExCoroutine.StopCoroutine(Queue, ref routine);

    /// <summary>Queues a call that waits at least the given seconds of the game clock.</summary>
    public static void CallInQueueLate(Action? action, object? owner, int delta, IList<Condition>? conditions, Priority priority) =>
        CallInQueueAt(action, owner, delta < 1 ? 0 : Clocks.time + delta, conditions, priority);

    /// <summary>Queues a call that waits for a time of the game clock, and for nothing else unless conditions are given.</summary>
    public static void CallInQueueAt(Action? action, object? owner, long time, IList<Condition>? conditions, Priority priority)
    {
        if (Queue == null)
        {
            Log.Error("Delay not loaded Yet");
            return;
        }
        if (time > 0)
            conditions = [.. conditions ?? [], new DelayCondition(time)];
        Queue.CallInQueue(owner, action, conditions, priority);
    }

    public static bool RemoveQueue(object? owner) => Queue != null && Queue.RemoveFromQueue(owner);

    public bool IsEmpty => queue.Count == 0;

    /// <summary>Whether a call is held up by its conditions.</summary>
    public bool IsWaitingForCall => queue.Exists(call => !CheckQueueValid(call.Conditions));

    public void CallInQueue(Action? action, Priority priority) => CallInQueue(null, action, null, priority);

    public void CallInQueue(Action? action, IList<Condition>? conditions, Priority priority) =>
        CallInQueue(null, action, conditions, priority);

    public void CallInQueue(object? owner, Action? action, Priority priority) => CallInQueue(owner, action, null, priority);

    /// <summary>Runs the action once all conditions hold. A newer call of the same owner takes the place of its older one.</summary>
    public void CallInQueue(object? owner, Action? action, IList<Condition>? conditions, Priority priority)
    {
        if (owner != null)
            RemoveFromQueue(owner);
        var call = new QueueElem(owner, conditions ?? Condition.Defaults, action, priority);
        queue.Insert(queue.FindLastIndex(other => other.Priority >= priority) + 1, call);
        Watch(call.Conditions);
        CheckQueue();
    }

    public bool IsQueued(object? owner) => IndexOf(owner) >= 0;

    public bool RemoveFromQueue(object? owner) => RemoveFromQueue(IndexOf(owner));

    public bool RemoveFromQueue(int index)
    {
        if (index < 0 || index >= queue.Count)
            return false;
        Release(queue[index].Conditions);
        queue.RemoveAt(index);
        return true;
    }

    /// <summary>Whether the default conditions hold: the screen is free.</summary>
    public bool CheckQueueValid() => CheckQueueValid(Condition.Defaults);

    public bool CheckQueueValid(Condition[]? conditions) => CheckQueueValid((IList<Condition>?)conditions ?? Condition.Defaults);

    public bool CheckQueueValid(IList<Condition> conditions)
    {
        for (var i = conditions.Count - 1; i >= 0; i--)
            if (!conditions[i].IsValid)
                return false;
        return true;
    }

    /// <summary>Looks through the waiting calls shortly. Conditions ask for this when they change.</summary>
    public void CheckQueue()
    {
        if (checkerRoutine is not { IsRunning: true })
            checkerRoutine = Run(ReleaseValidCalls());
    }

    protected override void OnWake() => Queue = this;

    protected override void OnFrame()
    {
        if (!gotCalls)
            return;
        Action?[] posted;
        lock (callsLock)
        {
            posted = [.. calls];
            calls.Clear();
            gotCalls = false;
        }
        for (var i = posted.Length - 1; i >= 0; i--)
            if (posted[i].TryExecute() is { } errors)
                Log.Error(errors);
    }

    protected override void OnDisable()
    {
        UnwatchAll();
        queue.Clear();
        DropCalls();
        Queue = null!;
    }

    IEnumerator ReleaseValidCalls()
    {
        yield return Wait.Seconds(CheckDelay);
        // Posted calls run newest first, and the screen goes to the one that runs first.
        foreach (var call in queue.Where(WaitsForScreen).Reverse().Concat(queue.Where(call => !WaitsForScreen(call))))
            if (CheckQueueValid(call.Conditions))
                Call(() => Execute(call));
    }

    /// <summary>Runs a call, unless one before it took what both waited for, such as the free screen. Then it goes on waiting.</summary>
    void Execute(QueueElem call)
    {
        var place = queue.IndexOf(call);
        if (place < 0 || !CheckQueueValid(call.Conditions))
            return;
        RemoveFromQueue(place);
        call.Act?.Invoke();
    }

    int IndexOf(object? owner) => queue.FindLastIndex(call => ReferenceEquals(call.Owner, owner));

    void Watch(IList<Condition> conditions)
    {
        for (var i = conditions.Count - 1; i >= 0; i--)
        {
            var uses = conditionUsages.GetValueOrDefault(conditions[i]);
            conditionUsages[conditions[i]] = uses + 1;
            if (uses == 0)
                conditions[i].Subscribe();
        }
    }

    void Release(IList<Condition> conditions)
    {
        for (var i = conditions.Count - 1; i >= 0; i--)
        {
            var uses = conditionUsages.GetValueOrDefault(conditions[i]);
            if (uses > 1)
                conditionUsages[conditions[i]] = uses - 1;
            else if (conditionUsages.Remove(conditions[i]))
                conditions[i].Unsubscribe();
        }
    }

    void UnwatchAll()
    {
        foreach (var condition in conditionUsages.Keys)
            condition.Unsubscribe();
        conditionUsages.Clear();
    }

    static bool WaitsForScreen(QueueElem call) => call.Conditions.Any(condition => condition is not DelayCondition);

    static void DropCalls()
    {
        lock (callsLock)
        {
            calls.Clear();
            gotCalls = false;
        }
    }
}
