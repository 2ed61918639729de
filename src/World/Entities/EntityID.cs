using System.Globalization;

namespace Tervik.SDK.Entities;

/// <summary>
/// The id of an entity in its town, packed into 16 bits: a number, and whether the entity is one that designers placed.
/// These and the player's own are numbered apart.
/// </summary>
public readonly struct EntityID(ushort id, bool isDefault)
{
    public const int Max = ushort.MaxValue;

    static readonly PackedLayoutPosition_USHORT _IsDefault = new(bitSize: 1, bitOffset: 0);
    static readonly PackedLayoutPosition_USHORT _ID = new(bitSize: 15, bitOffset: 1);

    public EntityID(ushort packed) : this(GetID(packed), GetDefault(packed)) { }

    public ushort ID { get; } = id;
    public bool IsDefault { get; } = isDefault;

    public static ushort GetID(ushort packed) => _ID.Get(packed);

    public static bool GetDefault(ushort packed) => _IsDefault.Get(packed) == 1;

    public static ushort SetID(ushort packed, ushort id) => _ID.Set(packed, id);

    public static ushort SetDefault(ushort packed, bool isDefault) => _IsDefault.Set(packed, isDefault);

    public static ushort GetValue(ushort id, bool isDefault) => SetDefault(SetID(0, id), isDefault);

    public ushort GetValue() => GetValue(ID, IsDefault);

    public static bool IsSameID(ushort a, ushort b) => _ID.Compare(a, b);

    public static bool IsSameDefault(ushort a, ushort b) => _IsDefault.Compare(a, b);

    public static string AsText(ushort packed) =>
        string.Create(CultureInfo.InvariantCulture, $"Packed ID: {packed}. ID: {GetID(packed)}. IsDefault: {(GetDefault(packed) ? "true" : "false")}");

    public static string AsBinary(ushort packed) => packed.ToString("b", CultureInfo.InvariantCulture);

    public override string ToString() => AsText(GetValue());
}
