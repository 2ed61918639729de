namespace Tervik.SDK.Entities;

/// <summary>A part of what stands for an entity in the scene, which shows something of it.</summary>
public interface IEntityView
{
    /// <summary>Called when the entity appears. In windows there are previews without an entity.</summary>
    void Init(EntityBase? entity, EntityData data);
}

/// <summary>A part that has to know the entity before its own object wakes.</summary>
public interface IEarlyEntityView
{
    void InitEarly(EntityBase entity, EntityData data);
}
