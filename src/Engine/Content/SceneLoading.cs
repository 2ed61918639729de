namespace Tervik.Engine.Content;

/// <summary>A scene on its way. Its objects are made over several frames and then all wake in one. Scenes open in the order in which they were asked for.</summary>
public sealed class SceneLoading : IWait
{
    /// <summary>How long it may hold up a frame before the objects wake.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromMilliseconds(8);

    static SceneLoading? latest;

    readonly string name;
    readonly bool replacesOthers;
    readonly SceneObject holder = SceneObject.NewTemplate("", isRect: false);
    readonly IEnumerator<float> steps;
    readonly SceneLoading? before;

    static SceneLoading() => Statics.OnReset(() => latest = null);

    internal SceneLoading(SceneTemplate template, bool replacesOthers)
    {
        (name, this.replacesOthers) = (template.Name, replacesOthers);
        steps = template.Build(holder).GetEnumerator();
        (before, latest) = (latest is { IsDone: false } ? latest : null, this);
        MainThread.Post(Continue);
    }

    /// <summary>From 0 to 1.</summary>
    public float Progress { get; private set; }

    /// <summary>Null until it has woken.</summary>
    public Scene? Scene { get; private set; }

    public bool IsDone => Scene != null;

    /// <summary>Whether it broke off and will never be done.</summary>
    public bool HasFailed { get; private set; }

    bool IWait.KeepWaiting => !IsDone && !HasFailed;

    /// <summary>Does the rest at once.</summary>
    public Scene Finish()
    {
        using var scope = MainThread.Enter();
        before?.Finish();
        while (Scene == null)
            Step();
        return Scene;
    }

    void Continue()
    {
        try
        {
            for (var start = Time.Clock.GetTimestamp(); !IsDone; Step())
                if (before is { IsDone: false, HasFailed: false } || Time.Clock.GetElapsedTime(start) > Patience)
                {
                    MainThread.Post(Continue);
                    return;
                }
        }
        catch (Exception error)
        {
            HasFailed = true;
            Log.Exception(error, name);
        }
    }

    void Step()
    {
        if (steps.MoveNext())
            Progress = steps.Current;
        else
            Open();
    }

    void Open()
    {
        (Progress, Scene) = (1, replacesOthers ? Scenes.Replace(name) : Scenes.Add(name));
        Scene.TakeChildren(holder.Transform);
        holder.DestroyNow();
    }
}
