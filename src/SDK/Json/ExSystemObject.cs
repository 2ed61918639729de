using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text.Json;

namespace Tervik.SDK.Json;

/// <summary>Converts loosely typed saved values into what a field needs, without ever failing.</summary>
public static class ExSystemObject
{
    public static readonly IFormatProvider Format = CultureInfo.InvariantCulture;

    [return: NotNullIfNotNull(nameof(def))]
    public static T? Cast<T>(object? value, T? def = default)
    {
        if (value is T same)
            return same;
        value = Plain(value);
        if (value is T plain)
            return plain;
        if (TryConvert(value, typeof(T), out var result) || TryReadEnum(value, typeof(T), true, out result))
            return (T)result;
        return def;
    }

    /// <summary>Converts to a type known only at run time; unlike the generic form it does not read names of enumeration members.</summary>
    [return: NotNullIfNotNull(nameof(def))]
    public static object? Cast(object? value, Type type, object? def)
    {
        if (type.IsInstanceOfType(value))
            return value;
        value = Plain(value);
        if (TryConvert(value, type, out var result) || TryReadEnum(value, type, false, out result))
            return result;
        return def;
    }

    /// <summary>Converts to <typeparamref name="T"/>, or makes a new one where that is impossible.</summary>
    public static T CastNew<T>(object? value)
    {
        if (value is T same)
            return same;
        value = Plain(value);
        if (TryConvert(value, typeof(T), out var result))
            return (T)result;
        if (value is not (null or IConvertible))
            Log.Warning($"Unable to convert from{value.GetType().Name} to {typeof(T).Name}");
        return ExType.CreateDefaultSerialization<T>()!;
    }

    /// <summary>Whether values of the type are plain text, numbers, characters or flags.</summary>
    public static bool IsPrimitive(Type type) => type.IsPrimitive || type == typeof(string);

    /// <summary>An independent copy of everything the value reaches, except for objects of the scene and assets, which are shared.</summary>
    [return: NotNullIfNotNull(nameof(value))]
    public static T? DeepClone<T>(T? value) => (T?)new DeepCopy().Of(value);

    /// <inheritdoc cref="DeepClone"/>
    [return: NotNullIfNotNull(nameof(value))]
    public static T? DeepCloneAdvanced<T>(T? value) => DeepClone(value);

    static object? Plain(object? value) => value switch
    {
        JsonValue json => Plain(json.GetValue<object>()),
        JsonElement element => Plain(JSONHelper.Node(element)),
        _ => value,
    };

    static bool TryConvert(object? value, Type type, [NotNullWhen(true)] out object? result)
    {
        result = type.IsInstanceOfType(value) ? value : null;
        if (result != null)
            return true;
        if (value is not IConvertible || type.IsEnum || !typeof(IConvertible).IsAssignableFrom(type))
            return false;
        try
        {
            result = Convert.ChangeType(value, type, Format);
        }
        catch (Exception error) when (error is FormatException or InvalidCastException or OverflowException)
        {
            return false;
        }
        return result != null && IsFinite(result);
    }

    static bool TryReadEnum(object? value, Type type, bool readNames, [NotNullWhen(true)] out object? result)
    {
        result = null;
        if (!type.IsEnum)
            return false;
        if (value is string name)
            return readNames && Enum.TryParse(type, name, out result);
        if (TryConvert(value, type.GetEnumUnderlyingType(), out var number))
            result = Enum.ToObject(type, number);
        return result != null;
    }

    // A number too large for its field is as wrong as a word in its place.
    static bool IsFinite(object number) => number switch
    {
        double value => double.IsFinite(value),
        float value => float.IsFinite(value),
        _ => true,
    };
}
