namespace Tervik.SDK.Tools;

/// <summary>Whether something can be written before the game tries.</summary>
public static class Files
{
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
