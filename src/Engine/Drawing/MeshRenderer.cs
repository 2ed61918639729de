namespace Tervik.Engine.Drawing;

/// <summary>Shows triangles that the game makes itself, such as marks on the ground.</summary>
public sealed class MeshRenderer : FlatRenderer
{
    public FlatMesh? Mesh { get; set; }
    [Designer] public Texture Texture { get; set; } = Texture.White;

    protected internal override void AddTo(Picture picture)
    {
        if (Mesh is not { Triangles.Length: > 0 } mesh)
            return;
        picture.Flats.Begin(this, Texture, Transform.Position);
        var world = Transform.World;
        var color = Color.ToBytes();
        for (var i = 0; i < mesh.Positions.Length; i++)
            picture.Flats.AddVertex(new(
                Vector3.Transform(mesh.Positions[i], world),
                mesh.UVs.Length > 0 ? mesh.UVs[i] : default,
                mesh.Colors.Length > 0 ? (mesh.Colors[i] * Color).ToBytes() : color));
        foreach (var corner in mesh.Triangles)
            picture.Flats.AddIndex(corner);
    }
}
