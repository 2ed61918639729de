namespace Tervik.SDK.Tweens;

/// <summary>Steps something towards one end or back to the other, frame by frame, until it has arrived.</summary>
public abstract class Tweener : Component
{
    Routine? running;
    Func<bool>? tweenFunc;

    /// <summary>Whether it stands still.</summary>
    public bool done => running is not { IsRunning: true };

    /// <summary>Whether it goes, or went last, towards the end.</summary>
    public bool direction { get; private set; }

    /// <summary>Called on arrival with the direction.</summary>
    public Action<bool>? onFinished { get; set; }

    /// <summary>Stops at the start.</summary>
    public virtual void ResetToBeginning()
    {
        direction = false;
        Stop();
    }

    /// <summary>Stops at the end.</summary>
    public virtual void SetToFinished()
    {
        direction = true;
        Stop();
    }

    public virtual void PlayForward() => Play(forward: true, TweenForward);

    public virtual void PlayReverse() => Play(forward: false, TweenReverse);

    public virtual void Stop()
    {
        running = null;
        StopRoutines();
    }

    /// <summary>Takes a step towards the end and tells whether it has arrived.</summary>
    protected abstract bool TweenForward();

    /// <summary>Takes a step towards the start and tells whether it has arrived.</summary>
    protected abstract bool TweenReverse();

    /// <summary>Shows the present value.</summary>
    protected abstract void ApplyValue();

    protected virtual IEnumerator TweenRoutine()
    {
        do
            yield return null;
        while (!tweenFunc!());
        running = null;
        onFinished?.Invoke(direction);
    }

    /// <summary>One that runs already turns round where it is.</summary>
    void Play(bool forward, Func<bool> step)
    {
        (direction, tweenFunc) = (forward, step);
        if (done && IsActive)
            running = Run(TweenRoutine());
    }
}
