/*
 * Holds the entries of one table and finds them by id or name, with categories known by the hashes
 * of their names. Fill swaps in new entries and folders, drops the indexes built from the old
 * ones, and gives each entry its owner and its slot by id. Only then does it call Init, so an
 * entry can already look up others there. The indexes by name and category are built on first use
 * and last until the next Fill.
 */
namespace Tervik.SDK.Configuration;

/// <summary>A table of definitions, found by id, name or category and grouped in folders.</summary>
public abstract partial class Database : SingleAsset, IEnumerable, IChecked
{
    DatabaseEntry[] entries = [];
    DatabaseEntry?[] sortedEntries = [];
    Dictionary<string, DatabaseEntry>? entriesByName;
    int[]? categoriesHash;

    /// <summary>The names of all categories.</summary>
    public string[] Categories { get; private set; } = [];

    public IReadOnlyList<DatabaseEntry> Entries => entries;
    public int Count => entries.Length;

    /// <summary>The largest id, or 0; tables by id are one longer.</summary>
    public int MaxID => Math.Max(0, sortedEntries.Length - 1);

    public int[] CategoriesHash => categoriesHash ??= ExList.Select(Categories, GetCategoryHash);

    public abstract Settings DefaultSettings { get; }

    /// <summary>
    /// As an unsigned number a negative id becomes huge, so one comparison rejects both ends: -1
    /// turns into 4294967295 and gives null.
    /// </summary>
    public DatabaseEntry? this[int id] => (uint)id < (uint)sortedEntries.Length ? sortedEntries[id] : null;

    public DatabaseEntry? this[string? name]
    {
        get
        {
            if (name == null)
                return null;
            // ToDictionary throws on a repeated key, so names must be unique before the first
            // lookup by name; FindMistakes reports the doubles without needing this index.
            entriesByName ??= entries.ToDictionary(entry => entry.Name);
            return entriesByName.GetValueOrDefault(name);
        }
    }

    public DatabaseEntry? First() => entries.FirstOrDefault();

    public static int GetCategoryHash(string name) => new StringHashed(name).Hash;

    /// <summary>
    /// CategoriesHash keeps the order of Categories, so a hash's position there is also the
    /// position of its name.
    /// </summary>
    public string GetCategoryName(int hash) => ExList.Get(Categories, ExList.IndexOf(CategoriesHash, hash), "Unknown");

    /// <summary>Takes in the definitions and the folders in which they stand, in place of the present ones.</summary>
    protected void Fill(IEnumerable<DatabaseEntry> newEntries, IEnumerable<Folder> folders)
    {
        entries = [.. newEntries];
        treeElements = [.. folders];
        Categories = [.. treeElements.Select(folder => folder.Settings?.CategoryName).OfType<string>().Where(name => name != "").Distinct()];
        (entriesByName, categoriesHash, settingsByName, entriesBySettings) = (null, null, null, null);
        // Leaves one slot more than the largest id: ids 2 and 5 give length 6, and no entries give
        // length 0.
        sortedEntries = new DatabaseEntry?[entries.Select(entry => entry.ID + 1).DefaultIfEmpty().Max()];
        foreach (var entry in entries)
            Place(entry);
        foreach (var entry in entries)
            entry.Init();
    }

    IEnumerable<string> IChecked.FindMistakes() =>
        FindDoubles(entries.Select(entry => entry.Name), "is among the entries").Concat(FindDoubles(SettingsFolders.Select(folder => folder.name), "names a folder with settings"));

    static IEnumerable<string> FindDoubles(IEnumerable<string> names, string what) =>
        names.GroupBy(name => name).Where(same => same.Count() > 1).Select(same => $"\"{same.Key}\" {what} more than once");

    void Place(DatabaseEntry entry)
    {
        entry.Owner = this;
        // An entry with a negative id gets no slot but can still be found by name. Of two entries
        // with the same id, the earlier one keeps the slot.
        if (entry.ID >= 0)
            sortedEntries[entry.ID] ??= entry;
    }

    IEnumerator IEnumerable.GetEnumerator() => entries.GetEnumerator();
}
