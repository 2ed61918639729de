/*
 * Stores a number as a difference and an offset, whose sum is the number. Each write through count
 * takes the next offset from a table position shared by all instances. Add, Dec and the operators
 * also write through count.
 */
namespace Tervik.SDK.Values;

/// <summary>A number that never lies in memory as itself, so that it can't be found and changed there.</summary>
public struct ProtectedValue
{
    static readonly sbyte[] offsets =
        [17, -41, 96, 23, -78, 59, -12, 105, -67, 34, 88, -99, 7, -53, 71, -28, 112, -84, 46, -5, 63, -117];
    static int next;

    static ProtectedValue() => Statics.OnReset(() => next = 0);

    /// <summary>
    /// Both parts are 0 in a default instance, which therefore reads as 0.
    /// </summary>
    double Value;
    sbyte cnt1;

    public ProtectedValue(double n) => count = n;

    public double count
    {
        readonly get => Value + cnt1;
        set
        {
            // The offset must be set first, as the difference is taken from it: 100 with offset 17
            // is kept as 83.
            cnt1 = offsets[next];
            Value = value - cnt1;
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
}
