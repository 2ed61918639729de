namespace Tervik.SDK.Entities;

partial class PlayerEntities
{
    /// <summary>An entity that designers placed in every town.</summary>
    public sealed class EntityDefaultCache : IChecked
    {
        /// <summary>Its own among the designers' entities. It never changes.</summary>
        [Designer] ushort number;

        /// <summary>The numbers of those that appear when this one is gone.</summary>
        [Designer] ushort[] hides = [];

        /// <summary>What differs from the definition.</summary>
        [Designer] Overrides? overrides;

        public ushort ID => EntityID.GetValue(number, isDefault: true);

        [Designer] public EntityData Entity { get; private set; } = null!;
        [Designer] public Vector3 Position { get; private set; }
        [Designer] public bool IsFlipped { get; private set; }

        /// <summary>Towns that an older version of the game saved never get it.</summary>
        [Designer] public GameVersion OnlyFromVersion { get; private set; }

        /// <summary>Where it stands in towns that this version or an older one saved.</summary>
        [Designer] public Vector3 LegacyPosition { get; private set; }
        [Designer] public GameVersion LegacyPositionVersion { get; private set; }
        public bool UseLegacyPosition => LegacyPositionVersion.IsDefined;

        public Overrides? SerializedInfo => overrides;
        public ushort[] Owns => field ??= Array.ConvertAll(hides, hidden => EntityID.GetValue(hidden, isDefault: true));

        /// <summary>The one that hides it; 0 for none.</summary>
        public ushort Parent { get; internal set; }

        internal EntityDefaults Group { get; set; } = null!;

        IEnumerable<string> IChecked.FindMistakes()
        {
            if (Entity == null)
                return [];
            overrides?.ApplyTo(Activator.CreateInstance(Entity.GetBehaviour(), nonPublic: true)!);
            var lost = hides.Where((_, i) => Group.Find(Owns[i]) == null).Select(hidden => $"there is no {hidden} to hide");
            var mistakes = lost.Concat(FindMisplacement());
            return Group.Find(ID) is { } other && other != this ? mistakes.Append($"the number {number} belongs to \"{other.Entity?.Name}\" already") : mistakes;
        }

        IEnumerable<string> FindMisplacement()
        {
            if (Ground is not { } own)
                yield break;
            var snapped = Position.Snap(own.Size, true, false, true);
            if (snapped != Position)
                yield return FormattableString.Invariant($"\"{Entity.Name}\" has to cover whole cells, as it does at [{snapped.X}, {snapped.Y}, {snapped.Z}]");
            foreach (var other in Group.Entities.TakeWhile(other => other != this))
                if (other.Parent == Parent && other.Ground is { } taken && taken.Intersects(own))
                    yield return $"\"{Entity.Name}\" stands in \"{other.Entity.Name}\"";
        }

        /// <summary>What it covers, a little less than its cells; null for what takes none.</summary>
        Bounds? Ground =>
            Entity?.Settings.ComponentSettings.Select(settings => settings.GetGround(Entity, Position.SetY(0), IsFlipped)).FirstOrDefault(ground => ground != null) is { } box
                ? box with { Size = box.Size - new Vector3(0.1f, 0, 0.1f) }
                : null;
    }

    [Designer] EntityDefaults? defaults;

    /// <summary>Those of the own town; friends began with the same.</summary>
    public static EntityDefaultCache[] Defaults => Current?.defaults?.Entities ?? [];

    public static EntityDefaultCache? GetDefaults(ushort id) => Current?.defaults?.Find(id);

    public static Overrides? GetSerializedInfo(ushort id) => GetDefaults(id)?.SerializedInfo;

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
