using System.Collections.Concurrent;
using System.Reflection;

namespace Tervik.Engine.Content;

/// <summary>The classes of the running program by their short names.</summary>
public static class TypeCatalog
{
    static readonly Lazy<Assembly[]> assemblies = new(() => [.. FindAssemblies()]);
    static readonly Lazy<Type[]> classes = new(() => [.. Assemblies.SelectMany(assembly => assembly.GetTypes()).Where(IsNamedClass)]);
    static readonly Lazy<ILookup<string, Type>> byName = new(() => classes.Value.ToLookup(type => type.Name));
    static readonly ConcurrentDictionary<Type, Type[]> subclasses = [];
    static readonly ConcurrentDictionary<(string Name, Type Expected), Type[]> found = [];

    /// <summary>The program and what it is built of, as far as it stems from this house.</summary>
    internal static IReadOnlyList<Assembly> Assemblies => assemblies.Value;

    /// <summary>
    /// The class of this name, or else of a short one that leaves out what its base or the expected class is called, that can stand where a base class or interface is expected.
    /// Where there are several, more of the name tells them apart: "Shop.Row".
    /// </summary>
    public static IReadOnlyList<Type> Find(string name, Type expected) =>
        found.GetOrAdd((name, expected), static asked => Search(asked.Name, asked.Expected));

    static Type[] Search(string name, Type expected)
    {
        Type[] found = [.. FindAny(name).Where(type => !type.IsAbstract && expected.IsAssignableFrom(type))];
        // Most are called by their whole name; only for others all classes need to be looked through.
        if (found.Length == 0)
            found = [.. Of(expected).Where(type => ShortName(type, expected) == name)];
        if (found.Length == 0)
            found = [.. Of(expected).Where(type => IsCalled(type, name))];
        // A direct relative is meant rather than one whose own name has more words.
        return Array.Find(found, type => type.Name == BaseName(type) + name) is { } exact ? [exact] : found;
    }

    /// <summary>The name without the words at both ends that it shares with the expected class: "Map" for a PlaceMapData among PlaceData.</summary>
    public static string ShortName(Type type, Type expected)
    {
        var (name, shared) = (type.Name, expected.Name);
        var start = Enumerable.Range(1, Math.Min(name.Length, shared.Length) - 1).LastOrDefault(i => char.IsUpper(name[i]) && shared.StartsWith(name[..i], StringComparison.Ordinal));
        var end = Enumerable.Range(start + 1, name.Length - start - 1).FirstOrDefault(i => char.IsUpper(name[i]) && shared[start..].EndsWith(name[i..], StringComparison.Ordinal));
        return end > 0 ? name[start..end] : name[start..];
    }

    /// <summary>The class of this name, also when it is only a base for others.</summary>
    public static IEnumerable<Type> FindAny(string name) =>
        byName.Value[name[(name.LastIndexOf('.') + 1)..]].Where(type => type.Name == name || FullName(type).EndsWith("." + name, StringComparison.Ordinal));

    /// <summary>With a dot also where one class lies in another.</summary>
    public static string FullName(Type type) => type.FullName!.Replace('+', '.');

    /// <summary>Every class that can be made and used as this one, itself included.</summary>
    public static IReadOnlyList<Type> Of(Type expected) =>
        subclasses.GetOrAdd(expected, static expected => [.. classes.Value.Where(type => !type.IsAbstract && expected.IsAssignableFrom(type))]);

    /// <summary>Whether the name is the rest of the class's name behind that of its base: "Wait" for a StageWait that is a Stage.</summary>
    static bool IsCalled(Type type, string name) =>
        name != "" && type.Name.EndsWith(name, StringComparison.Ordinal) && type.BaseType!.Name.StartsWith(type.Name[..^name.Length], StringComparison.Ordinal);

    /// <summary>What the base is called, without the number of its type arguments.</summary>
    static string BaseName(Type type) => type.BaseType!.Name.Split('`')[0];

    static bool IsNamedClass(Type type) => type is { IsClass: true, ContainsGenericParameters: false } && type.Name[0] != '<';

    static IEnumerable<Assembly> FindAssemblies()
    {
        var house = typeof(TypeCatalog).Assembly.GetName().Name!.Split('.')[0];
        return Directory.EnumerateFiles(AppContext.BaseDirectory, house + ".*.dll").Select(file => Assembly.Load(Path.GetFileNameWithoutExtension(file)));
    }
}
