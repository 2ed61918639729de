namespace Tervik.Engine.Models;

/// <summary>What a designer wrote about one model.</summary>
/// <param name="Sway">How much it gives way to the wind: 0 like a stone, 1 like a tree.</param>
sealed record ModelFile(string Path, float Sway, IReadOnlyDictionary<string, string> Colors, IReadOnlyList<ModelPiece> Parts)
{
    public string Name { get; } = System.IO.Path.GetFileNameWithoutExtension(Path);
}
