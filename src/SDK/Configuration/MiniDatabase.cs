namespace Tervik.SDK.Configuration;

/// <summary>A table of named settings that lives in a scene.</summary>
public abstract class MiniDatabase : Component
{
    /// <summary>The first live table of a class.</summary>
    public static MiniDatabase? GetInstance(Type type) => Scenes.FindAll<MiniDatabase>().Find(type.IsInstanceOfType);
}

/// <inheritdoc/>
public abstract class MiniDatabase<T> : MiniDatabase where T : MiniDatabaseSettings
{
    static MiniDatabase() => Statics.OnReset(() => Instance = null);

    /// <summary>The table that woke last.</summary>
    public static MiniDatabase<T>? Instance { get; private set; }

    [Designer] public List<T> AllSettings { get; private set; } = [];

    /// <summary>By index; places without an entry are null.</summary>
    public T?[] OrderedSettings { get; private set; } = [];

    public int MaxID => OrderedSettings.Length - 1;

    public T? this[int index] => OrderedSettings.Get(index, null);
    public T? this[string name] => AllSettings.Find(entry => entry.Name == name);

    protected override void OnWake()
    {
        Instance = this;
        OrderedSettings = new T?[AllSettings.Count == 0 ? 0 : AllSettings.Max(entry => entry.Index) + 1];
        foreach (var entry in AllSettings)
            OrderedSettings[entry.Index] ??= entry;
    }
}

public class MiniDatabaseSettings
{
    [Designer] public string Name { get; set; } = "";
    [Designer] public int Index { get; set; }
}
