namespace Tervik.SDK.Entities;

/// <summary>How often the entities' data of a component kind is updated.</summary>
[Flags]
public enum UpdateEvent
{
    Noone = 0,
    PerFrame = 1,
    PerSecond = 2,
}

/// <summary>Put on a controller, it tells which updates the data of its kind gets. Without it there are none.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ComponentUpdate(UpdateEvent events) : Attribute
{
    public UpdateEvent events { get; } = events;
}
