namespace Tervik.SDK.Definitions;

/// <summary>A table of definitions, found by id, name or category and grouped in folders.</summary>
public abstract partial class Database : Asset, IEnumerable
{
    [Designer] List<DatabaseEntry> entries = [];

    /// <summary>The place of an entry is its id.</summary>
    DatabaseEntry?[] sortedEntries = [];
    Dictionary<string, DatabaseEntry>? entriesByName;
    int[]? categoriesHash;

    /// <summary>The names of all categories.</summary>
    [Designer] public string[] Categories { get; set; } = [];

    public IReadOnlyList<DatabaseEntry> Entries => entries;
    public int Count => entries.Count;

    /// <summary>The largest id, or 0; tables by id are one longer.</summary>
    public int MaxID => Math.Max(0, sortedEntries.Length - 1);

    public int[] CategoriesHash => categoriesHash ??= ExList.Select(Categories, GetCategoryHash);

    public abstract Settings DefaultSettings { get; }

    public DatabaseEntry? this[int id] => (uint)id < (uint)sortedEntries.Length ? sortedEntries[id] : null;

    public DatabaseEntry? this[string? name]
    {
        get
        {
            if (name == null)
                return null;
            entriesByName ??= entries.ToDictionary(entry => entry.Name);
            return entriesByName.GetValueOrDefault(name);
        }
    }

    public DatabaseEntry? First() => entries.FirstOrDefault();

    public static int GetCategoryHash(string name) => new StringHashed(name).Hash;

    public string GetCategoryName(int hash) => ExList.Get(Categories, ExList.IndexOf(CategoriesHash, hash), "Unknown");

    /// <summary>Takes these entries and folders in place of the present ones. Content and tests fill a database with this.</summary>
    public void Fill(IEnumerable<DatabaseEntry> newEntries, IEnumerable<Folder>? folders = null)
    {
        entries = [.. newEntries];
        treeElements = [.. folders ?? []];
        OnLoad();
    }

    public override void OnLoad()
    {
        (entriesByName, categoriesHash) = (null, null);
        sortedEntries = new DatabaseEntry?[entries.Count == 0 ? 0 : entries.Max(entry => entry.ID) + 1];
        foreach (var entry in entries)
        {
            if (sortedEntries[entry.ID] is { } other)
                throw new ArgumentException($"\"{other.Name}\" and \"{entry.Name}\" have the same id {entry.ID}.");
            sortedEntries[entry.ID] = entry;
            entry.Owner = this;
        }
        foreach (var entry in entries)
            entry.Init();
    }

    IEnumerator IEnumerable.GetEnumerator() => entries.GetEnumerator();
}
