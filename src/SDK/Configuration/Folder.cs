namespace Tervik.SDK.Configuration;

/// <summary>A folder of a database, or the place of an entry in one.</summary>
public sealed class Folder(string folderName, int treeDepth)
{
    public string name => folderName;

    /// <summary>0 at the top level; the root above it has -1.</summary>
    public int depth => treeDepth;

    /// <summary>-1 for a folder.</summary>
    public int EntryID { get; init; } = -1;
    public Database.Settings? Settings { get; init; }
    public bool IsHidden { get; init; }
}
