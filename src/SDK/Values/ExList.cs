/*
 * Reads, searches and edits lists by position, mostly so that a missing element gives a fallback.
 * The IndexOf searches here run from the end, and the Contains overloads and Remove rest on them.
 * IsInRange decides whether a position exists; Get asks it and in turn serves GetClamped, Last,
 * GetNext, GetPrev and the plain First. AddOnce, Replace, Exchange, GetNext and GetPrev use the
 * list's own Contains or IndexOf instead, so duplicates are met from the front there. Nothing is
 * kept between calls, and random picks come from Chance.
 */
using System.Diagnostics.CodeAnalysis;

namespace Tervik.SDK.Values;

/// <summary>
/// List access that answers with a default instead of failing, and searches that report the last match.
/// Operations that share a name with the platform's are not extensions, so that neither hides the other.
/// </summary>
public static class ExList
{
    /// <summary>
    /// Counts down, so the last of equal elements wins: 5 in [5, 7, 5] gives 2, where the list's
    /// own IndexOf gives 0. A null list counts as empty and gives -1.
    /// </summary>
    public static int IndexOf<T>(IList<T>? list, T value)
    {
        var equality = EqualityComparer<T>.Default;
        for (var i = CountSafe(list) - 1; i >= 0; i--)
            if (equality.Equals(list![i], value))
                return i;
        return -1;
    }

    /// <summary>
    /// The predicate runs from the last element back and is not called again after its first hit.
    /// </summary>
    public static int IndexOf<T>(IList<T>? list, Func<T, bool> predicate)
    {
        for (var i = CountSafe(list) - 1; i >= 0; i--)
            if (predicate(list![i]))
                return i;
        return -1;
    }

    public static bool Contains<T>(IList<T>? list, T value) => IndexOf(list, value) >= 0;

    public static bool Contains<T>(IList<T>? list, Func<T, bool> predicate) => IndexOf(list, predicate) >= 0;

    /// <summary>Whether the list holds at least one of the values.</summary>
    public static bool Contains<T>(IList<T>? list, IList<T> values) => Contains(values, value => Contains(list, value));

    public static void AddOnce<T>(this IList<T> list, T value)
    {
        if (!list.Contains(value))
            list.Add(value);
    }

    public static void AddOnce(this IList list, object? value)
    {
        if (!list.Contains(value))
            list.Add(value);
    }

    public static void AddNotNull(this IList list, object? value)
    {
        if (value != null)
            list.Add(value);
    }

    /// <summary>
    /// A cast, not a conversion: a boxed int fails on a list of long.
    /// </summary>
    public static void AddCast<T>(this IList<T?> list, object? value) => list.Add((T?)value);

    [return: NotNullIfNotNull(nameof(def))]
    public static T? Get<T>(this IList<T>? list, int index, T? def = default) =>
        IsInRange(list, index) ? list[index] : def;

    [return: NotNullIfNotNull(nameof(def))]
    public static T? Get<T>(this T[,]? grid, int pos1, int pos2, T? def = default) =>
        IsInRange(grid, pos1, pos2) ? grid[pos1, pos2] : def;

    /// <summary>
    /// In a list of three, 9 becomes 2 and -4 becomes 0. An empty or null list ends at 0, which is
    /// out of range there, so def comes back.
    /// </summary>
    [return: NotNullIfNotNull(nameof(def))]
    public static T? GetClamped<T>(this IList<T>? list, int index, T? def = default) =>
        Get(list, Math.Max(0, Math.Min(index, list.CountSafe() - 1)), def);

    [return: NotNullIfNotNull(nameof(def))]
    public static T? First<T>(IList<T>? list, T? def) => Get(list, 0, def);

    /// <summary>
    /// An empty list asks for -1 and so gives def, but the list itself must not be null.
    /// </summary>
    [return: NotNullIfNotNull(nameof(def))]
    public static T? Last<T>(IList<T> list, T? def) => Get(list, list.Count - 1, def);

    /// <summary>The element that comes before all others, where <paramref name="condition"/> tells whether one comes before another.</summary>
    [return: NotNullIfNotNull(nameof(def))]
    public static T? First<T>(IList<T>? list, Func<T, T, bool> condition, T? def)
    {
        if (CountSafe(list) == 0)
            return def;
        var first = list![0];
        // Only an element that comes before the present best replaces it, so with a strict
        // condition the earliest of equals stays.
        for (var i = 1; i < list.Count; i++)
            if (condition(list[i], first))
                first = list[i];
        return first;
    }

    /// <summary>
    /// The upper end of Chance.Range is left out, so Count itself is never drawn.
    /// </summary>
    [return: NotNullIfNotNull(nameof(onEmpty))]
    public static T? GetRandom<T>(this IList<T>? list, T? onEmpty = default) =>
        CountSafe(list) == 0 ? onEmpty : list![Chance.Range(0, list.Count)];

    public static object? GetRandom(this IList list, object? onEmpty) =>
        list.Count == 0 ? onEmpty : list[Chance.Range(0, list.Count)];

    /// <summary>
    /// Changes the list in place and returns the same list, for chaining.
    /// </summary>
    public static IList<T> Shuffle<T>(this IList<T> list)
    {
        // Draws come from a copy that loses each element drawn, so every element lands in the list
        // once while its slots are overwritten.
        var remaining = new List<T>(list);
        for (var i = 0; i < list.Count; i++)
        {
            var pick = Chance.Range(0, remaining.Count);
            list[i] = remaining[pick];
            remaining.RemoveAt(pick);
        }
        return list;
    }

    /// <summary>
    /// On a List, the one position out of range that Insert accepts is Count, which appends; others
    /// throw.
    /// </summary>
    public static T GetOrInsert<T>(this IList<T> list, int index, T def)
    {
        if (!IsInRange(list, index))
            list.Insert(index, def);
        return list[index];
    }

    /// <summary>
    /// Overwrites in range and otherwise inserts, so a position equal to Count makes a List grow by
    /// one.
    /// </summary>
    public static void Set<T>(this IList<T> list, int index, T value)
    {
        if (IsInRange(list, index))
            list[index] = value;
        else
            list.Insert(index, value);
    }

    /// <summary>
    /// Changes just the first match and does nothing when there is none.
    /// </summary>
    public static void Replace<T>(IList<T> list, T oldValue, T newValue)
    {
        var index = list.IndexOf(oldValue);
        if (index >= 0)
            list[index] = newValue;
    }

    public static void Exchange<T>(this IList<T>? list, T first, T second)
    {
        if (list != null)
            Exchange(list, list.IndexOf(first), list.IndexOf(second));
    }

    /// <summary>
    /// A negative position, such as IndexOf gives for a value not found, leaves the list as it is.
    /// </summary>
    public static void Exchange<T>(this IList<T>? list, int index1, int index2)
    {
        if (list != null && index1 >= 0 && index2 >= 0)
            (list[index1], list[index2]) = (list[index2], list[index1]);
    }

    /// <summary>The element after <paramref name="current"/>, going round.</summary>
    public static T? GetNext<T>(this IList<T> list, T current)
    {
        // A value not in the list gives -1 + 1 = 0, so the round starts at the first element. An
        // empty list gives the default.
        var next = list.IndexOf(current) + 1;
        return Get(list, next < list.Count ? next : 0);
    }

    /// <summary>The element before <paramref name="current"/>, going round.</summary>
    public static T? GetPrev<T>(this IList<T> list, T current)
    {
        var index = list.IndexOf(current);
        // Both the first element (0) and an unknown one (-1) lead to Count - 1, the last.
        return Get(list, (index > 0 ? index : list.Count) - 1);
    }

    /// <summary>
    /// Takes out the last match only. The same array comes back when nothing matches, otherwise a
    /// new one.
    /// </summary>
    [return: NotNullIfNotNull(nameof(array))]
    public static T[]? Remove<T>(T[]? array, T value) => RemoveAt(array, IndexOf(array, value));

    [return: NotNullIfNotNull(nameof(array))]
    public static T[]? RemoveAt<T>(T[]? array, int index) =>
        array == null || index < 0 ? array : [.. array[..index], .. array[(index + 1)..]];

    /// <summary>
    /// Null counts as 0, which lets the searches start at -1 and skip their loops.
    /// </summary>
    public static int CountSafe<T>(this ICollection<T>? list) => list?.Count ?? 0;

    public static bool IsInRange<T>([NotNullWhen(true)] this IList<T>? list, int index) =>
        list != null && index >= 0 && index < list.Count;

    public static bool IsInRange<T>([NotNullWhen(true)] this T[,]? grid, int pos1, int pos2) =>
        grid != null && pos1 >= 0 && pos1 < grid.GetLength(0) && pos2 >= 0 && pos2 < grid.GetLength(1);

    /// <summary>Converts every element, from the last to the first.</summary>
    public static TResult[] Select<T, TResult>(IList<T> list, Func<T, TResult> selector)
    {
        var results = new TResult[list.Count];
        for (var i = results.Length - 1; i >= 0; i--)
            results[i] = selector(list[i]);
        return results;
    }

    /// <summary>
    /// Folds from the left: subtraction over [10, 3, 2] gives 5. A single element is returned
    /// without calling func.
    /// </summary>
    public static T? Aggregate<T>(IList<T> list, Func<T, T, T> func)
    {
        if (list.Count == 0)
            return default;
        var result = list[0];
        for (var i = 1; i < list.Count; i++)
            result = func(result, list[i]);
        return result;
    }

    public static TResult DoWith<T, TResult>(this T value, Func<T, TResult> @operator) => @operator(value);
}
