using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Tervik.Engine.Content;

/// <summary>
/// Classes whose values can be written as one text. The text is the name of one of the class's own constants,
/// or else goes to its Parse method or to its constructor for a text.
/// </summary>
static class TextForm
{
    static readonly ConcurrentDictionary<Type, Func<string, object?>?> known = [];

    /// <summary>Makes a value from a text; null for a class that has no such form.</summary>
    public static Func<string, object?>? Of(Type type) => known.GetOrAdd(type, static type =>
    {
        var constants = type.GetFields(BindingFlags.Public | BindingFlags.Static)
            .Where(field => field.IsInitOnly && field.FieldType == type)
            .ToDictionary(field => field.Name, StringComparer.OrdinalIgnoreCase);
        var parse = Parser(type);
        if (parse == null && constants.Count == 0)
            return null;
        return text =>
            constants.TryGetValue(text, out var constant) ? constant.GetValue(null)
            : parse != null ? parse(text)
            : throw new FormatException($"expected one of {string.Join(", ", constants.Keys)}");
    });

    static Func<string, object?>? Parser(Type type)
    {
        const BindingFlags Wrapped = BindingFlags.DoNotWrapExceptions;
        if (type.GetMethod("Parse", [typeof(string), typeof(IFormatProvider)]) is { IsStatic: true } parse)
            return text => parse.Invoke(null, Wrapped, null, [text, CultureInfo.InvariantCulture], null);
        if (type.GetMethod("Parse", [typeof(string)]) is { IsStatic: true } plain)
            return text => plain.Invoke(null, Wrapped, null, [text], null);
        if (type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, [typeof(string)]) is { } constructor)
            return text => constructor.Invoke(Wrapped, null, [text], null);
        return null;
    }
}
