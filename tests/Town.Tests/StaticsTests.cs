/*
 * Checks that a reset brings the static fields of the game's assemblies back to their first
 * values. The test uses the game, closes and resets it, then loads the same assemblies a second
 * time into a context of their own, where nothing has run yet. Each static field is turned into
 * text on both sides and the texts are compared, since types from two contexts are never the same
 * type. Fields that may outlive a run are listed by name.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.Loader;

namespace Tervik.Town.Tests;

public class StaticsTests : TownRun
{
    static readonly string[] names = ["Tervik.Engine", "Tervik.SDK", "Tervik.World", "Tervik.Town"];

    /// <summary>What is known about classes, fonts and layers, letters that were drawn, and versions that are only compared may outlive a run.</summary>
    static readonly string[] lasting = ["*.known", "TypeCatalog.subclasses", "TypeCatalog.found", "Font.loaded", "GlyphAtlas.*", "Statics.resets", "MainThread.instance", "Stage.Version", "LayoutPass.Stamp", "RectTransform.Arrangement", "SortingGroup.arrangement", "Layers.names"];

    [Fact]
    public void After_a_reset_everything_static_is_as_in_a_new_process()
    {
        // The steps up to the closing fill caches, lists and listeners; without them there would
        // be little for the reset to forget.
        Enter();
        Open("Settings");
        Thing("barn").OnTap();
        Play(2);
        DrawList.Refresh();
        App.Close();
        Statics.Reset();

        var fresh = new SecondHouse();
        var differences =
            from name in names
            from type in Assembly.Load(name).GetTypes()
            where !type.ContainsGenericParameters && type.Name[0] != '<' && !type.Name.Contains("__")
            from pair in WithGenericBases(type).Zip(WithGenericBases(fresh.LoadFromAssemblyName(new(name)).GetType(type.FullName!)!))
            from field in pair.First.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
            where !field.IsLiteral && !IsLasting(pair.First.Name, field.Name)
            let now = Describe(field)
            let first = Describe(pair.Second.GetField(field.Name, BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)!)
            where now != first
            select $"{pair.First}.{field.Name}: {now} instead of {first}";
        // Types with a common generic base report its fields once each, so equal lines are
        // dropped. The list is also the message of the failed test.
        var found = string.Join("\n", differences.Distinct());
        Assert.True(found == "", found);
    }

    /// <summary>A generic class has statics of its own for each class that derives from it.</summary>
    static IEnumerable<Type> WithGenericBases(Type type)
    {
        // Open generic types have no static values to read, so they are skipped in the query and
        // reached here through their closed forms. Both sides walk the same chain, which lets the
        // caller pair them by position.
        yield return type;
        for (var above = type.BaseType; above != null; above = above.BaseType)
            if (above.IsGenericType && names.Contains(above.Assembly.GetName().Name))
                yield return above;
    }

    static bool IsLasting(string type, string field)
    {
        // The field behind a property is named like <Version>k__BackingField; this leaves Version,
        // the name used in the list.
        var name = field.TrimStart('<').Split('>')[0];
        return lasting.Contains($"{type}.{name}") || lasting.Contains($"{type}.*") || lasting.Contains($"*.{name}");
    }

    static string Describe(FieldInfo field)
    {
        // Makes sure the initial values are set, also in a class that nobody has touched yet.
        RuntimeHelpers.RunClassConstructor(field.DeclaringType!.TypeHandle);
        return Describe(field.GetValue(null), 3);
    }

    static string Describe(object? value, int depth)
    {
        // Strings have to be caught here, or they would count as collections below and be compared
        // by length only.
        if (value is null or string || value.GetType() is { IsPrimitive: true } or { IsEnum: true })
            return $"{value ?? "null"}";
        if (value is Delegate listeners)
            return $"{listeners.GetInvocationList().Length} listeners";
        // Only the number is compared, so a collection with other items but the same count passes.
        if (value is System.Collections.IEnumerable all)
            return $"{all.Cast<object>().Count()} items";
        // The depth ends the descent where objects refer to each other in a circle. Foreign types
        // are compared by name alone.
        if (depth == 0 || !value.GetType().FullName!.StartsWith("Tervik", StringComparison.Ordinal))
            return value.GetType().Name;
        var parts = value.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).Select(field => $"{field.Name} {Describe(field.GetValue(value), depth - 1)}");
        return $"{value.GetType().Name}({string.Join(", ", parts)})";
    }

    /// <summary>Loads the game's own assemblies once more, as a new process would.</summary>
    sealed class SecondHouse : AssemblyLoadContext
    {
        /// <summary>
        /// For other assemblies null hands the request to the default context, so libraries are
        /// shared and only the four named ones exist twice.
        /// </summary>
        protected override Assembly? Load(AssemblyName name) =>
            names.Contains(name.Name) ? LoadFromAssemblyPath(Path.Combine(AppContext.BaseDirectory, name.Name + ".dll")) : null;
    }
}
