namespace Tervik.Engine.UI;

/// <summary>How a picture covers its rectangle: stretched, with margins that keep their size, or only a part of it.</summary>
public enum ImageMode { Plain, Sliced, Filled }

/// <summary>From which side a part of the picture is filled: from the left, from below, or clockwise from the top.</summary>
public enum FillMode { Horizontal, Vertical, Radial }

/// <summary>Shows a picture, or a plain colour without one.</summary>
public class Image : Graphic, IExtent, IPictured
{
    Sprite? sprite;
    ImageMode mode;
    FillMode fillMode;
    float fill = 1;
    bool isFillReversed;
    bool keepsAspect;
    bool isTight;

    [Designer] public Sprite? Sprite { get => sprite; set => SetAndLayOut(ref sprite, value); }
    [Designer] public ImageMode Mode { get => mode; set => Set(ref mode, value); }
    [Designer] public FillMode FillMode { get => fillMode; set => Set(ref fillMode, value); }

    /// <summary>The part that shows when <see cref="Mode"/> is filled, 0 to 1.</summary>
    [Designer] public float Fill { get => fill; set => Set(ref fill, Math.Clamp(value, 0, 1)); }

    /// <summary>Fills from the opposite side, or counter-clockwise.</summary>
    [Designer] public bool IsFillReversed { get => isFillReversed; set => Set(ref isFillReversed, value); }

    /// <summary>Shows the picture in its own proportions, as large as the rectangle allows.</summary>
    [Designer] public bool KeepsAspect { get => keepsAspect; set => Set(ref keepsAspect, value); }

    /// <summary>Leaves out the empty margins of a plain picture, which looks the same and is drawn faster.</summary>
    [Designer] public bool IsTight { get => isTight; set => Set(ref isTight, value); }

    Extent IExtent.GetExtent(int axis) => new(0, sprite?.Size[axis] ?? 0, 0);

    protected internal override Texture Texture => sprite?.Texture ?? base.Texture;

    protected internal override void Draw(UIMesh mesh)
    {
        var box = Box;
        var uv = sprite?.UV ?? new(GlyphAtlas.White.X, GlyphAtlas.White.Y, 0, 0);
        if (mode == ImageMode.Sliced && sprite is { } sliced && sliced.Border != Vector4.Zero)
            DrawSliced(mesh, sliced, box);
        else if (mode == ImageMode.Plain && isTight && sprite is { } tight)
            mesh.AddQuad(Trim(box, tight), Trim(uv, tight), Color);
        else if (mode != ImageMode.Filled || fill == 1)
            mesh.AddQuad(box, uv, Color);
        else if (fill > 0 && fillMode == FillMode.Radial)
            DrawRadial(mesh, box, uv);
        else if (fill > 0)
            mesh.AddQuad(Part(box), Part(uv), Color);
    }

    Rect Box
    {
        get
        {
            var box = Rect.Rect;
            if (!keepsAspect || sprite is not { Size: { X: > 0, Y: > 0 } own })
                return box;
            var size = own * MathF.Min(box.Width / own.X, box.Height / own.Y);
            return Geometry.Rect.FromMinMax(box.Center - size / 2, box.Center + size / 2);
        }
    }

    static Rect Trim(Rect whole, Sprite picture)
    {
        var scale = whole.Size / picture.Region.Size;
        var corner = whole.Min + (picture.Visible.Min - picture.Region.Min) * scale;
        return Geometry.Rect.FromMinMax(corner, corner + picture.Visible.Size * scale);
    }

    Rect Part(Rect whole)
    {
        var start = isFillReversed ? 1 - fill : 0;
        return fillMode == FillMode.Horizontal
            ? whole with { X = whole.X + start * whole.Width, Width = fill * whole.Width }
            : whole with { Y = whole.Y + start * whole.Height, Height = fill * whole.Height };
    }

    void DrawSliced(UIMesh mesh, Sprite sliced, Rect box)
    {
        Span<Vector2> places = stackalloc Vector2[4], uvs = stackalloc Vector2[4];
        sliced.Slice(box, places, uvs);
        for (var row = 0; row < 4; row++)
            for (var column = 0; column < 4; column++)
            {
                var here = mesh.Add(new(new Vector2(places[column].X, places[row].Y), Color, new(uvs[column].X, uvs[row].Y)));
                if (row > 0 && column > 0)
                    mesh.AddQuad(here - 5, here - 4, here, here - 1);
            }
    }

    /// <summary>A fan from the middle to the edge, with a point in every corner that it passes.</summary>
    void DrawRadial(UIMesh mesh, Rect box, Rect uv)
    {
        var middle = Add(new(0.5f));
        var last = Add(EdgeAt(0));
        for (var turn = 0.125f; turn < fill; turn += 0.25f)
            last = AddFan(turn);
        AddFan(fill);

        int AddFan(float turn)
        {
            var next = Add(EdgeAt(turn));
            mesh.AddTriangle(middle, last, next);
            return next;
        }

        int Add(Vector2 place) => mesh.Add(new(box.Min + place * box.Size, Color, uv.Min + place * uv.Size));

        Vector2 EdgeAt(float turn)
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
            var direction = new Vector2(isFillReversed ? -sin : sin, cos);
            return new Vector2(0.5f) + direction / (2 * MathF.Max(MathF.Abs(sin), MathF.Abs(cos)));
        }
    }
}
