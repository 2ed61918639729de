namespace Tervik.SDK.Json;

/// <summary>The concrete classes that derive from a base class, in the order of their path of class names.</summary>
public sealed class ScriptInfo
{
    static readonly Dictionary<(Type, bool, bool), ScriptInfo> scriptSearchIndexer = [];

    ScriptInfo(Type baseClass, bool includeBase, bool includeNull)
    {
        BaseClass = baseClass;
        var found = TypeCatalog.Of(baseClass)
            .Where(type => includeBase || type != baseClass)
            .OrderBy(type => GetFullPath(type, baseClass), StringComparer.Ordinal);
        Subtypes = includeNull ? [null, .. found] : [.. found];
        Names = [.. Subtypes.Select(type => type == null ? "noone" : GetFullPath(type, baseClass))];
    }

    public Type BaseClass { get; }
    public IReadOnlyList<Type?> Subtypes { get; }
    public IReadOnlyList<string> Names { get; }

    public Type? this[int index] => index >= 0 && index < Subtypes.Count ? Subtypes[index] : null;

    public static ScriptInfo Get(Type baseClass, bool includeBase, bool includeNull)
    {
        var filter = (baseClass, includeBase, includeNull);
        if (!scriptSearchIndexer.TryGetValue(filter, out var info))
            scriptSearchIndexer.Add(filter, info = new(baseClass, includeBase, includeNull));
        return info;
    }

    public int FindIndex(Type? type) => Subtypes.ToList().IndexOf(type);

    /// <summary>The class names from the base's direct child down to the type, joined by "/".</summary>
    public static string GetFullPath(Type type, Type baseClass)
    {
        var path = type.Name;
        for (var at = type; at != baseClass && at.BaseType is { } parent && parent != typeof(object) && parent != baseClass; at = parent)
            path = $"{parent.Name}/{path}";
        return path;
    }
}
