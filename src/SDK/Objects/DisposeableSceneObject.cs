namespace Tervik.SDK.Objects;

/// <summary>Owns something that has to be destroyed by hand, such as a downloaded picture, and destroys it when nobody holds the owner any more.</summary>
public sealed class DisposeableSceneObject<T> : IDisposable where T : class
{
    public DisposeableSceneObject() { }

    public DisposeableSceneObject(T? owned) => Ref = owned;

    ~DisposeableSceneObject() => Release();

    public T? Ref { get; set; }

    // Stays open to finalisation: it may be given something else to own.
    public void Dispose() => Release();

    public static explicit operator T?(DisposeableSceneObject<T>? owner) => owner?.Ref;

    public static explicit operator DisposeableSceneObject<T>?(T? owned) => owned.IsAlive() ? new(owned) : null;

    void Release()
    {
        // The collector calls from a thread of its own, where nothing of the engine may be touched.
        if (Ref is { } owned && owned.IsAlive())
            Delay.Call(() => Destroy(owned));
        Ref = null;
    }

    static void Destroy(T owned)
    {
        if (owned is SceneObject thing)
            thing.DestroyNow();
        else if (owned is Component component)
            component.DestroyNow();
        else if (owned is IDisposable resource)
            resource.Dispose();
    }
}
