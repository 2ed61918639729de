namespace Tervik.Engine.Objects;

/// <summary>Brings components to life in the promised order and calls their repeating steps.</summary>
static class Lifecycle
{
    static readonly StepList frame = new(Steps.Frame, c => c.OnFrame());
    static readonly StepList animate = new(Steps.Animate, c => c.OnAnimate());
    static readonly StepList lateFrame = new(Steps.LateFrame, c => c.OnLateFrame());
    static readonly List<Component> waitingForStart = [];

    static Lifecycle() => Statics.OnReset(() =>
    {
        frame.Clear();
        animate.Clear();
        lateFrame.Clear();
        waitingForStart.Clear();
    });

    public static void Wake(Component component)
    {
        if (component.isAwake || component.IsDestroyed)
            return;
        component.isAwake = true;
        Guard.Call(component, static c => c.OnWake());
    }

    /// <summary>Switches a component on or off to match its object and its own flag.</summary>
    public static void Refresh(Component component)
    {
        var shouldBeOn = component.isAwake && component.IsActive;
        // Also one that was never switched on may have begun routines when it woke.
        if (!shouldBeOn)
            component.StopRoutines();
        if (component.isOn == shouldBeOn)
            return;
        component.isOn = shouldBeOn;
        if (shouldBeOn)
            SwitchOn(component);
        else
            Guard.Call(component, static c => c.OnDisable());
    }

    static void SwitchOn(Component component)
    {
        Join(component);
        if (!component.isStarted && !component.isWaitingForStart)
        {
            component.isWaitingForStart = true;
            waitingForStart.Add(component);
        }
        Guard.Call(component, static c => c.OnEnable());
    }

    public static void Bury(Component component)
    {
        if (component.IsDestroyed)
            return;
        component.StopRoutines();
        if (component.isOn)
        {
            component.isOn = false;
            Guard.Call(component, static c => c.OnDisable());
        }
        if (component.isAwake)
        {
            component.isAwake = false;
            Guard.Call(component, static c => c.OnDestroy());
            component.StopRoutines();
        }
        component.IsDestroyed = true;
    }

    /// <summary>Starts what became active since the last frame, and what those starts bring to life.</summary>
    public static void RunStarts()
    {
        for (var i = 0; i < waitingForStart.Count; i++)
        {
            var component = waitingForStart[i];
            component.isWaitingForStart = false;
            if (!component.isOn || component.isStarted)
                continue;
            component.isStarted = true;
            Guard.Call(component, static c => c.OnStart());
            Join(component);
        }
        waitingForStart.Clear();
    }

    public static void RunFrames() => frame.Run();
    public static void RunAnimations() => animate.Run();
    public static void RunLateFrames() => lateFrame.Run();

    /// <summary>Lets a component take part in its repeating steps, once it is started and while it is on.</summary>
    public static void Join(Component component)
    {
        if (!component.isOn || !component.isStarted)
            return;
        var steps = StepsOf.Type(component.GetType());
        if ((steps & Steps.Frame) != 0)
            frame.Join(component);
        if ((steps & Steps.Animate) != 0)
            animate.Join(component);
        if ((steps & Steps.LateFrame) != 0)
            lateFrame.Join(component);
    }
}
