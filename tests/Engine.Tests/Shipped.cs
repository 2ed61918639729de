namespace Tervik.Engine.Tests;

/// <summary>The game's own content.</summary>
static class Shipped
{
    public static IEnumerable<(string Path, byte[] Json)> Texts(string folder) =>
        Directory.EnumerateFiles(Path.Combine(ContentFiles.FindFolder(), folder), "*.json", SearchOption.AllDirectories)
            .Select(path => (path, File.ReadAllBytes(path)));
}
