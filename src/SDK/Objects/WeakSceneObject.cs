namespace Tervik.SDK.Objects;

/// <summary>Finds an owned object for as long as somebody else holds its owner.</summary>
public sealed class WeakSceneObject<T>(T? value) : IDisposable where T : class
{
    readonly WeakReference<DisposeableSceneObject<T>?> target = new(new(value));

    public DisposeableSceneObject<T>? Get() => target.TryGetTarget(out var owner) ? owner : null;

    public static DisposeableSceneObject<T>? Get(WeakSceneObject<T>? reference) => reference?.Get();

    public bool Exists() => Get() != null;

    public static bool Exists(WeakSceneObject<T>? reference) => Get(reference) != null;

    /// <summary>Gives the owner something else to own; what it had is left alone. Without an owner there will be a new one.</summary>
    public void Set(T? value)
    {
        if (Get() is { } owner)
            owner.Ref = value;
        else
            Set(new DisposeableSceneObject<T>(value));
    }

    public void Set(DisposeableSceneObject<T>? owner) => target.SetTarget(owner);

    /// <summary>Destroys the owned object, whoever still holds its owner.</summary>
    public void Dispose() => Get()?.Dispose();

    public override bool Equals(object? other) => other is WeakSceneObject<T> reference && reference.Get() == Get();

    public override int GetHashCode() => Get()?.GetHashCode() ?? -1;

    public static bool operator ==(WeakSceneObject<T>? a, WeakSceneObject<T>? b) => a is null ? b is null : a.Equals(b);

    public static bool operator !=(WeakSceneObject<T>? a, WeakSceneObject<T>? b) => !(a == b);

    public static bool operator true(WeakSceneObject<T>? reference) => Exists(reference);

    public static bool operator false(WeakSceneObject<T>? reference) => !Exists(reference);

    public static implicit operator DisposeableSceneObject<T>?(WeakSceneObject<T>? reference) => Get(reference);

    public static implicit operator WeakSceneObject<T>(T? value) => new(value);
}
