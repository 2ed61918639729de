namespace Tervik.Engine.Models;

/// <summary>A piece of a model that an animation can move by itself.</summary>
/// <param name="Name">The group's name in the model's file; empty for the root.</param>
/// <param name="Parent">The part this one moves with; null for the root.</param>
/// <param name="Pivot">The point it turns about, seen from its parent's pivot.</param>
/// <param name="Mesh">Its own triangles, seen from its pivot.</param>
public sealed record ModelPart(string Name, ModelPart? Parent, Vector3 Pivot, MeshData Mesh)
{
    /// <summary>The pivot seen from the model's root.</summary>
    public Vector3 Origin { get; } = Pivot + (Parent?.Origin ?? Vector3.Zero);
}
