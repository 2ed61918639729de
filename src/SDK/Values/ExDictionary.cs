using System.Diagnostics.CodeAnalysis;

namespace Tervik.SDK.Values;

/// <summary>Dictionary access that answers with a default or stores one.</summary>
public static class ExDictionary
{
    [return: NotNullIfNotNull(nameof(def))]
    public static TValue? GetOrDefault<TKey, TValue>(
        this IDictionary<TKey, TValue>? dict, TKey? key, TValue? def = default) =>
        dict != null && key != null && dict.TryGetValue(key, out var value) ? value : def;

    public static TValue GetOrNew<TKey, TValue>(this IDictionary<TKey, TValue> dict, TKey key) where TValue : new()
    {
        if (!dict.TryGetValue(key, out var value))
            dict[key] = value = new TValue();
        return value;
    }

    public static TValue Request<TKey, TValue>(this IDictionary<TKey, TValue> dict, TKey key, TValue newValue)
    {
        if (!dict.TryGetValue(key, out var value))
            dict[key] = value = newValue;
        return value;
    }

    public static void AddOnce<TKey, TValue>(this IDictionary<TKey, TValue> dict, TKey key, TValue value)
    {
        if (!dict.ContainsKey(key))
            dict[key] = value;
    }

    public static void Replace<TKey, TValue>(this IDictionary<TKey, TValue> dict, TKey key, TValue value) =>
        dict[key] = value;
}
