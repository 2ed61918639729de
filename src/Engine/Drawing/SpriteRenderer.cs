namespace Tervik.Engine.Drawing;

/// <summary>Shows a picture in the world, standing in the plane of its object or always facing the player.</summary>
public sealed class SpriteRenderer : FlatRenderer, IPictured
{
    [Designer] public Sprite? Sprite { get; set; }
    [Designer] public bool FacesCamera { get; set; }
    [Designer] public bool FlipX { get; set; }

    /// <summary>The size in units to which the picture is stretched; none keeps its own.</summary>
    [Designer] public Vector2? Size { get; set; }

    protected internal override void AddTo(Picture picture)
    {
        if (Sprite == null)
            return;
        var place = Transform.World;
        var size = Size ?? Sprite.Size;
        var (right, up) = (new Vector3(place.M11, place.M12, place.M13), new Vector3(place.M21, place.M22, place.M23));
        if (FacesCamera)
            (right, up) = (picture.Right * right.Length() * (Picture.IsMirrored(place) ? -1 : 1), picture.Up * up.Length());
        (right, up) = (right * size.X, up * size.Y);
        var middle = place.Translation + right * (0.5f - Sprite.Pivot.X) + up * (0.5f - Sprite.Pivot.Y);
        if (!picture.Sees(middle, (right.Length() + up.Length()) / 2))
            return;
        picture.Flats.Begin(this, Sprite.Texture, place.Translation);
        picture.Flats.AddQuad(middle, (FlipX ? -right : right) / 2, up / 2, Sprite.UV, Color);
    }
}
