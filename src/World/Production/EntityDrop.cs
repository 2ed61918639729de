/*
 * Gives the base class's item and number the ways in which a drop gets filled; reading and writing
 * stay in the base.
 */
namespace Tervik.SDK.Entities;

/// <summary>A finished product that waits to be collected.</summary>
public sealed class EntityDrop : EntityProduction
{
    public EntityDrop() { }

    public EntityDrop(ItemCraftData recipe) : base(recipe) { }

    public EntityDrop(EntityProduction source) : base(source) { }

    /// <summary>
    /// The given count replaces the one just copied; source keeps its own.
    /// </summary>
    public EntityDrop(EntityDrop source, int count) : base(source) => Count = count;

    public EntityDrop(ItemData? item, int count) => (AsItem, Count) = (item, count);

    public EntityDrop(JsonObject data) => Deserialize(data);
}
