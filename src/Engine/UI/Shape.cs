namespace Tervik.Engine.UI;

/// <summary>
/// The chunky look of the interface, drawn as geometry and so sharp at every size: a rounded or many-sided face in the graphic's colour on a darker
/// body that shows as a border and a thick lower edge, with a gloss above and a soft shadow below.
/// </summary>
public sealed class Shape : Graphic
{
    float radius = 12;
    Corners rounded = Corners.All;
    int sides;
    float border;
    float edge;
    Color edgeColor = Color.Black;
    float gloss;
    Vector2 tail;
    float tailPlace;
    Color shadowColor = Color.Parse("#3C281E50");
    float shadowDrop;
    float shadowBlur;
    float sink;
    float line;

    /// <summary>Of the corners; a large one makes a pill or a circle.</summary>
    [Designer] public float Radius { get => radius; set => Set(ref radius, value); }
    [Designer] public Corners Rounded { get => rounded; set => Set(ref rounded, value); }

    /// <summary>With 3 or more, an even polygon instead of a rectangle.</summary>
    [Designer] public int Sides { get => sides; set => Set(ref sides, value); }

    /// <summary>How wide the body shows all around the face.</summary>
    [Designer] public float Border { get => border; set => Set(ref border, value); }

    /// <summary>How much more of it shows below.</summary>
    [Designer] public float Edge { get => edge; set => Set(ref edge, value); }
    [Designer] public Color EdgeColor { get => edgeColor; set => Set(ref edgeColor, value); }

    /// <summary>Draws the face as a line of this width, through which one sees what lies behind; 0 for a solid face.</summary>
    [Designer] public float Line { get => line; set => Set(ref line, value); }

    /// <summary>How strongly the upper part shines, 0 to 1.</summary>
    [Designer] public float Gloss { get => gloss; set => Set(ref gloss, value); }

    /// <summary>Width and length of a speech bubble's tail that hangs below the rectangle; zero for none.</summary>
    [Designer] public Vector2 Tail { get => tail; set => Set(ref tail, value); }

    /// <summary>How far beside the middle it hangs, as long as it stays below the rectangle.</summary>
    public float TailPlace { get => tailPlace; set => Set(ref tailPlace, value); }

    [Designer] public Color ShadowColor { get => shadowColor; set => Set(ref shadowColor, value); }

    /// <summary>How far below the shape its shadow falls.</summary>
    [Designer] public float ShadowDrop { get => shadowDrop; set => Set(ref shadowDrop, value); }
    [Designer] public float ShadowBlur { get => shadowBlur; set => Set(ref shadowBlur, value); }

    /// <summary>How far the face is pressed down onto the edge, 0 to 1.</summary>
    public float Sink { get => sink; set => Set(ref sink, value); }

    protected internal override bool IsSharpAt(float pixelsPerUnit) => MathF.Abs(pixelsPerUnit / PixelsPerUnit - 1) < 0.2f;

    protected internal override void Draw(UIMesh mesh)
    {
        var brush = new Brush(mesh, PixelsPerUnit);
        var body = Rect.Rect;
        body = body with { Height = body.Height - edge * sink };
        if (shadowDrop != 0 || shadowBlur > 0)
            Fill(brush, body with { Y = body.Y - shadowDrop }, shadowColor with { A = shadowColor.A * Color.A }, shadowBlur, 0);
        if (border > 0 || edge > 0)
            Fill(brush, body, edgeColor with { A = edgeColor.A * Color.A }, 0, 0);
        var raised = edge * (1 - sink);
        var face = new Rect(body.X + border, body.Y + border + raised, body.Width - 2 * border, body.Height - 2 * border - raised);
        Fill(brush, face, Color, 0, border);
        if (gloss > 0)
            DrawGloss(brush, face);
    }

    void Fill(Brush brush, Rect box, Color color, float blur, float inset)
    {
        if (box.Width <= 0 || box.Height <= 0)
            return;
        if (sides >= 3)
            brush.FillPolygon(box, sides, color, blur);
        else
            brush.FillBox(box, MathF.Max(radius - inset, blur / 2), rounded, color, blur, line);
        if (tail.X > 0 && tail.Y > 0)
            FillTail(brush, box, color, blur, inset);
    }

    /// <summary>The tail begins inside the box, so that no gap shows at a round one. On the face it keeps the border's distance from its edges.</summary>
    void FillTail(Brush brush, Rect box, Color color, float blur, float inset)
    {
        var reach = MathF.Max(0, (Rect.Rect.Width - tail.X) / 2);
        var root = new Vector2(box.Center.X + Math.Clamp(tailPlace, -reach, reach), box.Y + MathF.Min(tail.X / 2, box.Height / 2));
        var tip = new Vector2(root.X, box.Y - tail.Y - inset);
        var half = new Vector2(tail.X / 2, 0);
        var slant = half.Length() / MathF.Max(root.Y - tip.Y, 1);
        var steepness = MathF.Sqrt(1 + slant * slant);
        brush.Fill([root - half + new Vector2(inset * steepness, 0), tip + new Vector2(0, inset * steepness / slant), root + half - new Vector2(inset * steepness, 0)], color, blur);
    }

    void DrawGloss(Brush brush, Rect face)
    {
        var margin = MathF.Min(4, face.Height * 0.1f);
        var height = (face.Height - margin) * 0.42f;
        var (round, own) = (MathF.Min(radius - border, face.Height / 2), MathF.Min(radius * 0.7f, height / 2));
        var side = MathF.Max(margin, RoomBeside(round - own, margin * 0.75f));
        var shine = new Rect(face.X + side, face.Max.Y - margin * 0.75f - height, face.Width - 2 * side, height);
        if (shine.Width > 0)
            brush.FillBox(shine, own, rounded, new(1, 1, 1, gloss * Color.A));
    }

    /// <summary>How far a rounder corner has to stay from the side to lie inside the corner of the face, a unit from its edge.</summary>
    /// <param name="difference">Of the two radii.</param>
    static float RoomBeside(float difference, float below)
    {
        var reach = MathF.Max(0, difference - 1);
        var drop = MathF.Max(0, difference - below);
        return difference - MathF.Sqrt(MathF.Max(0, reach * reach - drop * drop));
    }
}
