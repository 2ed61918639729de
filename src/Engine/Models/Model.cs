namespace Tervik.Engine.Models;

/// <summary>A thing to draw: its parts, the root first and every parent before its children.</summary>
public sealed class Model(string name, IReadOnlyList<ModelPart> parts) : Asset
{
    public string Name { get; } = name;
    public IReadOnlyList<ModelPart> Parts { get; } = parts;
    public int TriangleCount { get; } = parts.Sum(part => part.Mesh.TriangleCount);

    /// <summary>The box around all parts at rest.</summary>
    public Bounds Bounds { get; } = parts
        .Where(part => part.Mesh.TriangleCount > 0)
        .Select(part => part.Mesh.Bounds with { Center = part.Mesh.Bounds.Center + part.Origin })
        .DefaultIfEmpty()
        .Aggregate((all, next) => all.Including(next));

    public ModelPart? Part(string name) => Parts.FirstOrDefault(part => part.Name == name);
}
