/*
 * Delegates to the 32-bit layout and narrows its results, so size plus offset must not exceed 16,
 * or the casts drop bits.
 */
namespace Tervik.SDK.Entities;

/// <summary>Some bits of a word of 16 that hold a number of their own.</summary>
public readonly struct PackedLayoutPosition_USHORT(byte bitSize, byte bitOffset)
{
    readonly PackedLayoutPosition_UINT bits = new(bitSize, bitOffset);

    public int maxValue => bits.maxValue;
    public byte bitOffset => bits.bitOffset;
    public ushort maskSelect => (ushort)bits.maskSelect;

    public ushort Set(ushort pack, bool value) => (ushort)bits.Set(pack, value);

    /// <summary>
    /// A value too large for the field throws before the cast; 5 set into 1 at offset 1 gives 11.
    /// </summary>
    public ushort Set(ushort pack, uint value) => (ushort)bits.Set(pack, value);

    public ushort Get(ushort pack) => (ushort)bits.Get(pack);

    public bool Compare(ushort pack1, ushort pack2) => Get(pack1) == Get(pack2);
}
