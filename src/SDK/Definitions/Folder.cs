namespace Tervik.SDK.Definitions;

/// <summary>A folder of a database, or the place of an entry in one. Its settings hold for everything below it.</summary>
public sealed class Folder : TreeElement
{
    [Designer] public int EntryID = -1;
    [Designer] public Database.Settings? Settings;
    [Designer] public bool IsHidden;

    public Folder() { }

    public Folder(string name, int depth) : base(name, depth) { }
}
