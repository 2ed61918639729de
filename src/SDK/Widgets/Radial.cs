namespace Tervik.SDK.Widgets;

/// <summary>Lays a picture out along a strip, such as an arc.</summary>
public sealed class Radial : MeshEffect
{
    /// <summary>The strip's points, 0 to 1 of the picture's place: pairs that lie opposite each other.</summary>
    [Designer] Vector2[] normalizedPos = [];

    /// <summary>For each point the part of the picture, 0 to 1, that it shows.</summary>
    [Designer] Vector2[] normalizedUV = [];

    public override void ModifyMesh(UIMesh mesh)
    {
        var (place, picture, color) = (mesh.Place(), mesh.Picture(), mesh[0].Color);
        mesh.Clear();
        for (var i = 0; i + 1 < normalizedPos.Length; i += 2)
        {
            mesh.Add(new(place.Min + normalizedPos[i] * place.Size, color, picture.Min + normalizedUV[i] * picture.Size));
            mesh.Add(new(place.Min + normalizedPos[i + 1] * place.Size, color, picture.Min + normalizedUV[i + 1] * picture.Size));
            if (i > 0)
                mesh.AddQuad(i - 2, i - 1, i + 1, i);
        }
    }
}
