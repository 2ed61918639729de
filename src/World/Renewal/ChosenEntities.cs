/*
 * Turns designers' category names and definitions into the matching entities of a town, for
 * subclasses to choose from.
 */
namespace Tervik.World.Renewal;

/// <summary>Names the entities that a new version of the game changes.</summary>
public abstract class ChosenEntities : VCPackBase
{
    [Designer] string[] categories = [""];

    /// <summary>
    /// Hashed on first reading and then kept, so a later change to the names has no effect.
    /// </summary>
    public int[] Categories { get => field ??= Array.ConvertAll(categories, Database.GetCategoryHash); set; }
    [Designer] public EntityData[] Entities { get; set; } = [];

    protected List<EntityBase> FindByCategory(PlayerEntities town) => [.. Categories.SelectMany(town.GetEntities)];

    protected List<EntityBase> FindByDefinition(PlayerEntities town) => [.. Entities.SelectMany(town.GetEntities)];
}
