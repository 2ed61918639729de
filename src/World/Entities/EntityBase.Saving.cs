namespace Tervik.SDK.Entities;

partial class EntityBase
{
    /// <summary>What was last saved or loaded of it.</summary>
    public JsonObject? JSONData { get; set; }

    /// <summary>Brings back a saved entity, or what was saved of one that is there already; null when its definition is gone.</summary>
    public static EntityBase? Create(JsonObject data, PlayerEntities controller)
    {
        var id = data.Get<ushort>("eId");
        var entity = controller.GetEntityByID(id);
        var position = entity?.ViewObjectPosition ?? Vector3.Zero;
        position = new(data.Get("x", position.X), position.Y, data.Get("z", position.Z));
        if (entity != null)
            entity.ViewObjectPosition = position;
        else
            entity = Create(EntityDatabase.Instance[data.Get("sId", -1)], position, id, controller);
        if (entity == null)
            return null;
        entity.JSONData = data;
        entity.Deserialize(data);
        return entity;
    }

    /// <summary>Called for every entity of the town before the first one is saved.</summary>
    public virtual void BeforeSerialize() { }

    public virtual JsonObject? Serialize()
    {
        var data = new JsonObject { ["eId"] = ID };
        if (!IsDefault)
            data["sId"] = _mEntityData.ID;
        if (CurrentEntityState != EntityState.NONE)
            data["st"] = (byte)CurrentEntityState;
        JsonObject? components = null;
        foreach (var component in componentData)
            if (component.Serialize() is { } saved)
                (components ??= [])[component.NameShort()] = saved;
        if (components != null)
            data["cm"] = components;
        return JSONData = data;
    }

    public virtual void Deserialize(JsonObject? data)
    {
        foreach (var (key, saved) in data.Get<JsonObject>("cm") ?? [])
            if (saved is JsonObject section)
                componentData.Find(component => component.NameShort() == key)?.Deserialize(section);
        StateChange((EntityState)data.Get<byte>("st"));
    }

    /// <summary>Called when every entity of the town is back.</summary>
    public virtual void AfterDeserialize(JsonObject data) { }
}
