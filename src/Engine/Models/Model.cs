namespace Tervik.Engine.Models;

/// <summary>A thing to draw: its parts, the root first and every parent before its children.</summary>
public sealed class Model : Asset
{
    public Model(string name, IReadOnlyList<ModelPart> parts)
    {
        (Id, Parts) = (name, parts);
        TriangleCount = parts.Sum(part => part.Mesh.TriangleCount);
        Bounds = parts
            .Where(part => part.Mesh.TriangleCount > 0)
            .Select(part => part.Mesh.Bounds with { Center = part.Mesh.Bounds.Center + part.Origin })
            .DefaultIfEmpty()
            .Aggregate((all, next) => all.Including(next));
    }

    public IReadOnlyList<ModelPart> Parts { get; }
    public int TriangleCount { get; }

    /// <summary>The box around all parts at rest.</summary>
    public Bounds Bounds { get; }

    public ModelPart? Part(string name) => Parts.FirstOrDefault(part => part.Name == name);
}
