/*
 * Rasterises a model in software into the bytes of a picture. The private Paint turns the points
 * into view space, lets a fit function choose scale and shift, and has Draw and Fill put the
 * triangles into a finer grid where the nearest surface wins; Mean then shrinks that grid to
 * pixels. The entry points differ in the view, fit and shading they pass on. The buffers belong to
 * the painter and are used again for each picture, so it must not paint two at once; each easel of
 * IconAtlas therefore has its own.
 */
namespace Tervik.Engine.Icons;

/// <summary>Draws a model as the player sees it in town, as large as the icon allows. It needs no graphics card.</summary>
sealed class IconPainter
{
    /// <summary>Every pixel is the mean of a block of finer ones.</summary>
    const int Fineness = 3;
    const int TileSize = 128;
    /// <summary>
    /// Counted in finer pixels: 6 of them leave 2 pixels of the icon free.
    /// </summary>
    const int Margin = 2 * Fineness;

    /// <summary>
    /// The conjugate undoes a rotation, so these turn the world into the view, where a smaller Z is
    /// nearer.
    /// </summary>
    static readonly Quaternion toView = Quaternion.Conjugate(Angles.ToRotation(new(30, 225, 0)));
    static readonly Quaternion fromDoor = Quaternion.Conjugate(Angles.ToRotation(new(0, 270, 0)));
    static readonly Quaternion fromAbove = Quaternion.Conjugate(Angles.ToRotation(new(90, 0, 0)));
    static readonly Daylight light = new();

    readonly int iconSize, size;
    readonly float[] depths;
    readonly Vector3[] colors;

    public IconPainter(int iconSize)
    {
        (this.iconSize, size) = (iconSize, iconSize * Fineness);
        (depths, colors) = (new float[size * size], new Vector3[size * size]);
    }

    /// <summary>The pixels of an icon, the lowest row first.</summary>
    public byte[] Paint(Model model) => Paint(model, toView, ToIcon, Shade);

    /// <summary>The side with the door, one cell wide and high whatever the model's size, so that several side by side make a wall.</summary>
    public byte[] PaintFront(Model model) => Paint(model, fromDoor, _ => (size, new(size / 2f, 0, size)), Shade);

    /// <summary>A cell of the ground with the model on it, seen from above and without light.</summary>
    public static Texture PaintTile(Model model)
    {
        var painter = new IconPainter(TileSize);
        var texture = new Texture(TileSize, TileSize) { Id = model.Id, Repeats = true, HasMipmaps = true };
        painter.Paint(model, fromAbove, _ => (painter.size, new(painter.size / 2f, painter.size / 2f, 0)), static (paint, _) => new(paint.R, paint.G, paint.B))
            .CopyTo(texture.Pixels, 0);
        texture.MarkChanged();
        return texture;
    }

    byte[] Paint(Model model, Quaternion view, Func<List<Vector3[]>, (float Scale, Vector3 Shift)> fit, Func<Color, Vector3, Vector3> shade)
    {
        // Colours of the last picture stay behind, but Mean skips every pixel whose depth is still
        // MaxValue.
        Array.Fill(depths, float.MaxValue);
        var points = model.Parts.Select(part => Array.ConvertAll(part.Mesh.Positions, point => Vector3.Transform(point + part.Origin, view))).ToList();
        var (scale, shift) = fit(points);
        foreach (var (part, places) in model.Parts.Zip(points))
            Draw(part.Mesh, Array.ConvertAll(places, place => place * scale + shift), shade);
        var pixels = new byte[iconSize * iconSize * 4];
        for (var y = 0; y < iconSize; y++)
            for (var x = 0; x < iconSize; x++)
                BitConverter.TryWriteBytes(pixels.AsSpan((y * iconSize + x) * 4), Mean(x, y).ToBytes());
        return pixels;
    }

    (float, Vector3) ToIcon(List<Vector3[]> points)
    {
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var point in points.SelectMany(part => part))
            (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
        // The longer side decides. With a size of 480, a model that looks 2 wide and 1 high gets
        // 468 / 2 = 234, and reaches from 6 to 474 across and from 123 to 357 upwards.
        var scale = (size - 2 * Margin) / MathF.Max(max.X - min.X, max.Y - min.Y);
        return (scale, new Vector3(size / 2f, size / 2f, 0) - (min + max) / 2 * scale);
    }

    Color Mean(int x, int y)
    {
        var (sum, covered) = (Vector3.Zero, 0);
        for (var row = y * Fineness; row < (y + 1) * Fineness; row++)
            for (var at = row * size + x * Fineness; at < row * size + (x + 1) * Fineness; at++)
                if (depths[at] < float.MaxValue)
                    (sum, covered) = (sum + colors[at], covered + 1);
        // Colour is averaged over covered pixels alone, so that edges don't darken; 3 covered of 9
        // give an alpha of a third.
        return covered == 0 ? Color.Clear : new(sum.X / covered, sum.Y / covered, sum.Z / covered, covered / (float)(Fineness * Fineness));
    }

    void Draw(MeshData mesh, Vector3[] points, Func<Color, Vector3, Vector3> shade)
    {
        var shades = new Vector3[points.Length];
        for (var i = 0; i < shades.Length; i++)
            shades[i] = shade(mesh.Colors[i], mesh.Normals[i]);
        for (var i = 0; i < mesh.Triangles.Length; i += 3)
        {
            var (a, b, c) = (mesh.Triangles[i], mesh.Triangles[i + 1], mesh.Triangles[i + 2]);
            Fill(points[a], points[b], points[c], shades[a], shades[b], shades[c]);
        }
    }

    /// <summary>
    /// Normals are not turned into the view, so they and the light meet in world space. One
    /// pointing straight up gets all sky, a level one half sky and half ground.
    /// </summary>
    static Vector3 Shade(Color paint, Vector3 normal)
    {
        var fill = Color.Lerp(light.Ground, light.Sky, normal.Y / 2 + 0.5f);
        var sun = MathF.Max(0, Vector3.Dot(normal, -light.Direction));
        return new(paint.R * (fill.R + sun * light.Sun.R), paint.G * (fill.G + sun * light.Sun.G), paint.B * (fill.B + sun * light.Sun.B));
    }

    void Fill(Vector3 a, Vector3 b, Vector3 c, Vector3 shadeA, Vector3 shadeB, Vector3 shadeC)
    {
        var (ab, ac) = (b - a, c - a);
        var area = ab.X * ac.Y - ab.Y * ac.X;
        // Negative means that the triangle faces the viewer. Leaving at zero also keeps edge-on
        // ones from dividing by it below.
        if (area >= 0)
            return;
        var (toB, toC) = (new Vector2(ac.Y, -ac.X) / area, new Vector2(-ab.Y, ab.X) / area);
        var (shadeAB, shadeAC) = (shadeB - shadeA, shadeC - shadeA);
        var (min, max) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        (min, max) = (Vector3.Max(min, Vector3.Zero), Vector3.Min(max, new(size)));
        // Visits pixels whose centre lies within the bounds: from 2.2 to 4.6 these are 2, 3 and 4.
        // The clamping above keeps the index inside the buffers.
        for (var y = (int)MathF.Ceiling(min.Y - 0.5f); y < max.Y - 0.5f; y++)
            for (var x = (int)MathF.Ceiling(min.X - 0.5f); x < max.X - 0.5f; x++)
            {
                var (right, up) = (x + 0.5f - a.X, y + 0.5f - a.Y);
                var (ofB, ofC) = (toB.X * right + toB.Y * up, toC.X * right + toC.Y * up);
                if (ofB < 0 || ofC < 0 || ofB + ofC > 1)
                    continue;
                var (at, depth) = (y * size + x, a.Z + ab.Z * ofB + ac.Z * ofC);
                // At equal depth the triangle drawn first stays, also on an edge that two share.
                if (depth >= depths[at])
                    continue;
                depths[at] = depth;
                colors[at] = shadeA + shadeAB * ofB + shadeAC * ofC;
            }
    }
}
