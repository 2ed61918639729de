namespace Tervik.SDK.Widgets;

/// <summary>Turns what a picture shows and leaves its outline. The picture is enlarged, so that its corners are filled too.</summary>
public sealed class RotateUV : MeshEffect
{
    /// <summary>In degrees, counter-clockwise.</summary>
    [Designer] float angle;

    public override void ModifyMesh(UIMesh mesh)
    {
        var picture = mesh.Picture();
        for (var i = 0; i < mesh.VertexCount; i++)
        {
            ref var uv = ref mesh[i].UV;
            var way = uv - picture.Center;
            var (sin, cos) = MathF.SinCos(MathF.Atan2(way.Y, way.X) + angle * MathF.PI / 180);
            uv = picture.Center + picture.Size / 2 * new Vector2(cos, sin);
        }
    }
}
