using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Tervik.Engine.Content;

/// <summary>Finds the asset that a designer's text names, or tells what is wrong.</summary>
public delegate Asset AssetFinder(Type type, string name);

/// <summary>
/// Classes whose values can be written as one text. The text is the name of one of the class's own constants,
/// or else goes to its Parse method or to its constructor for a text, which may ask for a finder too.
/// </summary>
static class TextForm
{
    static readonly ConcurrentDictionary<Type, Func<string, AssetFinder, object?>?> known = [];

    /// <summary>Makes a value from a text; null for a class that has no such form.</summary>
    public static Func<string, AssetFinder, object?>? Of(Type type) => known.GetOrAdd(type, static type =>
    {
        var constants = type.GetFields(BindingFlags.Public | BindingFlags.Static)
            .Where(field => field.IsInitOnly && field.FieldType == type)
            .ToDictionary(field => field.Name, StringComparer.OrdinalIgnoreCase);
        var parse = Parser(type);
        if (parse == null && constants.Count == 0)
            return null;
        return (text, find) =>
            constants.TryGetValue(text, out var constant) ? constant.GetValue(null)
            : parse != null ? parse(text, find)
            : throw new FormatException($"expected one of {string.Join(", ", constants.Keys)}");
    });

    static Func<string, AssetFinder, object?>? Parser(Type type)
    {
        const BindingFlags Wrapped = BindingFlags.DoNotWrapExceptions;
        if (type.GetMethod("Parse", [typeof(string), typeof(IFormatProvider)]) is { IsStatic: true } parse)
            return (text, _) => parse.Invoke(null, Wrapped, null, [text, CultureInfo.InvariantCulture], null);
        if (type.GetMethod("Parse", [typeof(string)]) is { IsStatic: true } plain)
            return (text, _) => plain.Invoke(null, Wrapped, null, [text], null);
        if (type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, [typeof(string)]) is { } constructor)
            return (text, _) => constructor.Invoke(Wrapped, null, [text], null);
        if (type.GetConstructor([typeof(string), typeof(AssetFinder)]) is { } finding)
            return (text, find) => finding.Invoke(Wrapped, null, [text, find], null);
        return null;
    }
}
