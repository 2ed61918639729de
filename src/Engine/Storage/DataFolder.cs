namespace Tervik.Engine.Storage;

/// <summary>Where everything lies that has to last from run to run.</summary>
public static class DataFolder
{
    static readonly string unchosen = System.IO.Path.Combine(System.IO.Path.GetTempPath(), "town");
    static string path = unchosen;

    static DataFolder() => Statics.OnReset(() => (path, Shared) = (unchosen, null!));

    /// <summary>A temporary folder until the program, or a test, chooses another.</summary>
    public static string Path
    {
        get => path;
        set => path = System.IO.Path.GetFullPath(value);
    }

    /// <summary>Where the maker's other games look too; a part of the own folder unless the program chooses another.</summary>
    public static string Shared { get => field ?? System.IO.Path.Combine(Path, "shared"); set; }

    /// <summary>The folder that the system's conventions give to a program of this name.</summary>
    public static string Usual(string program) =>
        System.IO.Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), program);
}
