namespace Tervik.SDK.Entities;

/// <summary>What stands in every new town: trees and stones to clear, ruins to repair, the first buildings.</summary>
public sealed class EntityDefaults : Asset
{
    readonly Dictionary<ushort, PlayerEntities.EntityDefaultCache> byId = [];

    [Designer] public PlayerEntities.EntityDefaultCache[] Entities { get; private set; } = [];

    public PlayerEntities.EntityDefaultCache? Find(ushort id) => byId.GetValueOrDefault(id);

    public override void OnLoad()
    {
        foreach (var record in Entities)
        {
            record.Group = this;
            byId.TryAdd(record.ID, record);
        }
        foreach (var record in Entities)
            foreach (var owned in record.Owns)
                Find(owned)?.Parent = record.ID;
    }
}
