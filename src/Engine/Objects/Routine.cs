namespace Tervik.Engine.Objects;

/// <summary>A method that runs over several frames, waiting where it yields. It ends at the latest when its owner rests.</summary>
public sealed class Routine
{
    readonly Component owner;
    readonly Stack<IEnumerator> steps = [];
    object? wait;
    double waitEnd;
    long waitFrame;
    bool isAdvancing;

    internal Routine(Component owner, IEnumerator steps)
    {
        this.owner = owner;
        this.steps.Push(steps);
    }

    public bool IsRunning { get; private set; }
    internal bool WaitsForFrameEnd => wait == Wait.FrameEnd;

    public void Stop()
    {
        if (!IsRunning)
            return;
        IsRunning = false;
        owner.Forget(this);
        if (!isAdvancing)
            TidyUp();
    }

    /// <summary>Lets the methods that it leaves do what they promised in "finally".</summary>
    void TidyUp()
    {
        while (steps.TryPop(out var left))
            Guard.Call(left, static left => (left as IDisposable)?.Dispose());
    }

    internal void Begin()
    {
        IsRunning = true;
        Advance();
    }

    internal void AdvanceIfDue()
    {
        if (IsRunning && IsWaitOver())
            Advance();
    }

    bool IsWaitOver() => wait switch
    {
        null => Time.Frame != waitFrame,
        // No seconds at all are a frame too, so that a blinking light that was set to 0 can't hold up the game.
        WaitSeconds seconds => Time.Frame != waitFrame && seconds.IsOver(waitEnd),
        Routine other => !other.IsRunning,
        Task task => task.IsCompleted,
        IWait condition => !IsKept(condition),
        _ => true,
    };

    bool IsKept(IWait condition)
    {
        try
        {
            return condition.KeepWaiting;
        }
        catch (Exception error)
        {
            Fail(error);
            return true;
        }
    }

    internal void Advance()
    {
        isAdvancing = true;
        try
        {
            while (IsRunning)
            {
                if (!steps.Peek().MoveNext())
                {
                    steps.Pop();
                    if (steps.Count > 0)
                        continue;
                    Stop();
                    return;
                }
                wait = steps.Peek().Current;
                if (wait is IEnumerator inner)
                {
                    steps.Push(inner);
                    continue;
                }
                waitFrame = Time.Frame;
                if (wait is WaitSeconds seconds)
                    waitEnd = seconds.End;
                if (WaitsForFrameEnd || !IsWaitOver())
                    return;
            }
        }
        catch (Exception error)
        {
            Fail(error);
        }
        finally
        {
            isAdvancing = false;
            if (!IsRunning)
                TidyUp();
        }
    }

    void Fail(Exception error)
    {
        Log.Exception(error, owner);
        Stop();
    }
}
