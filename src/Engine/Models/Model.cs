namespace Tervik.Engine.Models;

/// <summary>A thing to draw: its parts, the root first and every parent before its children. They are built when first asked for, on any thread.</summary>
public sealed class Model : Asset
{
    readonly Lazy<IReadOnlyList<ModelPart>> parts;
    readonly Lazy<Bounds> bounds;

    public Model(string name, IReadOnlyList<ModelPart> parts) : this(name, () => parts) { }

    internal Model(string name, Func<IReadOnlyList<ModelPart>> build)
    {
        Id = name;
        parts = new(build);
        bounds = new(Measure);
    }

    public IReadOnlyList<ModelPart> Parts => parts.Value;
    public int TriangleCount => Parts.Sum(part => part.Mesh.TriangleCount);

    /// <summary>The box around all parts at rest.</summary>
    public Bounds Bounds => bounds.Value;

    public ModelPart? Part(string name) => Parts.FirstOrDefault(part => part.Name == name);

    Bounds Measure() => Parts
        .Where(part => part.Mesh.TriangleCount > 0)
        .Select(part => part.Mesh.Bounds with { Center = part.Mesh.Bounds.Center + part.Origin })
        .DefaultIfEmpty()
        .Aggregate((all, next) => all.Including(next));
}
