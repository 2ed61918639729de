namespace Tervik.Engine.Tests;

/// <summary>The game's own content.</summary>
static class Shipped
{
    /// <param name="folder">Of this name there may be one in every feature.</param>
    public static IEnumerable<(string Path, byte[] Json)> Texts(string folder) =>
        Directory.EnumerateDirectories(ContentFiles.FindFolder(), folder, SearchOption.AllDirectories)
            .SelectMany(found => Directory.EnumerateFiles(found, "*.json", SearchOption.AllDirectories))
            .Select(path => (path, File.ReadAllBytes(path)));
}
