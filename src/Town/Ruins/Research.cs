namespace Tervik.Town.Ruins;

/// <summary>Who is at which ruins.</summary>
public sealed record Research(EntityBase Ancient, EntityData Mob)
{
    /// <summary>Null when one of the two isn't there any more.</summary>
    public static Research? Read(JsonObject? data, PlayerEntities town) =>
        town.GetEntityByID(data.Get<ushort>("a_id")) is { } ruins && EntityDatabase.Instance[data.Get("m_id", -1)] is { } explorer ? new(ruins, explorer) : null;

    public JsonObject Serialize() => new() { ["m_id"] = Mob.ID, ["a_id"] = Ancient.ID };
}
