using System.Collections.Concurrent;
using System.Reflection;

namespace Tervik.Engine.Content;

/// <summary>The classes of the running program by their short names.</summary>
public static class TypeCatalog
{
    static readonly Lazy<Type[]> concrete = new(() => [.. Assemblies().SelectMany(assembly => assembly.GetTypes()).Where(IsConcrete)]);
    static readonly Lazy<ILookup<string, Type>> byName = new(() => concrete.Value.ToLookup(type => type.Name));
    static readonly ConcurrentDictionary<Type, Type[]> subclasses = [];

    /// <summary>The class of this name that can stand where a base class or interface is expected, or null.</summary>
    public static Type? Find(string name, Type expected) => byName.Value[name].FirstOrDefault(expected.IsAssignableFrom);

    /// <summary>Every class that can be made and used as this one, itself included.</summary>
    public static IReadOnlyList<Type> Of(Type expected) =>
        subclasses.GetOrAdd(expected, static expected => [.. concrete.Value.Where(expected.IsAssignableFrom)]);

    static bool IsConcrete(Type type) => type is { IsClass: true, IsAbstract: false, ContainsGenericParameters: false } && type.Name[0] != '<';

    /// <summary>The program and what it is built of, as far as it stems from this house.</summary>
    static IEnumerable<Assembly> Assemblies()
    {
        var house = typeof(TypeCatalog).Assembly.GetName().Name!.Split('.')[0];
        return Directory.EnumerateFiles(AppContext.BaseDirectory, house + ".*.dll").Select(file => Assembly.Load(Path.GetFileNameWithoutExtension(file)));
    }
}
