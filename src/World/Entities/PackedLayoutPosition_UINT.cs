/*
 * Writes a field by clearing its masked bits and or-ing in the shifted value, so that neighbouring
 * bits survive.
 */
namespace Tervik.SDK.Entities;

/// <summary>Some bits of a word of 32 that hold a number of their own.</summary>
public readonly struct PackedLayoutPosition_UINT(byte bitSize, byte bitOffset)
{
    /// <summary>
    /// Shifting a long lets a width of 32 give all ones; the int then holds -1, which Set casts
    /// back to uint.
    /// </summary>
    public readonly int maxValue = (int)((1L << bitSize) - 1);
    public readonly byte bitOffset = bitOffset;
    /// <summary>
    /// 15 bits at offset 1 give 0xFFFE.
    /// </summary>
    public readonly uint maskSelect = (uint)((1L << bitSize) - 1) << bitOffset;

    public uint Set(uint pack, bool value) => Set(pack, value ? 1u : 0);

    public uint Set(uint pack, uint value) =>
        value <= (uint)maxValue
            ? pack & ~maskSelect | value << bitOffset
            : throw new ArgumentOutOfRangeException("_value", $"Maximum value is {(uint)maxValue}");

    public uint Get(uint pack) => (pack & maskSelect) >> bitOffset;

    public bool Compare(uint pack1, uint pack2) => Get(pack1) == Get(pack2);
}
