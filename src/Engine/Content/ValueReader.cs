/*
 * Builds objects and values from parsed entries by reflection, led by the type of the member they
 * go into. Fill walks the members of an entry and hands each known one to Set, which has Read make
 * the value, then checks and stores it. Read tries the kinds of type in a fixed order, and the
 * readers for lists, dictionaries and data classes come back to it for their parts. A failure
 * travels up to the nearest member, list item or pair, is reported to the library there, and the
 * rest goes on.
 */
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Tervik.Engine.Content;

/// <summary>Turns what designers wrote into values of the classes that use them.</summary>
sealed class ValueReader(Library library)
{
    /// <summary>Reads every member that an entry names. A mistake is reported and costs only its own member.</summary>
    /// <param name="others">Keys of the entry that are no members.</param>
    public void Fill(object owner, Entry entry, Place place, params ReadOnlySpan<string> others)
    {
        var members = MemberNames.Of(owner.GetType());
        foreach (var (key, value) in entry.Members)
        {
            // The caller sees to these itself: "type" has already chosen the class in ReadData,
            // and "with" has to wait in ReadListener until the method that takes it is known.
            if (others.Contains(key))
                continue;
            try
            {
                if (!members.TryGetValue(key, out var member))
                    throw new Mistake(value, $"{owner.GetType().Name} has no \"{key}\"{Spelling.HintOrList(key, [.. members.Keys.Select(MemberNames.Shown)])}");
                Set(owner, member, value, place);
            }
            catch (Exception error)
            {
                library.Report(value, error);
            }
        }
    }

    /// <summary>The member of an entry that code reads by itself, or the fallback.</summary>
    public T Get<T>(Entry entry, string key, T fallback)
    {
        // A missing key gives the fallback silently; a value that can't be read gives it too, but
        // with a report.
        if (entry[key] is not { } value)
            return fallback;
        try
        {
            return (T)Read(typeof(T), value, default)!;
        }
        catch (Exception error)
        {
            library.Report(value, error);
            return fallback;
        }
    }

    /// <summary>The entries of a list that may be missing.</summary>
    public IReadOnlyList<Entry> Items(Entry entry, string key)
    {
        if (entry[key] is { IsList: false } other)
            library.Report(new(other, "expected a list, [...]"));
        return entry[key]?.Items ?? [];
    }

    public void CheckKeys(Entry entry, string[] keys)
    {
        if (!entry.IsObject)
            library.Report(new(entry, "expected { ... }"));
        foreach (var (key, value) in entry.Members)
            if (!keys.Contains(key))
                library.Report(new(value, $"\"{key}\" is unknown here{Spelling.Hint(key, keys)}"));
    }

    /// <summary>
    /// Reads first, then checks, and stores last, so a value that fails a check never reaches the
    /// member.
    /// </summary>
    void Set(object owner, DesignerMember member, Entry entry, Place place)
    {
        // The present value goes along for ReadData, which starts from a copy of it.
        var value = Read(member.Type, entry, place, member.Get(owner));
        // This looks for nulls inside the value; an entry that is itself null is left to the next
        // check.
        if (FindNull(entry) is { } hole && !member.AllowsHoles)
            throw new Mistake(hole, "null makes no sense here");
        if (value == null && member.IsRequired)
            throw new Mistake(entry, $"{owner.GetType().Name} needs a \"{MemberNames.Shown(member.Name)}\"");
        if (IsBelow(entry, member.Rules.Min))
            throw new Mistake(entry, FormattableString.Invariant($"expected {member.Rules.Min} or more"));
        if (entry.IsNumber && entry.Double > member.Rules.Max)
            throw new Mistake(entry, FormattableString.Invariant($"expected {member.Rules.Max} or less"));
        // The member keeps the text and what was looked up is dropped. An empty text is not looked
        // up.
        if (member.Rules.Names is { } named && value is string { Length: > 0 } name)
            library.Get(named, name, entry);
        if (owner is Component)
            library.FillAssets();
        try
        {
            member.Set(owner, value);
        }
        catch (TargetInvocationException error)
        {
            // Reflection wraps what a setter throws, so the setter's own message is taken from
            // inside and tied to the entry.
            throw new Mistake(entry, error.InnerException!.Message);
        }
    }

    /// <summary>
    /// One low item is enough for a list: with a least of 1, [3, 0] is below, while an empty list
    /// or a text is not.
    /// </summary>
    static bool IsBelow(Entry entry, double least) => entry.IsList ? entry.Items.Any(item => IsBelow(item, least)) : entry.IsNumber && entry.Double < least;

    /// <summary>
    /// Lists are searched to any depth, so [1, [2, null]] yields the inner null. Of an object only
    /// the direct members are looked at; with none found, the default pair gives null.
    /// </summary>
    static Entry? FindNull(Entry entry) =>
        entry.IsList ? entry.Items.Select(item => item.IsNull ? item : FindNull(item)).FirstOrDefault(hole => hole != null)
        : entry.IsObject ? entry.Members.Find(member => member.Value.IsNull).Value
        : null;

    /// <param name="present">What the member holds now; an entry for a data class changes only what it names.</param>
    public object? Read(Type type, Entry entry, Place place, object? present = null)
    {
        // Values inside each other may go round in a circle.
        RuntimeHelpers.EnsureSufficientExecutionStack();
        // An int? or a class takes null here. For a plain int the null goes on to the readers
        // below.
        if (entry.IsNull && (!type.IsValueType || Nullable.GetUnderlyingType(type) != null))
            return null;
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (PlainValues.Read(type, entry) is { } plain)
            return plain;
        if (type == typeof(object))
            return ReadAnything(entry);
        if (typeof(Asset).IsAssignableFrom(type))
            return ReadAsset(type, entry);
        if (Collection(type, typeof(Dictionary<,>), typeof(IDictionary)) is { } dictionary)
            return ReadDictionary(dictionary, entry, place);
        if (type.IsArray || Collection(type, typeof(List<>), typeof(IList)) != null)
            return ReadList(type, entry, place);
        // Must come after the collections: IReadOnlyList<int> is an interface too, and a text
        // written for it should be told that a list is expected.
        if (entry.IsText && (type == typeof(SceneObject) || type.IsInterface || typeof(Component).IsAssignableFrom(type)))
            return ReadObject(type, entry, place);
        if (entry.IsObject && typeof(Component).IsAssignableFrom(type))
            return library.Make(Choose(type, entry), entry, place);
        if (type == typeof(Signal))
            return new Signal((List<SignalListener>)ReadList(typeof(List<SignalListener>), entry, place));
        if (type == typeof(SignalListener))
            return ReadListener(entry, place);
        // Nothing inside the entry is read yet. It is kept and applied whenever the overrides run
        // on a target, so its mistakes show only then.
        if (type == typeof(Overrides))
            return entry.IsObject ? new Overrides(target => library.Apply(entry, target)) : throw new Mistake(entry, "expected { ... }");
        var made = entry.IsObject ? ReadData(type, entry, place, present) : ReadText(type, entry);
        library.TellPlace(made, entry);
        return made;
    }

    /// <summary>
    /// A number comes out as a boxed double even when whole, so 3 can't be unboxed as an int.
    /// </summary>
    static object ReadAnything(Entry entry) =>
        entry.IsText ? entry.Text
        : entry.IsNumber ? entry.Double
        : entry.IsYes ?? throw new Mistake(entry, "expected a text, a number, true or false");

    Asset ReadAsset(Type type, Entry entry)
    {
        if (entry.IsObject)
            return library.Make(Choose(type, entry), entry, "");
        return entry.IsText ? library.Get(type, entry.Text, entry) : throw new Mistake(entry, $"expected the name of a {type.Name}");
    }

    object ReadObject(Type type, Entry entry, Place place) =>
        entry.Text.StartsWith('@') ? Place.Pick(((Template)library.Get(typeof(Template), entry.Text[1..], entry)).Root, type, null, entry) : place.Find(type, entry);

    SignalListener ReadListener(Entry entry, Place place)
    {
        // Set before Fill, so a listener that names no target keeps the object it is written on.
        var listener = new SignalListener { On = place.Here };
        Fill(listener, entry, place, "with");
        var with = entry["with"];
        if (listener.FindMethod(with != null) is not { } method)
            throw new Mistake(entry, $"\"{listener.On?.Name}\" has no component that can \"{listener.Call}\" {(with == null ? "without" : "with")} a value");
        // Only the method found tells which type the value must have, that of its first parameter.
        if (with != null)
            listener.With = Read(method.GetParameters()[0].ParameterType, with, place);
        return listener;
    }

    object ReadData(Type declared, Entry entry, Place place, object? present)
    {
        // "type" names a class only where there is a choice. Otherwise it is passed to Fill like
        // any other key.
        var isNamed = entry["type"] != null && (declared.IsAbstract || TypeCatalog.Of(declared).Count > 1);
        var type = isNamed || declared.IsAbstract ? Choose(declared, entry) : declared;
        var made = Make(type, entry);
        // With A = 1 and B = 2 present, an entry that names only B = 5 gives a new object with 1
        // and 5. A present value of another class is not copied.
        if (present?.GetType() == type)
            Copier.CopyMembers(present, made);
        Fill(made, entry, place, isNamed ? ["type"] : []);
        return made;
    }

    object ReadText(Type type, Entry entry)
    {
        if (!entry.IsText && !entry.IsNumber || TextForm.Of(type) is not { } make)
            throw new Mistake(entry, $"expected {{ ... }} with the members of a {type.Name}");
        try
        {
            // A decimal, because a double may be written with an exponent, which few of these classes read.
            return make(entry.IsText ? entry.Text : ((decimal)entry.Double).ToString(CultureInfo.InvariantCulture), (wanted, name) => library.Get(wanted, name, entry))!;
        }
        catch (Exception error) when (error is not Mistake)
        {
            // This also covers a number too large for a decimal, such as 1e30, whose cast
            // overflows. A Mistake passes unchanged.
            throw new Mistake(entry, error.Message);
        }
    }

    object ReadList(Type type, Entry entry, Place place)
    {
        if (!entry.IsList)
            throw new Mistake(entry, "expected a list, [...]");
        // GetInterface finds only what a type implements, not the type itself, so IEnumerable<int>
        // falls back to its own type argument. A class derived from List<int> has none of its own
        // and needs the interface.
        var element = type.IsArray ? type.GetElementType()! : type.GetInterface("IEnumerable`1")?.GenericTypeArguments[0] ?? type.GenericTypeArguments[0];
        var list = (IList)Make(type.IsArray || type.IsInterface ? typeof(List<>).MakeGenericType(element) : type, entry);
        // An item that fails is left out and the later ones move up, which is why an array gets
        // its length only after this loop.
        foreach (var item in entry.Items)
            Try(item, () => list.Add(Read(element, item, place)));
        if (!type.IsArray)
            return list;
        var array = Array.CreateInstance(element, list.Count);
        list.CopyTo(array, 0);
        return array;
    }

    object ReadDictionary(Type type, Entry entry, Place place)
    {
        if (!entry.IsObject)
            throw new Mistake(entry, "expected { \"key\": value, ... }");
        var pairs = (IDictionary)Make(type, entry);
        var types = type.GetInterface("IDictionary`2")!.GenericTypeArguments;
        // Key and value fail together. When two keys read as equal, a Dictionary throws on the
        // second Add, so the first pair stays and the second is reported.
        foreach (var (key, value) in entry.Members)
            Try(value, () => pairs.Add(Read(types[0], value.Key(key, types[0].IsPrimitive), place)!, Read(types[1], value, place)));
        return pairs;
    }

    void Try(Entry entry, Action read)
    {
        if (Guard.Try(read, static read => read()) is { } error)
            library.Report(entry, error);
    }

    /// <summary>The class that an entry names, among those that fit.</summary>
    public static Type Choose(Type expected, Entry entry)
    {
        // Without a "type" a concrete class stands for itself; an abstract one can't be made, so
        // the choices are listed.
        if (entry["type"] is not { } name)
            return !expected.IsAbstract ? expected
                : throw new Mistake(entry, $"a \"type\" is missing; expected one of {string.Join(", ", TypeCatalog.Of(expected).Select(option => TypeCatalog.ShortName(option, expected)))}");
        return TypeCatalog.Find(name.Text, expected) switch
        {
            [var only] => only,
            [] => throw new Mistake(name, $"there is no {expected.Name} of type \"{name.Text}\"{Spelling.Hint(name.Text, TypeCatalog.Of(expected).Select(type => TypeCatalog.ShortName(type, expected)))}"),
            var several => throw new Mistake(name, $"\"{name.Text}\" may mean {string.Join(" or ", several.Select(TypeCatalog.FullName))}"),
        };
    }

    public static object Make(Type type, Entry entry)
    {
        try
        {
            // Constructors without parameters will do even when private; a class that has none
            // ends in the catch below.
            return Activator.CreateInstance(type, nonPublic: true)!;
        }
        catch (MissingMethodException)
        {
            throw new Mistake(entry, $"a {type.Name} can't be made by content alone");
        }
    }

    /// <summary>The class to make for a member that takes a collection of this kind, or null when it takes something else.</summary>
    static Type? Collection(Type type, Type usual, Type kind)
    {
        if (kind.IsAssignableFrom(type))
            return type;
        // The count is compared first because MakeGenericType throws on a wrong number of
        // arguments: IReadOnlyList<int> has one, Dictionary takes two.
        if (!type.IsInterface || !type.IsGenericType || type.GenericTypeArguments.Length != usual.GetGenericArguments().Length)
            return null;
        var made = usual.MakeGenericType(type.GenericTypeArguments);
        // IReadOnlyList<int> gets a List<int>, but ISet<int> gets null, as a List<int> is no set.
        return type.IsAssignableFrom(made) ? made : null;
    }
}
