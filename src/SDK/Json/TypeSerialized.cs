/*
 * Pairs the name that content wrote with the class TypeCatalog finds for it. The lookup runs at
 * construction and again in FindMistakes, which reports names with no match or several. Equality,
 * hash code and conversions go by the class alone.
 */
namespace Tervik.SDK.Json;

/// <summary>A class that content names, such as a kind of window. Null inside when there is no such class.</summary>
public sealed class TypeSerialized : IEquatable<TypeSerialized>, IChecked
{
    /// <summary>As content wrote it.</summary>
    string name = "";

    public TypeSerialized() { }

    public TypeSerialized(Type? type) => Type = type;

    /// <summary>
    /// Type must be assigned before the name, because its setter empties the name. Of several
    /// matches the first is taken, and FindMistakes reports the rest.
    /// </summary>
    TypeSerialized(string name) => (Type, this.name) = (TypeCatalog.FindAny(name).FirstOrDefault(), name);

    [Designer] public Type? Type { get; set => (field, name) = (value, ""); }

    /// <summary>Without a class, what content called it.</summary>
    public string AssemblyQualifiedName => Type?.AssemblyQualifiedName ?? name;

    IEnumerable<string> IChecked.FindMistakes() => name == "" ? [] : TypeCatalog.FindAny(name).ToList() switch
    {
        [] => [$"there is no class \"{name}\""],
        [_] => [],
        var several => [$"\"{name}\" may mean {string.Join(" or ", several.Select(TypeCatalog.FullName))}"],
    };

    public static Type? GetType(TypeSerialized? wrapper) => wrapper?.Type;

    public static implicit operator Type?(TypeSerialized? wrapper) => wrapper?.Type;

    public static explicit operator TypeSerialized(Type? type) => new(type);

    public static bool operator ==(TypeSerialized? a, TypeSerialized? b) => a?.Type == b?.Type;

    public static bool operator !=(TypeSerialized? a, TypeSerialized? b) => !(a == b);

    public bool Equals(TypeSerialized? other) => this == other;

    /// <summary>
    /// Null passes the pattern too, so a wrapper without a class equals null, as with the operator.
    /// </summary>
    public override bool Equals(object? other) => other is null or TypeSerialized && this == (TypeSerialized?)other;

    public override int GetHashCode() => Type?.GetHashCode() ?? -1;

    public override string ToString() => Type?.Name ?? "";
}
