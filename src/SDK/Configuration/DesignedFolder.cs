namespace Tervik.SDK.Configuration;

/// <summary>A folder of a database as designers write it, with the definitions and folders inside it.</summary>
public sealed class DesignedFolder<TEntry, TSettings>
    where TEntry : DatabaseEntry
    where TSettings : Database.Settings
{
    [Designer] string name = "";

    public DesignedFolder() { }

    public DesignedFolder(string name) => this.name = name;

    /// <summary>What holds for every definition inside, however deep, unless a nearer folder has its own settings.</summary>
    [Designer] public TSettings? Settings { get; set; }
    [Designer] public bool IsHidden { get; set; }
    [Designer] public List<TEntry> Entries { get; set; } = [];
    [Designer] public List<DesignedFolder<TEntry, TSettings>> Folders { get; set; } = [];

    public IEnumerable<TEntry> AllEntries => Entries.Concat(Folders.SelectMany(folder => folder.AllEntries));

    internal IEnumerable<Folder> Flatten(int depth)
    {
        Settings?.Name = name;
        yield return new(name, depth) { Settings = Settings, IsHidden = IsHidden };
        foreach (var entry in Entries)
            yield return new(entry.Name, depth + 1) { EntryID = entry.ID };
        foreach (var below in Folders.SelectMany(folder => folder.Flatten(depth + 1)))
            yield return below;
    }
}
