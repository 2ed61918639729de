using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Tervik.SDK.Json;

/// <summary>Reads what classes and objects tell about themselves at run time.</summary>
public static partial class ExType
{
    public const BindingFlags instanceBindingFlags =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy;

    public const BindingFlags staticBindingFlags =
        BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy;

    public static T? GetStaticFieldValue<T>(Type type, string fieldName, BindingFlags flags = staticBindingFlags) =>
        GetFieldValue<T>(type, null, fieldName, flags);

    public static T? GetFieldValue<T>(object provider, string fieldName, BindingFlags flags = instanceBindingFlags) =>
        GetFieldValue<T>(provider.GetType(), provider, fieldName, flags);

    public static T? GetFieldValue<T>(Type type, object? provider, string fieldName, BindingFlags flags)
    {
        ArgumentNullException.ThrowIfNull(type);
        ThrowIfMissing(fieldName, "No field name specified.", nameof(fieldName));
        var field = type.GetField(fieldName, flags) ?? throw new MissingFieldException(type.FullName, fieldName);
        return (T?)field.GetValue(provider);
    }

    public static T? GetStaticPropertyValue<T>(
        Type type, string propertyName, BindingFlags flags = staticBindingFlags, object?[]? index = null) =>
        GetPropertyValue<T>(type, null, propertyName, flags, index);

    public static T? GetPropertyValue<T>(
        object provider, string propertyName, BindingFlags flags = instanceBindingFlags, object?[]? index = null)
    {
        ArgumentNullException.ThrowIfNull(provider);
        return GetPropertyValue<T>(provider.GetType(), provider, propertyName, flags, index);
    }

    static T? GetPropertyValue<T>(Type type, object? provider, string propertyName, BindingFlags flags, object?[]? index)
    {
        ThrowIfMissing(propertyName, "No property name specified.", nameof(propertyName));
        var property = type.GetProperty(propertyName, flags) ?? throw new MissingMemberException(type.FullName, propertyName);
        return (T?)property.GetValue(provider, index);
    }

    public static T[] GetCustomAttributes<T>(MemberInfo provider, bool inherit) where T : Attribute
    {
        ArgumentNullException.ThrowIfNull(provider);
        return [.. provider.GetCustomAttributes<T>(inherit)];
    }

    /// <summary>The value that stands for a missing saved field: empty rather than null, except for objects of the scene and assets.</summary>
    public static object? CreateDefaultSerialization(Type type)
    {
        if (type == typeof(string))
            return "";
        if (type == typeof(JsonArray))
            return new JsonArray();
        if (type == typeof(JsonObject))
            return new JsonObject();
        return IsEngineObject(type) ? null : Activator.CreateInstance(type);
    }

    public static T? CreateDefaultSerialization<T>() => (T?)CreateDefaultSerialization(typeof(T));

    /// <summary>Whether the type belongs to the scene or the content, which are shared rather than saved or copied.</summary>
    internal static bool IsEngineObject(Type type) =>
        typeof(SceneObject).IsAssignableFrom(type) || typeof(Component).IsAssignableFrom(type) || typeof(Asset).IsAssignableFrom(type);

    /// <summary>The object's name without the "(Clone)" that marks a copy of a template.</summary>
    public static string GetPrefabName(SceneObject copy) => matchPrefabName().Match(copy.Name).Value;

    /// <summary>The type's full name with nested types joined by dots too.</summary>
    public static string? FullNameDots(Type? type) => type?.FullName?.Replace('+', '.');

    /// <summary>What a collection holds; null for anything else and for collections of pairs.</summary>
    public static Type? GetElementType(Type? collectionType)
    {
        if (!typeof(IEnumerable).IsAssignableFrom(collectionType))
            return null;
        for (var type = collectionType; type != null; type = type.BaseType)
        {
            if (type.IsArray)
                return type.GetElementType();
            if (type.IsGenericType)
                return type.GenericTypeArguments is [var only] ? only : null;
        }
        return null;
    }

    /// <summary>Whether the type can be used as a <typeparamref name="T"/> or as a collection of them.</summary>
    public static bool IsType<T>(Type containerType) =>
        typeof(T).IsAssignableFrom(containerType) || typeof(T).IsAssignableFrom(GetElementType(containerType));

    /// <summary>The root-most abstract class that all the types derive from, else the most derived class that they share.</summary>
    public static Type GetParentType(IEnumerable<Type> types)
    {
        var all = types.ToList();
        var shared = Ancestors(all[0]).Where(parent => all.TrueForAll(parent.IsAssignableFrom)).ToList();
        return shared.FindLast(type => type.IsAbstract) ?? shared[0];
    }

    static IEnumerable<Type> Ancestors(Type type)
    {
        for (var parent = type; parent != null; parent = parent.BaseType)
            yield return parent;
    }

    [GeneratedRegex(@".+(?=\s*\(Clone\))|.+")]
    private static partial Regex matchPrefabName();

    static void ThrowIfMissing([NotNull] string? name, string message, string parameter)
    {
        ArgumentNullException.ThrowIfNull(name, parameter);
        if (name.Length == 0)
            throw new ArgumentException(message, parameter);
    }
}
