namespace Tervik.Engine.Storage;

/// <summary>Where everything lies that has to last from run to run. While nobody chose a folder it is a temporary one.</summary>
public static class DataFolder
{
    static string? chosen, temporary;

    static DataFolder() => Statics.OnReset(() =>
    {
        if (temporary != null)
            Directory.Delete(temporary, recursive: true);
        (chosen, temporary) = (null, null);
    });

    public static string Path
    {
        get => chosen ?? (temporary ??= Directory.CreateTempSubdirectory("town-").FullName);
        set => chosen = System.IO.Path.GetFullPath(value);
    }

    /// <summary>The folder that the system's conventions give to a program of this name.</summary>
    public static string Usual(string program) =>
        System.IO.Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), program);
}
