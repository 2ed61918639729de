namespace Tervik.SDK.Entities;

/// <summary>Put on a controller, it names a scene component that the view of every entity with this kind of component needs.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class RequiredComponentAttribute(Type type) : Attribute
{
    public Type Type { get; } = type;
}
