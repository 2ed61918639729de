namespace Tervik.SDK.Entities;

/// <summary>How many more of an entity the player may own.</summary>
public readonly record struct EntityCapacity(EntityData Entity, int Count);
