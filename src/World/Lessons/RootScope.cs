namespace Tervik.SDK.Tutorial;

/// <summary>What stages keep or have changed for each running script. It is put right when that script ends, in whatever way.</summary>
public sealed class RootScope<T> where T : class
{
    readonly Dictionary<ITutorialStageController, T> kept = [];
    readonly Action<ITutorialStageController, T>? restore;

    /// <param name="restore">Puts it right.</param>
    public RootScope(Action<ITutorialStageController, T>? restore = null)
    {
        this.restore = restore;
        Statics.OnReset(kept.Clear);
    }

    public IReadOnlyCollection<T> All => kept.Values;

    public T? Find(ITutorialStageController root) => kept.GetValueOrDefault(root);

    public T Open(ITutorialStageController root, Func<T> make)
    {
        if (Find(root) is not { } known)
            Set(root, known = make());
        return known;
    }

    public void Set(ITutorialStageController root, T value)
    {
        Forget(root);
        kept.Add(root, value);
        (root as TutorialBase)?.OnOver += Close;
    }

    /// <summary>Puts it right before the script ends.</summary>
    public void Close(ITutorialStageController root)
    {
        if (Forget(root) is { } value)
            restore?.Invoke(root, value);
    }

    public void CloseAll()
    {
        foreach (var root in kept.Keys.ToList())
            Close(root);
    }

    /// <summary>Leaves everything as the stages have changed it.</summary>
    public T? Forget(ITutorialStageController root)
    {
        (root as TutorialBase)?.OnOver -= Close;
        kept.Remove(root, out var value);
        return value;
    }
}
