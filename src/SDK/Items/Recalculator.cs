namespace Tervik.SDK.Items;

/// <summary>A value of every item that features may change for a while.</summary>
public sealed class Recalculator<T> where T : struct
{
    public delegate void Modificator(ref T value);

    // By item id.
    T[] baseValues = [];
    T[] finalValues = [];
    Dictionary<object, Modificator>?[] modificators = [];

    /// <summary>Begins anew, without any changes.</summary>
    public void Init(T[] baseValues)
    {
        this.baseValues = baseValues;
        finalValues = [.. baseValues];
        modificators = new Dictionary<object, Modificator>?[baseValues.Length];
    }

    public T GetValue(DatabaseEntry? entry) => entry == null ? default : GetValue(entry.ID);

    public T GetValue(int id) => finalValues.Length == 0 ? default : finalValues[id];

    /// <summary>Changes the value from now on. The key stands for the change: it can have only one.</summary>
    public void Register(int itemId, object? key, Modificator mod)
    {
        if (key == null)
            return;
        (modificators[itemId] ??= [])[key] = mod;
        UpdateMultiplier(itemId);
    }

    public void Unregister(int itemId, object key)
    {
        if (modificators[itemId]?.Remove(key) ?? false)
            UpdateMultiplier(itemId);
    }

    public void UpdateMultiplier(int itemId)
    {
        var value = baseValues[itemId];
        foreach (var modify in modificators[itemId]?.Values ?? Enumerable.Empty<Modificator>())
            modify(ref value);
        finalValues[itemId] = value;
    }
}
