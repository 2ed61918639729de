using System.Diagnostics.CodeAnalysis;

namespace Tervik.Engine.Drawing;

/// <summary>A part of a texture that is drawn as one picture.</summary>
public sealed class Sprite : Asset
{
    Action<Sprite>? prepare;
    Rect? visible;
    int seenVersion;

    public Sprite() { }

    /// <param name="prepare">Gives the picture its texture and region when somebody first wants to see it.</param>
    [SetsRequiredMembers]
    internal Sprite(Action<Sprite> prepare) => (Texture, Region, this.prepare) = (Texture.White, default, prepare);

    [Designer]
    public required Texture Texture
    {
        get
        {
            Prepare();
            return field;
        }
        set;
    }

    /// <summary>The part in pixels, from the texture's lower left corner.</summary>
    [Designer]
    public required Rect Region
    {
        get
        {
            Prepare();
            return field;
        }
        set;
    }

    /// <summary>The margins left, bottom, right and top, in pixels, that keep their size when the picture is drawn sliced.</summary>
    [Designer] public Vector4 Border { get; set; }

    /// <summary>The point (0 to 1) that stands at the place of a sprite in the world.</summary>
    [Designer] public Vector2 Pivot { get; set; } = new(0.5f);

    /// <summary>How many pixels make one unit when the picture is drawn in its own size.</summary>
    [Designer] public float PixelsPerUnit { get; set; } = 1;

    /// <summary>Done when the picture has its pixels, which may come while the game goes on.</summary>
    internal Task Painting { get; set; } = Task.CompletedTask;

    /// <summary>The smallest part of the region that holds every pixel to be seen.</summary>
    internal Rect Visible
    {
        get
        {
            if (visible is not { } known || seenVersion != Texture.Version)
                (visible, seenVersion) = (known = FindVisible(), Texture.Version);
            return known;
        }
    }

    public Vector2 Size => Region.Size / PixelsPerUnit;

    /// <summary>The region in texture coordinates, 0 to 1.</summary>
    public Rect UV => Rect.FromMinMax(Region.Min / Texture.Size, Region.Max / Texture.Size);

    /// <summary>
    /// Cuts the picture for a box of another size so that its margins keep theirs: the four edges of the three parts, across in x and up in y,
    /// in the box and in the texture.
    /// </summary>
    internal void Slice(Rect box, Span<Vector2> places, Span<Vector2> uvs)
    {
        var border = Border / PixelsPerUnit;
        border *= MathF.Min(1, MathF.Min(box.Width / MathF.Max(border.X + border.Z, 1e-6f), box.Height / MathF.Max(border.Y + border.W, 1e-6f)));
        (places[0], places[1], places[2], places[3]) = (box.Min, box.Min + new Vector2(border.X, border.Y), box.Max - new Vector2(border.Z, border.W), box.Max);
        var (uv, uvBorder) = (UV, Border / new Vector4(Texture.Size, Texture.Width, Texture.Height));
        (uvs[0], uvs[1], uvs[2], uvs[3]) = (uv.Min, uv.Min + new Vector2(uvBorder.X, uvBorder.Y), uv.Max - new Vector2(uvBorder.Z, uvBorder.W), uv.Max);
    }

    void Prepare()
    {
        if (prepare is not { } once)
            return;
        prepare = null;
        once(this);
    }

    Rect FindVisible()
    {
        var (min, max) = (Region.Max, Region.Min);
        for (var y = (int)Region.Y; Texture.Version > 0 && y < Region.Max.Y; y++)
            for (var x = (int)Region.X; x < Region.Max.X; x++)
                if (Texture.Pixels[(y * Texture.Width + x) * 4 + 3] > 0)
                    (min, max) = (Vector2.Min(min, new(x, y)), Vector2.Max(max, new(x + 1, y + 1)));
        // The region may end within a pixel.
        return max.X > min.X ? Rect.FromMinMax(Vector2.Max(min, Region.Min), Vector2.Min(max, Region.Max)) : Region;
    }

    /// <summary>The picture as a texture of its own, once it is painted.</summary>
    public async Task<Texture> CutOut()
    {
        Prepare();
        await Painting;
        var (left, bottom) = ((int)Region.X, (int)Region.Y);
        var cut = new Texture((int)Region.Width, (int)Region.Height);
        for (var y = 0; y < cut.Height; y++)
            Texture.Pixels.AsSpan(((bottom + y) * Texture.Width + left) * 4, cut.Width * 4).CopyTo(cut.Pixels.AsSpan(y * cut.Width * 4));
        cut.MarkChanged();
        return cut;
    }

    public static Sprite Whole(Texture texture) => new() { Texture = texture, Region = new(0, 0, texture.Width, texture.Height) };
}
