/*
 * Checks the list of vertices, indices and batches that a canvas is drawn from. Tests place
 * graphics, call DrawList.Refresh and then read the list, which is shared and changes only with
 * the next refresh in most of these checks. Order and Triangles turn it into something comparable:
 * the first finds an element by its colour, the second writes out the triangles with their clips.
 * AddRows gives the larger tests a canvas full of overlapping parts, and Shift is a mesh effect
 * whose result is easy to add up.
 */
namespace Tervik.Engine.Tests.UI;

public class DrawListTests : CanvasRun
{
    /// <summary>
    /// One sprite for all rows, so that the icons share a texture and needn't be parted into
    /// batches for it.
    /// </summary>
    static readonly Sprite icon = Sprite.Whole(new(8, 8));

    [Fact]
    public void Letters_lie_exactly_on_the_windows_pixels()
    {
        // The odd place of 0.3 and 7.7 would put the letters between pixels and blur them if it
        // were used as it is.
        var text = Put<Text>("text", new(0.3f, 7.7f, 101, 33));
        text.Value = "Hello";
        DrawList.Refresh();
        DrawList.Refresh();
        Assert.Equal(5 * 4, DrawList.Vertices.Length);
        foreach (var vertex in DrawList.Vertices)
            Assert.Equal(new(MathF.Round(vertex.Position.X), MathF.Round(vertex.Position.Y)), vertex.Position);
    }

    [Fact]
    public void Rows_of_shapes_icons_and_texts_take_a_few_batches_and_keep_their_order()
    {
        AddRows(40);
        DrawList.Refresh();
        // 40 rows hold 160 graphics, so nearly all must be joined. Joining may not break the
        // order: the badge overlaps the icon, and both lie on the row.
        Assert.InRange(DrawList.Batches.Count, 2, 4);
        foreach (var row in Canvas.Transform.Children)
            Assert.True(Order(row.FindChild("icon")!) > Order(row) && Order(row.FindChild("badge")!) > Order(row.FindChild("icon")!));
    }

    [Fact]
    public void What_has_no_colour_is_not_drawn_until_it_gets_one()
    {
        var shade = Put<Image>("shade", new(0, 0, 500, 500));
        shade.Color = Color.Clear;
        DrawList.Refresh();
        // A clear graphic must leave no batch at all, and a change of colour alone must bring it
        // in.
        Assert.Empty(DrawList.Batches);
        shade.Color = Color.Black.WithAlpha(0.1f);
        DrawList.Refresh();
        Assert.Single(DrawList.Batches);
    }

    [Fact]
    public void Whatever_changes_the_list_is_as_if_it_were_made_anew()
    {
        AddRows(30);
        // The fixed seed gives the same steps in each run on the same runtime, so a failure can be
        // repeated.
        var chance = new Random(5);
        var rows = Canvas.Transform.Children.Cast<RectTransform>().ToArray();
        for (var step = 0; step < 300; step++)
        {
            var row = rows[chance.Next(rows.Length)];
            // The row may have been switched off by an earlier step, and its text must be found
            // all the same.
            var text = row.SceneObject.GetInChildren<Text>(withInactive: true)!;
            switch (chance.Next(8))
            {
                // Rows stand only 250 apart, so moving them by up to 300 brings them over one
                // another and changes what may be joined.
                case 0: row.AnchoredPosition += new Vector2(chance.Next(-300, 300), 7); break;
                case 1: row.SceneObject.IsOn = !row.SceneObject.IsOn; break;
                case 2: text.Value = $"{chance.Next(100000)}"; break;
                case 3: text.Color = new(chance.NextSingle(), 0, 0); break;
                case 4: row.ToFront(); break;
                // Gives 0, 0.5 or 1, so groups that hide everything come up as well.
                case 5: row.SceneObject.GetOrAdd<CanvasGroup>().Alpha = chance.Next(3) / 2f; break;
                case 6: row.LocalScale = new(1 + chance.NextSingle()); break;
                default: row.SceneObject.GetOrAdd<Mask>().IsEnabled = chance.Next(2) == 0; break;
            }
            DrawList.Refresh();
            // Reading the texts now and then, between changes, shows that a look at the list
            // doesn't disturb it.
            if (chance.Next(4) == 0)
                UIProbe.Texts();
        }
        foreach (var graphic in Canvas.SceneObject.GetAllInChildren<Graphic>())
            graphic.Redraw();
        DrawList.Refresh();
        var kept = Triangles();
        // Switching the canvas off empties the list, so what comes back afterwards is built from
        // nothing and can be held against what went through the 300 changes.
        Canvas.IsEnabled = false;
        DrawList.Refresh();
        Assert.Equal(0, DrawList.Vertices.Length);
        Canvas.IsEnabled = true;
        DrawList.Refresh();
        DrawList.Refresh();
        Assert.Equal(Triangles(), kept);
    }

    [Fact]
    public void A_mask_cuts_off_what_lies_across_its_edge_and_drops_what_lies_beyond()
    {
        var mask = Put<Mask>("mask", new(100, 100, 200, 200)).Transform;
        Put<Image>("inside", new(10, 10, 50, 50), mask);
        Put<Image>("across", new(150, 10, 100, 50), mask);
        Put<Image>("beyond", new(300, 10, 100, 50), mask);
        DrawList.Refresh();
        // "inside" lies wholly within the mask and goes without a clip, "across" reaches from 150
        // to 250 in a width of 200 and needs one, and "beyond" starts at 300 and is left out. Two
        // images of 4 vertices make 8.
        Assert.Equal([null, new Rect(100, 100, 200, 200)], DrawList.Batches.Select(batch => batch.Clip));
        Assert.Equal(8, DrawList.Vertices.Length);
    }

    [Fact]
    public void What_is_drawn_last_lies_above_the_rest_of_its_canvas()
    {
        var first = Put<Image>("first", new(0, 0, 50, 50));
        Put<Image>("second", new(0, 0, 50, 50));
        DrawList.Refresh();
        Assert.Equal("second", UIProbe.Find("second")!.Name);
        Assert.True(UIProbe.CanBeHit(UIProbe.Find("second")!));
        first.Material = new() { IsDrawnLast = true };
        DrawList.Refresh();
        Assert.Same(first.Material, DrawList.Batches[^1].Material);
        // Both images fill the same place, so the later one covered the first. Hits have to follow
        // the drawn order, so now the first covers the second.
        Assert.False(UIProbe.CanBeHit(UIProbe.Find("second")!));
    }

    [Fact]
    public void A_steady_frame_makes_no_garbage_and_uploads_nothing()
    {
        AddRows(50);
        // Lets buffers grow and code get compiled first, which would otherwise count as garbage in
        // the measured frames.
        ManyFrames(50);
        var version = DrawList.Version;
        Assert.Equal(0, GarbageOf(() => ManyFrames(100)));
        // An unchanged version means that the list wasn't touched, so there is nothing to upload.
        Assert.Equal(version, DrawList.Version);

        static void ManyFrames(int count)
        {
            for (var i = 0; i < count; i++)
            {
                Loop.Step(0.02f);
                DrawList.Refresh();
            }
        }
    }

    [Fact]
    public void Effects_change_the_mesh_in_order_and_only_while_they_are_on()
    {
        var image = Put<Image>("image", new(0, 0, 50, 50));
        var shift = image.SceneObject.Add<Shift>();
        image.SceneObject.Add<Shift>();
        DrawList.Refresh();
        Assert.Equal(20, DrawList.Vertices[0].Position.X, 0.001f);
        shift.IsEnabled = false;
        DrawList.Refresh();
        // The effects must start from a new mesh each time; on the old one the remaining shift
        // would give 20 + 10 = 30.
        Assert.Equal(10, DrawList.Vertices[0].Position.X, 0.001f);
    }

    /// <summary>
    /// The reference size is 1280 by 720 lying and 720 by 1280 standing, and the smaller of the two
    /// ratios sets the scale. For 360 by 800 these are 0.5 and 0.625, so 0.5 counts and the canvas
    /// is 720 by 1600 units.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, 1280, 720)]
    [InlineData(2560, 1440, 1280, 720)]
    [InlineData(2000, 720, 2000, 720)]
    [InlineData(720, 1280, 720, 1280)]
    [InlineData(360, 800, 720, 1600)]
    public void A_canvas_always_has_room_for_its_reference_size_lying_or_standing(int width, int height, float unitsWide, float unitsHigh)
    {
        var corner = Put<Image>("corner", new(0, 0, 10, 10));
        // Moves the image into the upper right corner, so that its outermost vertex must lie at
        // the window's full size in pixels, whatever the scale.
        corner.Rect.AnchorMin = corner.Rect.AnchorMax = corner.Rect.Pivot = Vector2.One;
        Screen.SetSize(new(width, height));
        Assert.Equal(unitsWide, Canvas.Rect.Size.X, 0.01f);
        Assert.Equal(unitsHigh, Canvas.Rect.Size.Y, 0.01f);
        DrawList.Refresh();
        Assert.Equal(new(width, height), Vector2.Round(DrawList.Vertices.ToArray().Select(vertex => vertex.Position).Aggregate(Vector2.Max)));
        var seen = Canvas.Camera!.WorldToScreen(corner.Transform.Position);
        Assert.Equal(new(width, height), Vector2.Round(new(seen.X, seen.Y)));
    }

    void AddRows(int count)
    {
        for (var i = 0; i < count; i++)
        {
            // Five rows side by side, 250 by 70 apart and 240 by 64 in size, so they don't touch;
            // even 50 of them end at 694 and fit into a height of 720.
            var row = Put<Shape>("row", new(i % 5 * 250, i / 5 * 70, 240, 64)).Transform;
            var picture = Put<Image>("icon", new(8, 8, 48, 48), row);
            picture.Sprite = icon;
            var badge = Put<Shape>("badge", new(40, 4, 24, 16), row);
            (row.SceneObject.Get<Shape>()!.Color, picture.Color, badge.Color) = (new(i / 255f, 0, 0), new(i / 255f, 0, 1), new(i / 255f, 1, 0));
            Put<Text>("text", new(70, 8, 160, 48), row).Value = $"Row {i}";
        }
    }

    /// <summary>Where in the list the first triangle of an element's colour stands.</summary>
    static int Order(Transform element)
    {
        var color = element.SceneObject.Get<Graphic>()!.Color.ToBytes();
        foreach (var batch in DrawList.Batches)
            for (var i = batch.FirstIndex; i < batch.FirstIndex + batch.IndexCount; i++)
                if (DrawList.Vertices[batch.FirstVertex + DrawList.Indices[i]].Color == color)
                    return i;
        throw new InvalidOperationException($"\"{element}\" is not drawn.");
    }

    /// <summary>All triangles as texts, sorted, since batches may come together in different ways.</summary>
    static List<string> Triangles()
    {
        var found = new List<string>();
        // Three indices make a triangle. Vertices are written out in place of index numbers, which
        // depend on the batches, and the clip is added so that a triangle cut differently counts
        // as different.
        foreach (var batch in DrawList.Batches)
            for (var i = batch.FirstIndex; i < batch.FirstIndex + batch.IndexCount; i += 3)
                found.Add(string.Join(" ", Enumerable.Range(i, 3).Select(index => DrawList.Vertices[batch.FirstVertex + DrawList.Indices[index]])) + batch.Clip);
        found.Sort(StringComparer.Ordinal);
        return found;
    }

    sealed class Shift : MeshEffect
    {
        public override void ModifyMesh(UIMesh mesh)
        {
            // The indexer gives access to the vertex itself, so the sum ends up in the mesh.
            for (var i = 0; i < mesh.VertexCount; i++)
                mesh[i].Position.X += 10;
        }
    }
}
