namespace Tervik.Engine.UI;

/// <summary>Fills convex outlines with one colour that fades out at the edge, over a pixel for a clean one and farther for a shadow.</summary>
readonly ref struct Brush(UIMesh mesh, float pixelsPerUnit)
{
    const int MostPoints = 128;
    const float QuarterTurn = MathF.PI / 2;

    /// <summary>How far a round corner may lie off its true curve, in pixels.</summary>
    const float Roughness = 0.15f;

    /// <param name="blur">How wide the edge is, in units; one pixel at the least.</param>
    /// <param name="line">How far the colour reaches inwards; 0 for all the way.</param>
    public void FillBox(Rect box, float radius, Corners rounded, Color color, float blur = 0, float line = 0)
    {
        Span<Vector2> outline = stackalloc Vector2[MostPoints];
        radius = MathF.Min(radius, MathF.Min(box.Width, box.Height) / 2);
        var steps = (int)Math.Clamp(MathF.Ceiling(QuarterTurn / (2 * MathF.Acos(1 - Roughness / MathF.Max(radius * pixelsPerUnit, 1)))), 1, MostPoints / 4 - 1);
        var count = 0;
        for (var corner = 0; corner < 4; corner++)
        {
            var isRounded = radius > 0 && ((int)rounded & 1 << corner) != 0;
            var side = new Vector2(corner is 0 or 3 ? 1 : -1, corner < 2 ? 1 : -1);
            var middle = box.Center + side * (box.Size / 2 - new Vector2(isRounded ? radius : 0));
            for (var i = 0; i <= (isRounded ? steps : 0); i++)
            {
                var (sin, cos) = MathF.SinCos((corner + (float)i / steps) * QuarterTurn);
                var point = isRounded ? middle + radius * new Vector2(cos, sin) : middle;
                if (count == 0 || !IsSame(point, outline[count - 1]) && !IsSame(point, outline[0]))
                    outline[count++] = point;
            }
        }
        Fill(outline[..count], color, blur, line);
    }

    /// <summary>Where a side has no length its two ends are one point.</summary>
    static bool IsSame(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < 1e-6f;

    /// <summary>Fills the even polygon that just fits into a box.</summary>
    public void FillPolygon(Rect box, int sides, Color color, float blur = 0)
    {
        Span<Vector2> outline = stackalloc Vector2[Math.Clamp(sides, 3, MostPoints)];
        for (var i = 0; i < outline.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(QuarterTurn + MathF.Tau * (i + 0.5f) / outline.Length);
            outline[i] = box.Center + box.Size / 2 * new Vector2(cos, sin);
        }
        Fill(outline, color, blur);
    }

    /// <param name="outline">Counter-clockwise.</param>
    public void Fill(ReadOnlySpan<Vector2> outline, Color color, float blur = 0, float line = 0)
    {
        var half = MathF.Max(blur, 1 / pixelsPerUnit) / 2;
        // The colour's strength on its way across the edge: where, seen from the outline, and how much.
        ReadOnlySpan<Vector2> profile =
            line > 0 ? [new(-line - half, 0), new(-line + half, 1), new(-half, 1), new(half, 0)]
            : blur * pixelsPerUnit > 2 ? [new(-half, 1), new(-half / 3, 0.74f), new(half / 3, 0.26f), new(half, 0)]
            : [new(-half, 1), new(half, 0)];
        var first = mesh.VertexCount;
        for (var i = 0; i < outline.Length; i++)
        {
            var outwards = Outwards(outline[(i + outline.Length - 1) % outline.Length], outline[i], outline[(i + 1) % outline.Length]);
            foreach (var point in profile)
                mesh.Add(new(outline[i] + outwards * point.X, color with { A = color.A * point.Y }, GlyphAtlas.White));
        }
        for (var i = 0; i < outline.Length; i++)
        {
            var (here, next) = (first + i * profile.Length, first + (i + 1) % outline.Length * profile.Length);
            if (line == 0 && i > 0 && i < outline.Length - 1)
                mesh.AddTriangle(first, here, next);
            for (var ring = 1; ring < profile.Length; ring++)
                mesh.AddQuad(here + ring - 1, here + ring, next + ring, next + ring - 1);
        }
    }

    /// <summary>The way in which a corner moves when both its edges move outwards by 1.</summary>
    static Vector2 Outwards(Vector2 before, Vector2 here, Vector2 after)
    {
        var (arriving, leaving) = (Normal(here - before), Normal(after - here));
        return (arriving + leaving) / MathF.Max(1 + Vector2.Dot(arriving, leaving), 0.3f);
    }

    static Vector2 Normal(Vector2 edge) => Vector2.Normalize(new(edge.Y, -edge.X));
}
