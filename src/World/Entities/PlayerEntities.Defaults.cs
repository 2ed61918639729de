namespace Tervik.SDK.Entities;

partial class PlayerEntities
{
    /// <summary>An entity that designers placed in every town.</summary>
    public sealed class EntityDefaultCache
    {
        /// <summary>A number of its own among the designers' entities, which never changes.</summary>
        [Designer] ushort number;

        /// <summary>The numbers of those that appear when this one is gone.</summary>
        [Designer] ushort[] hides = [];

        public ushort ID => EntityID.GetValue(number, isDefault: true);

        [Designer] public EntityData Entity { get; set; } = null!;
        [Designer] public Vector3 Position { get; set; }
        [Designer] public bool IsFlipped { get; set; }

        /// <summary>Towns that an older version of the game saved never get it.</summary>
        [Designer] public GameVersion OnlyFromVersion { get; set; }

        /// <summary>Where it stands in towns that were last saved by this version or an older one.</summary>
        [Designer] public Vector3 LegacyPosition { get; set; }
        [Designer] public GameVersion LegacyPositionVersion { get; set; }
        [Designer] public bool UseLegacyPosition { get; set; }

        public ushort[] Owns => field ??= [.. hides.Select(hidden => EntityID.GetValue(hidden, isDefault: true))];

        /// <summary>The one that hides it; 0 for none.</summary>
        public ushort Parent { get; internal set; }
    }

    [Designer] EntityDefaults? defaults;

    Dictionary<ushort, EntityDefaultCache>? defaultsSearch;

    /// <summary>Those of the own town; friends began with the same.</summary>
    public static EntityDefaultCache[] Defaults => Current?.defaults?.Entities ?? [];

    public static EntityDefaultCache? GetDefaults(ushort id) =>
        Current is { } own ? (own.defaultsSearch ??= Defaults.ToDictionary(record => record.ID)).GetValueOrDefault(id) : null;

    public static Vector3? GetDefaultPosition(ushort id) => GetDefaults(id)?.Position;

    public static bool GetOriginalFlipped(ushort id) => GetDefaults(id)?.IsFlipped ?? false;

    public void UpdateHiddens(EntityBase entity, bool isClearing)
    {
        if (!isClearing && entity.Controller == this)
            UpdateHiddens(GetDefaults(entity.ID));
    }

    /// <summary>Lets those appear that a record's entity hid.</summary>
    public void UpdateHiddens(EntityDefaultCache? record)
    {
        foreach (var id in record?.Owns ?? [])
            if (!removed.Contains(id) && GetDefaults(id) is { } owned)
                EntityBase.Create(owned.Entity, owned.Position, id, this);
    }
}
