using System.Diagnostics.CodeAnalysis;

namespace Tervik.Engine.Objects;

/// <summary>Something that can be destroyed while others still hold it.</summary>
public interface IMortal
{
    bool IsDestroyed { get; }
    void DestroyNow();
}

public static class Mortals
{
    /// <summary>Whether a reference still leads to something: neither null nor destroyed. Works through any class or interface.</summary>
    public static bool IsAlive([NotNullWhen(true)] this object? thing) => thing is not (null or IMortal { IsDestroyed: true });

    /// <summary>The thing itself, or null once it is destroyed; lets ?. and ?? see a destroyed thing as missing.</summary>
    public static T? OrNull<T>(this T? thing) where T : class => thing.IsAlive() ? thing : null;
}
