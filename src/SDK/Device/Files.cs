using System.Diagnostics.CodeAnalysis;

namespace Tervik.SDK.Tools;

/// <summary>Reads and writes whole files, and tells whether something can be written before the game tries.</summary>
public static class Files
{
    const string Packaged = "/Resources/";

    /// <summary>The text of a file in the data folder, "/notes.txt", or of one that came with the game, "/Resources/DataManager".</summary>
    public static string LoadFromFile(string filePath) => File.ReadAllText(filePath.StartsWith(Packaged, StringComparison.Ordinal)
        ? Path.Join(ContentFiles.FindFolder(), filePath[Packaged.Length..] + ".json")
        : DataFolder.Path + filePath);

    /// <summary>Whether a name from elsewhere can be that of a file, and of nothing outside of its folder.</summary>
    public static bool IsPlainName([NotNullWhen(true)] string? name) =>
        !string.IsNullOrEmpty(name) && !name.Contains("..") && name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '.' or '_' or '-');

    /// <summary>Writes a file in the background. It is there as a whole or not at all, whatever happens meanwhile.</summary>
    public static Task WriteWhole(string path, byte[] content) => Task.Run(() =>
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var newer = path + ".new";
        File.WriteAllBytes(newer, content);
        File.Move(newer, path, overwrite: true);
    });

    /// <summary>Tries the directory itself, or the nearest one above it that exists.</summary>
    public static bool HasWritePermission(string directoryPath)
    {
        var directory = directoryPath;
        while (!string.IsNullOrEmpty(directory) && !Directory.Exists(directory))
            directory = Path.GetDirectoryName(directory);
        if (string.IsNullOrEmpty(directory))
        {
            Log.Error($"Parent directory not found, path: {directoryPath}");
            return false;
        }
        try
        {
            using var probe = File.Create(Path.Combine(directory, Path.GetRandomFileName()), 1, FileOptions.DeleteOnClose);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>Whether the game's own storage has more than these bytes left, whatever the path.</summary>
    public static bool EnoughFreeSpace(long size, string path) => size < new DriveInfo(DataFolder.Path).AvailableFreeSpace;
}
