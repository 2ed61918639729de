/*
 * Draws a sprite as flat quads in the world. AddTo takes the edges and middle from the object's
 * matrix and stops early if the picture can't see them. It then calls Begin with the texture
 * before adding one quad, or nine through AddSliced when a size is set and the sprite has a
 * border.
 */
namespace Tervik.Engine.Drawing;

/// <summary>Shows a picture in the world, standing in the plane of its object or always facing the player.</summary>
public sealed class SpriteRenderer : FlatRenderer, IPictured
{
    [Designer] public Sprite? Sprite { get; set; }
    [Designer] public bool FacesCamera { get; set; }
    [Designer] public bool FlipX { get; set; }

    /// <summary>The size in units to which the picture is stretched, but for its border; none keeps its own.</summary>
    [Designer] public Vector2? Size { get; set; }

    protected internal override void AddTo(Picture picture)
    {
        if (Sprite == null)
            return;
        var place = Transform.World;
        var size = Size ?? Sprite.Size;
        var (right, up) = (new Vector3(place.M11, place.M12, place.M13), new Vector3(place.M21, place.M22, place.M23));
        // Length drops the sign of a mirroring scale, so the right edge gets it back here.
        if (FacesCamera)
            (right, up) = (picture.Right * right.Length() * (Picture.IsMirrored(place) ? -1 : 1), picture.Up * up.Length());
        (right, up) = (right * size.X, up * size.Y);
        var middle = place.Translation + right * (0.5f - Sprite.Pivot.X) + up * (0.5f - Sprite.Pivot.Y);
        // Half the sum of both edges is never less than half the diagonal, so the ball holds the
        // whole quad.
        if (!picture.Sees(middle, (right.Length() + up.Length()) / 2))
            return;
        picture.Flats.Begin(this, Sprite.Texture, place.Translation);
        // Flipped only after the middle is found, so the picture stays in place even when its
        // pivot is off centre.
        right = FlipX ? -right : right;
        if (Size != null && Sprite.Border != Vector4.Zero)
            AddSliced(picture.Flats, Sprite, size, middle, right, up);
        else
            picture.Flats.AddQuad(middle, right / 2, up / 2, Sprite.UV, Color);
    }

    void AddSliced(Flats flats, Sprite sliced, Vector2 size, Vector3 middle, Vector3 right, Vector3 up)
    {
        Span<Vector2> places = stackalloc Vector2[4], uvs = stackalloc Vector2[4];
        sliced.Slice(new(-size.X / 2, -size.Y / 2, size.X, size.Y), places, uvs);
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
            {
                var part = Rect.FromMinMax(new(places[column].X, places[row].Y), new(places[column + 1].X, places[row + 1].Y));
                var uv = Rect.FromMinMax(new(uvs[column].X, uvs[row].Y), new(uvs[column + 1].X, uvs[row + 1].Y));
                // As shares of the whole size: at a width of 4, a column from -2 to -1 has its
                // centre at -0.375 and a half width of 0.125.
                var (center, half) = (part.Center / size, part.Size / size / 2);
                flats.AddQuad(middle + right * center.X + up * center.Y, right * half.X, up * half.Y, uv, Color);
            }
    }
}
