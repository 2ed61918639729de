namespace Tervik.Town.Animals;

/// <summary>Lets animals be put down in their own yards and on free ground, from where they walk home; nowhere else, and only while a yard has room.</summary>
public static class AnimalPlaces
{
    public static void Init() => Map.IsNodeAvailable += IsAvailable;

    static bool IsAvailable(IMapObject thing, Node node)
    {
        if (thing is not MapObject { data.Entity: { EntityData: { SerializedBahaviour: EntityAnimal } animal } entity })
            return true;
        if (!HasRoom(animal, entity))
            return false;
        return node.GetObject() is not { } other || other == thing
            || other is MapObject { data.Entity.EntityData.SerializedBahaviour: EntityYard yard } && yard.UnitType == animal;
    }

    /// <summary>Those that are still on their way take their places too.</summary>
    static bool HasRoom(EntityData animal, EntityBase placed)
    {
        var places = EntityAnimal.GetYards(animal).Sum(yard => yard.MaxUnits - yard.Units.Count);
        return places > PlayerEntities.Current.GetEntities(animal).Count(other => other != placed && other is not EntityAnimal { Yard: not null });
    }
}
