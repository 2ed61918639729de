namespace Tervik.Engine.Models;

/// <summary>What a designer wrote about one model.</summary>
sealed record ModelFile(string Path, IReadOnlyDictionary<string, string> Colors, IReadOnlyList<ModelPiece> Parts)
{
    public string Name { get; } = System.IO.Path.GetFileNameWithoutExtension(Path);
}
