/*
 * Holds an item both as id and as asItem; the setters of ID and AsItem change the two together,
 * and a save carries only the id and the count.
 */
namespace Tervik.SDK.Entities;

/// <summary>Some number of one item that an entity makes or has made.</summary>
public class EntityProduction : ISerializable<JsonObject>
{
    int id = -1;
    ItemData? asItem;

    public EntityProduction() { }

    public EntityProduction(ItemCraftData recipe) => (AsItem, Count) = (recipe.Item.Data, recipe.Item.Count);

    /// <summary>
    /// Copies both fields as they are, without looking the item up again.
    /// </summary>
    public EntityProduction(EntityProduction source) => (id, asItem, Count) = (source.id, source.asItem, source.Count);

    /// <summary>-1 for none.</summary>
    public int ID { get => id; set => (id, asItem) = (value, Item.Get(value)); }

    public ItemData? AsItem { get => asItem; set => (id, asItem) = (value?.ID ?? -1, value); }

    public double Count { get; set; }

    public double GetCount() => Count;

    public static implicit operator Item(EntityProduction production) => new(production.AsItem, production.Count);

    public virtual JsonObject Serialize()
    {
        var data = new JsonObject { ["i"] = id };
        if (Count > 0)
            data["c"] = Count;
        return data;
    }

    public virtual void Deserialize(JsonObject data)
    {
        // Goes through the property, which finds the item for the saved id.
        ID = data.Get("i", -1);
        var count = data.Get("c", -1);
        // Without "c" the count read above is -1 and becomes 1.
        Count = count < 0 ? 1 : count;
    }
}
