namespace Tervik.SDK.Lists;

/// <summary>Makes rows from a template as they are needed and hides those out of use instead of destroying them.</summary>
public sealed class GUIList : Component, IEnumerable<GUIItem>
{
    readonly List<GUIItem> entries = [];

    /// <summary>The template of a row, with a <see cref="GUIItem"/>.</summary>
    [Designer] public Transform prefab { get; set; } = null!;

    /// <summary>All rows made so far, in use or not.</summary>
    public int Count => entries.Count;

    public GUIItem? this[int position] => ExList.Get(entries, position);

    public void Clear() => Clear(0, false);

    /// <summary>Shows the first rows and puts all others out of use.</summary>
    /// <param name="addLacking">Whether missing rows are made.</param>
    public void Clear(int amount, bool addLacking)
    {
        for (var i = 0; i < Count; i++)
        {
            if (i >= amount)
                entries[i].Deinit();
            entries[i].SceneObject.IsOn = i < amount;
        }
        while (addLacking && Count < amount)
            AddItemObject();
    }

    public GUIItem AddItemObject()
    {
        var row = prefab.SceneObject.CopyAsleep(Transform);
        (row.Transform.LocalScale, row.Transform.LocalPosition) = (Vector3.One, Vector3.Zero);
        row.IsOn = true;
        entries.Add(row.GetOrAdd<GUIItem>());
        return entries[^1];
    }

    public GUIItem getElement(int index) => GetItem(index, true)!;

    /// <summary>Shows the row of a number. Beyond the last one a single row is added, however far beyond.</summary>
    public GUIItem? GetItem(int index, bool createIfNotExists) => Show(this[index], index, createIfNotExists);

    public T? GetItem<T>(int index, bool createIfNotExists) where T : GUIItem => (T?)GetItem(index, createIfNotExists);

    /// <summary>Shows the first row that fits, or without a condition the first that is out of use.</summary>
    public GUIItem? GetItem(Predicate<GUIItem>? customCondition, bool createIfNotExists) =>
        Show(entries.Find(customCondition ?? (row => !row.SceneObject.IsOn)), 0, createIfNotExists);

    public T? GetItem<T>(Predicate<GUIItem>? customCondition, bool createIfNotExists) where T : GUIItem =>
        (T?)GetItem(customCondition, createIfNotExists);

    /// <summary>The rows in use.</summary>
    public IEnumerator<GUIItem> GetEnumerator() => entries.Where(row => row.SceneObject.IsOn || row.IsInitialized).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    GUIItem? Show(GUIItem? row, int index, bool createIfNotExists)
    {
        if (row == null && !createIfNotExists)
            return null;
        row ??= AddItemObject();
        row.SceneObject.IsOn = true;
        row.index = index;
        return row;
    }
}
