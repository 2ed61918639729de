namespace Tervik.SDK.Values;

/// <summary>
/// Base of extensible sets of named values. A set derives from it and lists its members as public static
/// read-only fields; any library may derive from the set, or make further members, to extend it.
/// </summary>
public abstract class CustomEnum<TValue> : IEnum<TValue>, IComparable, IConvertible
{
    [Designer] readonly TValue? value;

    protected CustomEnum() { }

    protected CustomEnum(TValue? value) => this.value = value;

    public override bool Equals(object? other) =>
        other is CustomEnum<TValue> member && EqualityComparer<TValue>.Default.Equals(value, member.value);

    public override int GetHashCode() => value?.GetHashCode() ?? 0;

    public override string ToString() => value?.ToString() ?? "null";

    public virtual TValue? Value => value;

    public virtual int CompareTo(object? other) =>
        other is IEnum<TValue> member && value is IComparable comparable ? comparable.CompareTo(member.Value) : 0;

    public static bool operator ==(CustomEnum<TValue>? a, CustomEnum<TValue>? b) => a is null ? b is null : a.Equals(b);

    public static bool operator !=(CustomEnum<TValue>? a, CustomEnum<TValue>? b) => !(a == b);

    public static bool operator ==(CustomEnum<TValue>? a, TValue? b) =>
        a is not null && EqualityComparer<TValue>.Default.Equals(a.value, b);

    public static bool operator !=(CustomEnum<TValue>? a, TValue? b) => !(a == b);

    public static bool operator ==(TValue? a, CustomEnum<TValue>? b) => b == a;

    public static bool operator !=(TValue? a, CustomEnum<TValue>? b) => !(b == a);

    public static implicit operator TValue?(CustomEnum<TValue>? member) => member is null ? default : member.value;

    public virtual TypeCode GetTypeCode() => Convert.GetTypeCode(value);
    public virtual bool ToBoolean(IFormatProvider? provider) => Convert.ToBoolean(value, provider);
    public virtual char ToChar(IFormatProvider? provider) => Convert.ToChar(value, provider);
    public virtual sbyte ToSByte(IFormatProvider? provider) => Convert.ToSByte(value, provider);
    public virtual byte ToByte(IFormatProvider? provider) => Convert.ToByte(value, provider);
    public virtual short ToInt16(IFormatProvider? provider) => Convert.ToInt16(value, provider);
    public virtual ushort ToUInt16(IFormatProvider? provider) => Convert.ToUInt16(value, provider);
    public virtual int ToInt32(IFormatProvider? provider) => Convert.ToInt32(value, provider);
    public virtual uint ToUInt32(IFormatProvider? provider) => Convert.ToUInt32(value, provider);
    public virtual long ToInt64(IFormatProvider? provider) => Convert.ToInt64(value, provider);
    public virtual ulong ToUInt64(IFormatProvider? provider) => Convert.ToUInt64(value, provider);
    public virtual float ToSingle(IFormatProvider? provider) => Convert.ToSingle(value, provider);
    public virtual double ToDouble(IFormatProvider? provider) => Convert.ToDouble(value, provider);
    public virtual decimal ToDecimal(IFormatProvider? provider) => Convert.ToDecimal(value, provider);
    public virtual DateTime ToDateTime(IFormatProvider? provider) => Convert.ToDateTime(value, provider);
    public virtual string ToString(IFormatProvider? provider) => Convert.ToString(value, provider) ?? "";

    public virtual object ToType(Type conversionType, IFormatProvider? provider) =>
        Convert.ChangeType(value, conversionType, provider)!;
}
