namespace Tervik.Engine.Models;

/// <summary>
/// The shapes models are made of. An edge is softened by cutting it off narrowly and blending the light across the cut.
/// </summary>
static class Shapes
{
    /// <summary>Two faces that meet at less than about 40 degrees read as one round surface.</summary>
    const float Round = 0.75f;

    public static Surface Box(Vector3 size, float soft)
    {
        var (x, y) = (size.X / 2, size.Y);
        return Prism([new(-x, 0), new(x, 0), new(x, y), new(-x, y)], size.Z, soft);
    }

    /// <summary>The triangle of wall below a roof whose ridge runs along z.</summary>
    public static Surface Gable(Vector3 size, float soft) =>
        Prism([new(-size.X / 2, 0), new(size.X / 2, 0), new(0, size.Y)], size.Z, soft);

    /// <summary>Two slopes of this thickness that meet in a ridge along z.</summary>
    public static Surface Roof(Vector3 size, float thick, float soft)
    {
        var x = size.X / 2;
        return Prism([new(x, 0), new(x, thick), new(0, size.Y + thick), new(-x, thick), new(-x, 0), new(0, size.Y)], size.Z, soft);
    }

    public static Surface Ball(Vector3 radius, int? sides)
    {
        var around = sides ?? Sides(Longest(radius));
        return Lathe(Arc(-MathF.PI / 2, MathF.PI / 2, (around + 1) / 2), around, 0, 0).Stretched(radius);
    }

    public static Surface Dome(Vector3 radius, int? sides)
    {
        var around = sides ?? Sides(Longest(radius));
        return Lathe([Vector2.Zero, .. Arc(0, MathF.PI / 2, (around + 2) / 4)], around, 0, 0).Stretched(radius);
    }

    public static Surface Cylinder(float radius, float top, float height, int? sides, float soft) =>
        Lathe(top == 0
            ? [Vector2.Zero, new(radius, 0), new(0, height)]
            : [Vector2.Zero, new(radius, 0), new(top, height), new(0, height)], sides, soft);

    /// <summary>A ring that lies flat, like a tyre or a doughnut.</summary>
    public static Surface Ring(float radius, float thickness, int? sides)
    {
        var outline = Arc(-MathF.PI / 2, MathF.PI * 1.5f, 8);
        return Lathe([.. outline.Select(point => new Vector2(radius, thickness) + point * thickness)], sides, 0, 0);
    }

    /// <summary>An outline drawn in x and y, pushed out along z.</summary>
    public static Surface Prism(Vector2[] outline, float depth, float soft)
    {
        if (outline[0] == outline[^1])
            outline = outline[..^1];
        if (Area(outline) < 0)
            outline = [.. outline.Reverse()];
        var shape = new Surface();
        var count = outline.Length;
        soft = MathF.Min(soft, depth * 0.4f);
        var corners = new PrismCorner[count];
        for (var i = 0; i < count; i++)
            corners[i] = AddCorner(shape, outline[(i + count - 1) % count], outline[i], outline[(i + 1) % count], depth / 2, soft);
        for (var i = 0; i < count; i++)
            Join(shape, corners[i], corners[(i + 1) % count]);
        foreach (var (a, b, c) in Fill(outline))
        {
            shape.Triangle(corners[a].Cap.Back, corners[b].Cap.Back, corners[c].Cap.Back);
            shape.Triangle(corners[a].Cap.Front, corners[b].Cap.Front, corners[c].Cap.Front);
        }
        return shape;
    }

    /// <summary>A gentle bend has one line from back to front, an edge two with a cut between them; the caps lie a little further in.</summary>
    static PrismCorner AddCorner(Surface shape, Vector2 before, Vector2 here, Vector2 after, float half, float soft)
    {
        var (arriving, leaving) = (Vector2.Normalize(here - before), Vector2.Normalize(after - here));
        var cut = MathF.Min(soft, 0.4f * MathF.Min(Vector2.Distance(here, before), Vector2.Distance(here, after)));
        var (normalIn, normalOut) = (Outside(arriving), Outside(leaving));
        var along = Vector2.Dot(normalIn, normalOut);
        var inset = here - (normalIn + normalOut) / MathF.Max(1 + along, 0.3f) * cut;
        var cap = (shape.Add(new(inset, -half), -Vector3.UnitZ), shape.Add(new(inset, half), Vector3.UnitZ));
        if (along <= Round)
            return new(Line(here - arriving * cut, normalIn), Line(here + leaving * cut, normalOut), cap);
        var bend = Line(here, Vector2.Normalize(normalIn + normalOut));
        return new(bend, bend, cap);

        (int, int) Line(Vector2 point, Vector2 normal) =>
            (shape.Add(new(point, soft - half), new(normal, 0)), shape.Add(new(point, half - soft), new(normal, 0)));
    }

    /// <summary>The side from a corner to the next one, and the cuts along its edges.</summary>
    static void Join(Surface shape, PrismCorner corner, PrismCorner next)
    {
        var (arriving, leaving, cap) = corner;
        shape.Quad(leaving.Back, leaving.Front, next.Arriving.Front, next.Arriving.Back);
        shape.Quad(arriving.Back, arriving.Front, leaving.Front, leaving.Back);
        shape.Quad(leaving.Back, next.Arriving.Back, next.Cap.Back, cap.Back);
        shape.Quad(leaving.Front, next.Arriving.Front, next.Cap.Front, cap.Front);
        shape.Triangle(arriving.Back, leaving.Back, cap.Back);
        shape.Triangle(arriving.Front, leaving.Front, cap.Front);
    }

    /// <summary>A profile of (radius, height) points, from the bottom up, turned around the y axis.</summary>
    public static Surface Lathe(Vector2[] profile, int? wantedSides, float soft, float round = Round)
    {
        var shape = new Surface();
        var sides = wantedSides ?? Sides(profile.Max(point => point.X));
        int[]? below = null;
        foreach (var (point, normal) in Soften(profile, soft, round))
        {
            var ring = new int[sides];
            for (var i = 0; i < sides; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
                ring[i] = shape.Add(new(point.X * sin, point.Y, point.X * cos), new(normal.X * sin, normal.Y, normal.X * cos));
            }
            for (var i = 0; below != null && i < sides; i++)
                shape.Quad(below[i], below[(i + 1) % sides], ring[(i + 1) % sides], ring[i]);
            below = ring;
        }
        return shape;
    }

    /// <summary>The points of a profile with their normals: one where it bends gently, two with a cut between them at an edge.</summary>
    static IEnumerable<(Vector2 Point, Vector2 Normal)> Soften(Vector2[] profile, float soft, float round)
    {
        var closed = profile[0].X > 0 && Vector2.Distance(profile[0], profile[^1]) < 1e-5f;
        for (var i = 0; i < profile.Length; i++)
        {
            var here = profile[i];
            var before = i > 0 ? profile[i - 1] : closed ? profile[^2] : (Vector2?)null;
            var after = i < profile.Length - 1 ? profile[i + 1] : closed ? profile[1] : (Vector2?)null;
            if (before is not { } from || after is not { } to)
            {
                yield return (here, Tip(Outside(Vector2.Normalize((after ?? here) - (before ?? here)))));
                continue;
            }
            var (arriving, leaving) = (Vector2.Normalize(here - from), Vector2.Normalize(to - here));
            var (normalIn, normalOut) = (Outside(arriving), Outside(leaving));
            if (Vector2.Dot(normalIn, normalOut) > round)
            {
                yield return (here, Vector2.Normalize(normalIn + normalOut));
                continue;
            }
            yield return (here - arriving * MathF.Min(soft, Vector2.Distance(from, here) * 0.4f), normalIn);
            yield return (here + leaving * MathF.Min(soft, Vector2.Distance(here, to) * 0.4f), normalOut);
        }
    }

    /// <summary>The end of a nearly flat profile lies in the middle of a round face and looks straight up or down.</summary>
    static Vector2 Tip(Vector2 normal) => MathF.Abs(normal.Y) > Round ? new(0, MathF.Sign(normal.Y)) : normal;

    /// <summary>Larger rounds show their corners sooner.</summary>
    static int Sides(float radius) => radius < 0.05f ? 8 : radius < 0.12f ? 10 : radius < 0.25f ? 12 : 16;

    static float Longest(Vector3 size) => MathF.Max(size.X, MathF.Max(size.Y, size.Z));

    static Vector2 Outside(Vector2 direction) => new(direction.Y, -direction.X);

    static Vector2[] Arc(float from, float to, int steps) =>
        [.. Enumerable.Range(0, steps + 1).Select(i => from + (to - from) * i / steps)
            .Select(angle => new Vector2(MathF.Abs(MathF.Cos(angle)) < 1e-6f ? 0 : MathF.Cos(angle), MathF.Sin(angle)))];

    static float Area(Vector2[] outline) =>
        outline.Select((point, i) => Cross(point, outline[(i + 1) % outline.Length])).Sum() / 2;

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>Covers an outline with triangles by cutting off one convex corner after another.</summary>
    static IEnumerable<(int, int, int)> Fill(Vector2[] outline)
    {
        var left = Enumerable.Range(0, outline.Length).ToList();
        while (left.Count >= 3)
        {
            var ear = Enumerable.Range(0, left.Count).FirstOrDefault(IsEar);
            var (a, b, c) = Corner(ear);
            yield return (a, b, c);
            left.RemoveAt(ear);
        }

        (int, int, int) Corner(int i) => (left[(i + left.Count - 1) % left.Count], left[i], left[(i + 1) % left.Count]);

        bool IsEar(int i)
        {
            var (a, b, c) = Corner(i);
            return Turn(a, b, c) > 0
                && !left.Any(p => p != a && p != b && p != c && Turn(a, b, p) >= 0 && Turn(b, c, p) >= 0 && Turn(c, a, p) >= 0);
        }

        float Turn(int a, int b, int c) => Cross(outline[b] - outline[a], outline[c] - outline[b]);
    }

    /// <summary>The vertices of one corner of an outline, each at the back and at the front.</summary>
    readonly record struct PrismCorner((int Back, int Front) Arriving, (int Back, int Front) Leaving, (int Back, int Front) Cap);
}
