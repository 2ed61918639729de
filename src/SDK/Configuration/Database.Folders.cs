namespace Tervik.SDK.Configuration;

partial class Database
{
    /// <summary>What all entries below a folder share. Databases add fields of their own.</summary>
    public class Settings
    {
        string category = "";

        /// <summary>The name of the folder that carries the settings.</summary>
        public string Name { get; internal set; } = "";

        [Designer]
        public string CategoryName
        {
            get => category;
            set => (category, Category) = (value, value == "" ? -1 : GetCategoryHash(value));
        }

        /// <summary>The hash of the category's name; -1 for none.</summary>
        public int Category { get; private set; } = -1;
    }

    /// <summary>The tree, parents before their children; the first element is the root.</summary>
    List<Folder> treeElements = [];

    Dictionary<string, Settings>? settingsByName;
    Dictionary<Settings, List<DatabaseEntry>>? entriesBySettings;

    IEnumerable<Folder> SettingsFolders => treeElements.Where(folder => folder.Settings != null && this[folder.EntryID] == null);

    /// <summary>The entries at any depth below the folder that carries these settings.</summary>
    public List<DatabaseEntry>? this[Settings? settings]
    {
        get
        {
            if (settings == null)
                return null;
            entriesBySettings ??= SettingsFolders.ToDictionary(folder => folder.Settings!, EntriesIn);
            return entriesBySettings.GetValueOrDefault(settings);
        }
    }

    /// <summary>The settings of all folders.</summary>
    public IReadOnlyCollection<Settings> GetSettings() =>
        (settingsByName ??= SettingsFolders.ToDictionary(folder => folder.name, folder => folder.Settings!)).Values;

    public Settings? GetSettings(string? name)
    {
        GetSettings();
        return settingsByName.GetOrDefault(name);
    }

    public Settings? GetSettings(DatabaseEntry? entry) => entry == null ? null : GetSettings(FolderOf(entry));

    public Settings? GetSettings(Folder? folder) => folder == null ? null : GetSettings(treeElements.IndexOf(folder));

    /// <summary>The settings that hold at a place of the tree: its own or those of the nearest folder above.</summary>
    public Settings? GetSettings(int folderIndex)
    {
        for (var i = folderIndex; ExList.IsInRange(treeElements, i); i = ParentOf(i))
            if (treeElements[i].Settings is { } settings)
                return settings;
        return null;
    }

    /// <summary>The settings of the folders above the one that carries these, the nearest first, then the default ones.</summary>
    public IEnumerable<Settings> EnumerateParentSettings(Settings? settings) => EnumerateSettings(settings, EnumerateParentFolders);

    /// <summary>The settings of the folders below the one that carries these, then the default ones.</summary>
    public IEnumerable<Settings> EnumerateChildSettings(Settings? settings) => EnumerateSettings(settings, EnumerateChildFolders);

    public Folder? GetFolder(Predicate<Folder> predicate) => treeElements.Find(predicate);

    /// <summary>The folders around this one, the nearest first and the root last.</summary>
    public IEnumerable<Folder> EnumerateParentFolders(Folder? folder)
    {
        if (folder == null)
            yield break;
        for (var i = ParentOf(treeElements.IndexOf(folder)); i >= 0; i = ParentOf(i))
            yield return treeElements[i];
    }

    /// <summary>Everything at any depth below the folder.</summary>
    public IEnumerable<Folder> EnumerateChildFolders(Folder? folder)
    {
        var index = folder == null ? -1 : treeElements.IndexOf(folder);
        return index < 0 ? [] : treeElements.Skip(index + 1).TakeWhile(below => below.depth > folder!.depth);
    }

    /// <summary>The entries that stand below this one in the tree.</summary>
    public List<DatabaseEntry> GetChildren(DatabaseEntry entry) => FolderOf(entry) is { } place ? EntriesIn(place) : [];

    public string? GetEntryPath(DatabaseEntry entry, bool ignoreHidden) => GetFolderPath(FolderOf(entry), ignoreHidden);

    public string? GetSettingsPath(Settings settings, bool ignoreHidden) =>
        GetFolderPath(GetFolder(folder => folder.Settings == settings), ignoreHidden);

    /// <summary>The names of the folders down to this one; null for a hidden one unless that is ignored.</summary>
    public string? GetFolderPath(Folder? folder, bool ignoreHidden)
    {
        if (folder == null || folder.IsHidden && !ignoreHidden)
            return null;
        var named = EnumerateParentFolders(folder).TakeWhile(above => above.depth >= 0).Select(above => above.name);
        return string.Join('/', named.Reverse().Append(folder.name));
    }

    Folder? FolderOf(DatabaseEntry entry) => GetFolder(folder => folder.EntryID == entry.ID);

    List<DatabaseEntry> EntriesIn(Folder folder) => [.. EnumerateChildFolders(folder).Select(below => this[below.EntryID]).OfType<DatabaseEntry>()];

    IEnumerable<Settings> EnumerateSettings(Settings? settings, Func<Folder?, IEnumerable<Folder>> related)
    {
        if (settings == null)
            return [];
        var folder = treeElements.FindLast(folder => folder.Settings == settings);
        return related(folder).Select(folder => folder.Settings).OfType<Settings>().Append(DefaultSettings);
    }

    /// <summary>The place of the element above another, or -1.</summary>
    int ParentOf(int index)
    {
        for (var i = index - 1; i >= 0; i--)
            if (treeElements[i].depth < treeElements[index].depth)
                return i;
        return -1;
    }
}
