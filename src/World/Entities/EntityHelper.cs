namespace Tervik.SDK.Entities;

/// <summary>Counts what stands in the own town.</summary>
public static class EntityHelper
{
    public static int Count(EntityData data) => PlayerEntities.Current.GetEntities(data).Count;

    public static int Count(Predicate<EntityBase> predicate) => PlayerEntities.Current.GetEntities().Count(entity => predicate(entity));
}
