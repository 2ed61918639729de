namespace Tervik.SDK.Items;

/// <summary>A number that never lies in memory as itself, so that it can't be found and changed there.</summary>
public struct ProtectedValue
{
    static readonly sbyte[] offsets =
        [17, -41, 96, 23, -78, 59, -12, 105, -67, 34, 88, -99, 7, -53, 71, -28, 112, -84, 46, -5, 63, -117];
    static int next;

    static ProtectedValue() => Statics.OnReset(() => next = 0);

    /// <summary>The bits of the number, mixed with <see cref="cnt1"/>. Subtracting instead would round large numbers.</summary>
    long Value;
    sbyte cnt1;

    public ProtectedValue(double n) => count = n;

    public double count
    {
        readonly get => BitConverter.Int64BitsToDouble(Value ^ Spread(cnt1));
        set
        {
            cnt1 = offsets[next];
            Value = BitConverter.DoubleToInt64Bits(value) ^ Spread(cnt1);
            next = (next + 1) % offsets.Length;
        }
    }

    public void Add(double n) => count += n;

    public void Dec(double n) => count -= n;

    public static ProtectedValue operator ++(ProtectedValue value) => new(value.count + 1);

    public static ProtectedValue operator --(ProtectedValue value) => new(value.count - 1);

    public static implicit operator double(ProtectedValue value) => value.count;

    public static implicit operator ProtectedValue(double number) => new(number);

    public override readonly string ToString() => count.ToStringShortened();

    /// <summary>The offset in each byte.</summary>
    static long Spread(sbyte offset) => (byte)offset * 0x0101010101010101;
}
