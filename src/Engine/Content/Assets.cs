namespace Tervik.Engine.Content;

/// <summary>
/// Everything that content holds, by class and name. A name is the asset's id or the end of it: "carrot", "items/carrot".
/// </summary>
public static class Assets
{
    static Library library = new(ContentFiles.None);

    static Assets() => Statics.OnReset(() => library = new(ContentFiles.None));

    /// <summary>Begins with these texts; assets are made when they are first asked for.</summary>
    public static void Open(ContentFiles files) => library = new(files);

    /// <summary>Makes every asset at once and tells what designers have to mend.</summary>
    public static IReadOnlyList<ContentError> LoadAll() => library.LoadAll();

    /// <summary>Adds an asset that code made.</summary>
    public static void Add(Asset asset) => library.Add(asset);

    public static T? Find<T>(string name) where T : Asset => (T?)library.Find(typeof(T), name);

    internal static bool Has(Type type, string name) => library.Find(type, name) != null;

    public static T Get<T>(string name) where T : Asset =>
        Find<T>(name) ?? throw new KeyNotFoundException($"There is no {typeof(T).Name} \"{name}\".");

    /// <summary>All assets of a class, in the order of their files.</summary>
    public static IEnumerable<T> All<T>() where T : Asset => library.All(typeof(T)).Cast<T>();
}
