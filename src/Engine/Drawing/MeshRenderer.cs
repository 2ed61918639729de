namespace Tervik.Engine.Drawing;

/// <summary>Lays triangles that the game makes itself on the ground, in the same light and shadow. Layers and orders count among these alone.</summary>
public sealed class MeshRenderer : FlatRenderer
{
    public FlatMesh? Mesh { get; set; }

    /// <summary>One for each layer of the mesh. Those that are missing are white.</summary>
    [Designer] public IReadOnlyList<Texture> Textures { get; set; } = [];

    protected internal override void AddTo(Picture picture)
    {
        if (Mesh is not { Layers.Length: > 0 } mesh || Color.A <= 0)
            return;
        var (bounds, scale) = (mesh.Bounds, Vector3.Abs(Transform.Scale));
        if (picture.Sees(Transform.ToWorld(bounds.Center), bounds.Size.Length() / 2 * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z))))
            (Material.Blend == Blend.Shade ? picture.Shades : picture.Patterns).Add(this);
    }
}
