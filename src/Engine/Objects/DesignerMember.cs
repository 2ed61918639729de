using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Tervik.Engine.Objects;

/// <summary>A field or property of a class that content fills in.</summary>
public sealed class DesignerMember
{
    const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly ConcurrentDictionary<Type, DesignerMember[]> known = [];

    readonly FieldInfo? field;
    readonly PropertyInfo? property;
    bool? isRequired;

    DesignerMember(MemberInfo member)
    {
        Name = member.Name;
        property = member as PropertyInfo;
        field = member as FieldInfo ?? FieldBehind(property!);
        Rules = member.GetCustomAttribute<DesignerAttribute>()!;
        Type = property?.PropertyType ?? field!.FieldType;
    }

    public string Name { get; }
    public Type Type { get; }
    public DesignerAttribute Rules { get; }

    /// <summary>Whether the code counts on a value, since it doesn't allow null.</summary>
    public bool IsRequired => isRequired ??= !Type.IsValueType && ReadNullability().WriteState == NullabilityState.NotNull;

    /// <summary>Whether what the member holds may hold null in turn.</summary>
    public bool AllowsHoles => ReadNullability() is var own && (own.ElementType ?? own.GenericTypeArguments.LastOrDefault())?.WriteState != NullabilityState.NotNull;

    public object? Get(object owner) => field != null ? field.GetValue(owner) : property!.GetValue(owner);

    public void Set(object owner, object? value)
    {
        if (field != null)
            field.SetValue(owner, value);
        else
            property!.SetValue(owner, value);
    }

    NullabilityInfo ReadNullability()
    {
        var context = new NullabilityInfoContext();
        return property != null ? context.Create(property) : context.Create(field!);
    }

    /// <summary>Where a property that does nothing else keeps its value. The runtime reaches a field at once, but compiles code for every property.</summary>
    static FieldInfo? FieldBehind(PropertyInfo property) =>
        property is { GetMethod: { IsVirtual: false } get, SetMethod: { } set } && get.IsDefined(typeof(CompilerGeneratedAttribute)) && set.IsDefined(typeof(CompilerGeneratedAttribute))
            ? property.DeclaringType!.GetField($"<{property.Name}>k__BackingField", Declared)
            : null;

    /// <summary>The marked members of a class, those of its bases first, in the order of the code.</summary>
    public static IReadOnlyList<DesignerMember> Of(Type type) => known.GetOrAdd(type, static type => [.. Find(type)]);

    static IEnumerable<DesignerMember> Find(Type type)
    {
        var inherited = type.BaseType is { } parent && parent != typeof(object) ? Of(parent) : [];
        var own = type.GetFields(Declared).Concat<MemberInfo>(type.GetProperties(Declared))
            .Where(member => member.IsDefined(typeof(DesignerAttribute), inherit: false))
            .OrderBy(member => member.MetadataToken)
            .Select(member => new DesignerMember(member));
        return inherited.Concat(own);
    }
}
