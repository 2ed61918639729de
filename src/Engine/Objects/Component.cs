namespace Tervik.Engine.Objects;

/// <summary>
/// A piece of behaviour on a scene object. Override only the steps you need; the others cost nothing.
/// The order is OnWake, OnEnable, OnStart, then OnFrame, OnAnimate and OnLateFrame each frame, OnDisable, OnDestroy.
/// </summary>
public abstract class Component : IMortal
{
    internal Steps joined;
    internal bool isAwake, isOn, isStarted, isWaitingForStart;
    bool isEnabled = true;
    List<Routine>? routines;

    public SceneObject SceneObject { get; internal set; } = null!;
    public Transform Transform => SceneObject.Transform;
    public bool IsDestroyed { get; internal set; }

    /// <summary>The component's own switch.</summary>
    [Designer]
    public bool IsEnabled
    {
        get => isEnabled;
        set
        {
            if (isEnabled == value)
                return;
            isEnabled = value;
            SceneObject?.RefreshLife(this);
        }
    }

    /// <summary>Has nothing to do in its repeating steps, so they are left out until it says otherwise.</summary>
    internal bool IsIdle
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (!value)
                Lifecycle.Join(this);
        }
    }

    /// <summary>Enabled, on an object that is active in its scene.</summary>
    public bool IsActive => isEnabled && !IsDestroyed && SceneObject is { IsActive: true };

    /// <summary>Once, before everything else, when the object is active for the first time.</summary>
    protected internal virtual void OnWake() { }
    protected internal virtual void OnEnable() { }
    /// <summary>Once, before the first frame.</summary>
    protected internal virtual void OnStart() { }
    protected internal virtual void OnFrame() { }
    /// <summary>After the frame's routines: the place of animators and tweens.</summary>
    protected internal virtual void OnAnimate() { }
    protected internal virtual void OnLateFrame() { }
    protected internal virtual void OnDisable() { }
    /// <summary>Only for a component that woke.</summary>
    protected internal virtual void OnDestroy() { }
    /// <summary>The object, or one above it, moved to another parent.</summary>
    protected internal virtual void OnParentChanged() { }
    /// <summary>A child came, left, was switched on or off, or changed its place among its siblings.</summary>
    protected internal virtual void OnChildrenChanged() { }
    /// <summary>The object's rectangle has another size, or lies elsewhere around its pivot.</summary>
    protected internal virtual void OnResized() { }

    public T? Get<T>() where T : class => SceneObject.Get<T>();
    public T GetOrAdd<T>() where T : Component, new() => SceneObject.GetOrAdd<T>();
    public T? GetInChildren<T>(bool withInactive = false) where T : class => SceneObject.GetInChildren<T>(withInactive);
    public T? GetInParents<T>(bool withInactive = false) where T : class => SceneObject.GetInParents<T>(withInactive);

    /// <summary>Starts a routine that lives as long as this component stays active. It runs at once up to its first wait.</summary>
    public Routine Run(IEnumerator steps)
    {
        var routine = new Routine(this, steps);
        if (!IsActive)
        {
            Log.Warning($"{GetType().Name} on \"{SceneObject?.Name}\" is not active, so its routine does not start.");
            return routine;
        }
        (routines ??= []).Add(routine);
        RoutineRunner.Start(routine);
        return routine;
    }

    public void StopRoutines()
    {
        if (routines == null)
            return;
        for (var i = routines.Count - 1; i >= 0; i = Math.Min(i, routines.Count) - 1)
            routines[i].Stop();
    }

    internal void Forget(Routine routine) => routines?.Remove(routine);

    /// <summary>Removes the component at the end of the frame.</summary>
    public void Destroy() => Graveyard.Add(this);

    public void DestroyNow() => SceneObject.Remove(this);

    public override string ToString() => $"{GetType().Name} on \"{SceneObject?.Name}\"";
}
