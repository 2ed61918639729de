namespace Tervik.SDK.Configuration;

/// <summary>The database of one kind of definitions, of which the game has exactly one.</summary>
public abstract class Database<TDatabase, TEntry, TSettings> : Database, IEnumerable<TEntry>
    where TDatabase : Database
    where TEntry : DatabaseEntry
    where TSettings : Database.Settings, new()
{
    static TDatabase? _instance;

    [Designer] List<TEntry> entries = [];
    [Designer] protected List<DesignedFolder<TEntry, TSettings>> folders = [];

    readonly TSettings defaultSettings = new() { Name = "Default" };
    Dictionary<int, List<TEntry>>? entriesByCategory;

    static Database() => Statics.OnReset(() => _instance = null);

    /// <summary>Null while the registry doesn't list it.</summary>
    public static TDatabase Instance => _instance ??= DataManager.Get<TDatabase>()!;

    public override TSettings DefaultSettings => defaultSettings;

    public new TEntry? this[int id] => (TEntry?)base[id];
    public new TEntry? this[string? name] => (TEntry?)base[name];

    /// <summary>The entries by the hash of their category's name.</summary>
    public Dictionary<int, List<TEntry>> EntriesByCategory =>
        entriesByCategory ??= this.GroupBy(entry => entry.Category).ToDictionary(group => group.Key, group => group.ToList());

    public new TEntry? First() => (TEntry?)base.First();

    public List<TEntry> GetByCategory(int categoryHash) => EntriesByCategory.GetOrNew(categoryHash);

    public List<TEntry> GetByCategory(IList<int> categoryHashes) => [.. categoryHashes.SelectMany(GetByCategory)];

    public new TSettings? GetSettings(Folder? folder) => (TSettings?)base.GetSettings(folder);
    public new TSettings? GetSettings(string? name) => (TSettings?)base.GetSettings(name);
    public new TSettings? GetSettings(DatabaseEntry? entry) => (TSettings?)base.GetSettings(entry);

    /// <summary>Takes in definitions made by code: some without a folder, and some in folders.</summary>
    public void Fill(IEnumerable<TEntry> withoutFolder, params IEnumerable<DesignedFolder<TEntry, TSettings>> inFolders)
    {
        (entries, folders) = ([.. withoutFolder], [.. inFolders]);
        OnLoad();
    }

    public override void OnLoad()
    {
        entriesByCategory = null;
        var root = new DesignedFolder<TEntry, TSettings>(Name) { Entries = entries, Folders = folders };
        Fill(root.AllEntries, root.Flatten(-1));
    }

    public IEnumerator<TEntry> GetEnumerator() => Entries.Cast<TEntry>().GetEnumerator();
}

/// <summary>A database whose folders have no settings of their own.</summary>
public abstract class Database<TDatabase, TEntry> : Database<TDatabase, TEntry, Database.Settings>
    where TDatabase : Database
    where TEntry : DatabaseEntry;
