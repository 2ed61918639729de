/*
 * Replaces an entity with an EntityBuilder site at the same place, which carries the entity's
 * saved data.
 */
namespace Tervik.Town.Construction;

/// <summary>Puts the targets back into their tents. The player finds them inside as they were.</summary>
[StageName("Entities/Pack")]
public sealed class TutorialActionPackEntity : TutorialAction
{
    public static void PackEntity(EntityBase entity)
    {
        // All of this is read before Destroy, which takes the entity and its view away.
        var (definition, position, saved) = (entity.EntityData, entity.ViewObjectWorldPosition, entity.Serialize());
        var isFlipped = entity.GetData<ComponentMapObjectData>()?.IsFlipped ?? false;
        entity.Destroy(isClearing: false, removeViewObject: true);
        if (EntityBuilder.CreateStatic(definition, position, doSnap: false) is not { } site)
            return;
        site.GetData<ComponentMapObjectData>()!.IsFlipped = isFlipped;
        site.PackedEntity = saved;
    }

    protected override void Begin()
    {
        // Copied, since packing destroys targets while the loop runs.
        foreach (var target in Targets.ToList())
            PackEntity(target);
        Complete();
    }
}
