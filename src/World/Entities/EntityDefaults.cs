namespace Tervik.SDK.Entities;

/// <summary>What stands in every new town: trees and stones to clear, ruins to repair, the first buildings.</summary>
public sealed class EntityDefaults : Asset
{
    [Designer] public PlayerEntities.EntityDefaultCache[] Entities { get; set; } = [];

    /// <summary>Tells those that are hidden by whom.</summary>
    public override void OnLoad()
    {
        var byId = new Dictionary<ushort, PlayerEntities.EntityDefaultCache>();
        foreach (var record in Entities)
            byId.TryAdd(record.ID, record);
        foreach (var record in Entities)
            foreach (var owned in record.Owns)
                byId.GetValueOrDefault(owned)?.Parent = record.ID;
    }
}
