using System.Diagnostics.CodeAnalysis;

namespace Tervik.SDK.Objects;

public static class ExComponent
{
    /// <summary>Copies what the designer set on one component to another of exactly the same class; null for any other.</summary>
    public static T? CopyValues<T>(this T target, Component source) where T : Component
    {
        if (target.GetType() != source.GetType())
            return null;
        Copier.CopyMembers(source, target);
        return target;
    }

    public static bool IsActiveInHierarchyAndEnabled([NotNullWhen(true)] this Component? target) => target is { IsActive: true };
}
