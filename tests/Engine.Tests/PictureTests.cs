/*
 * Checks what a Picture gathers for drawing: how copies are batched, what is left out, which mesh
 * is drawn from afar, and the order of see-through things. A test puts renderers into the scene
 * with Put, moves them or the camera, and calls Gather, which fills the shared picture and returns
 * its batches that aren't empty. Ghosts are read from the picture itself, so only after a Gather.
 * The last two tests need no picture: they check SunView.Fit, which maps the world onto the shadow
 * map.
 */
using System.Text;

namespace Tervik.Engine.Tests;

public class PictureTests : FreshRun
{
    /// <summary>
    /// One mesh shared by the tests, 0.2 wide and 1 high. Some compare a result with its parts, so
    /// no test may change it.
    /// </summary>
    static readonly Model post = Model("post", new(0.2f, 1, 0.2f));

    readonly Camera camera = new SceneObject("Camera").Add<Camera>();
    readonly Picture picture = new();

    public PictureTests()
    {
        // The angles come first, as Forward depends on them. Standing 40 back along its own view,
        // the camera looks straight at the origin.
        camera.Transform.LocalAngles = new(30, 225, 0);
        camera.Transform.Position = -40 * camera.Transform.Forward;
    }

    [Fact]
    public void A_thousand_posts_are_drawn_at_once()
    {
        // i % 10 and i / 100 give only 100 places, so ten posts stand in each. Copies in the same
        // place must still be counted one by one.
        for (var i = 0; i < 1000; i++)
            Put(post, new(i % 10, 0, i / 100));
        Assert.Equal([1000], Gather().Select(batch => batch.Count));
    }

    [Fact]
    public void What_is_out_of_sight_is_left_out_unless_its_shadow_falls_into_view()
    {
        var place = Put(post, Vector3.Zero).Transform;
        // The view is centred on the origin, so the ground at half height on the left edge,
        // negated, is the ground on the right edge.
        var leftEdge = camera.ScreenRay(new(0, Screen.Size.Y / 2)).HitGround()!.Value;

        // The post reaches about 0.1 to either side, so at 0.6 beyond the edge only its shadow can
        // be in view. At 3 the shadow falls short too, and beyond the right edge it doesn't reach
        // back into view.
        place.Position = leftEdge - 0.6f * camera.Transform.Right;
        Assert.Single(Gather());
        place.Position = leftEdge - 3 * camera.Transform.Right;
        Assert.Empty(Gather());
        place.Position = -leftEdge + 1.6f * camera.Transform.Right;
        Assert.Empty(Gather());
    }

    [Fact]
    public void Whatever_comes_from_afar_is_seen_as_soon_as_it_is_there()
    {
        var cart = new SceneObject("cart").Transform;
        cart.Position = new(300, 0, 0);
        var load = Put(post, Vector3.Zero);
        load.Transform.SetParent(cart, keepWorldPlace: false);
        Assert.Empty(Gather());
        // Only the parent moves, and nothing is gathered on the way. A place remembered from the
        // last Gather would keep the post out.
        foreach (var x in new[] { 200, 100, 0 })
            cart.Position = new(x, 0, 0);
        Assert.Single(Gather());

        // Nor is anything too far away that is large enough.
        cart.Position = new(60, 0, 0);
        Assert.Empty(Gather());
        // At x = 60 a wall 120 wide reaches from 0 to 120 and so touches the middle of the view,
        // where the post didn't.
        load.Model = Model("wall", new(120, 1, 120));
        Assert.Single(Gather());
        cart.Position = new(400, 0, 0);
        Assert.Empty(Gather());
        // At x = 400 the wall begins at 340. Ten times as large it begins at 400 - 600 = -200, so
        // the parent's scale has to count as well.
        cart.LocalScale = new(10);
        Assert.Single(Gather());
    }

    [Fact]
    public void Land_catches_shadows_and_what_stands_on_it_throws_them()
    {
        // One corner lies 0.6 lower, and still this is ground. The post's normals point straight
        // up too, so normals alone can't tell the two apart.
        var corners = new Vector3[] { new(-9, 0, -9), new(9, 0, 9), new(9, -0.6f, -9) };
        Put(new("land", [new("", null, Vector3.Zero, new(corners, [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY], new Color[3], [0, 1, 2]))]), Vector3.Zero);
        Put(post, Vector3.Zero);
        Assert.Equal([true, false], Gather().Select(batch => batch.IsGround));
    }

    [Fact]
    public void Ground_beyond_a_corner_of_the_view_is_left_out()
    {
        var corners = new Vector3[] { new(-9, 0, -9), new(9, 0, 9), new(9, 0, -9) };
        var land = Put(new("land", [new("", null, Vector3.Zero, new(corners, [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY], new Color[3], [0, 1, 2]))]), Vector3.Zero).Transform;
        // A square whose nearest side lies just beyond the view's upper edge, or just before it.
        var edge = camera.ScreenRay(new(Screen.Size.X / 2, Screen.Size.Y)).HitGround()!.Value;
        // The land's corner at (9, 9) is the one nearest to the view. It comes to lie 0.5 beyond
        // the edge in x and z here, and 0.5 inside it with 8.5 below.
        land.Position = edge - new Vector3(9.5f, 0, 9.5f);
        Assert.Empty(Gather());
        land.Position = edge - new Vector3(8.5f, 0, 8.5f);
        Assert.Single(Gather());
    }

    /// <summary>
    /// A plain box has 6 * 2 = 12 triangles. Soft edges add two for each of 12 edges and one for
    /// each of 8 corners, which makes 44. How much the camera takes in decides between them here,
    /// not the size of the box.
    /// </summary>
    [Theory]
    [InlineData(16, 0.3f, 12)]
    [InlineData(16, 5, 12)]
    [InlineData(5, 5, 44)]
    public void From_afar_a_box_keeps_its_size_and_loses_its_soft_edges(float halfHeight, float size, int triangles)
    {
        camera.HalfHeight = halfHeight;
        var texts = $$"""{ "parts": [{ "box": [{{size}}, {{size}}, {{size}}], "soft": 0.04, "color": "#FFFFFF" }] }""";
        var box = new ModelLibrary([("box.json", Encoding.UTF8.GetBytes(texts))], [])["box"];
        Put(box, Vector3.Zero);
        var mesh = Gather().Single().Mesh;
        Assert.Equal(triangles, mesh.TriangleCount);
        // The plain box must fill the same bounds as the soft one, or things would change size
        // while zooming.
        Assert.Equal(0, Vector3.Distance(box.Bounds.Size, mesh.Bounds.Size), 1e-4f);
    }

    [Fact]
    public void What_shines_through_comes_last_and_from_far_to_near()
    {
        // The camera stands on the side of positive x and z, so the post at 2 is the nearer. It is
        // put first, so that the order of making can't pass for the order of depth.
        var near = Put(post, new(2, 0, 2));
        var far = Put(post, new(-2, 0, -2));
        near.Color = far.Color = Color.White.WithAlpha(0.5f);

        // Half transparent posts are no solids. This call also fills the Ghosts read next; X.W is
        // a copy's place along x.
        Assert.Empty(Gather());
        Assert.Equal([-2, 2], picture.Ghosts.Select(ghost => ghost.Copy.X.W));
    }

    [Fact]
    public void A_part_follows_the_child_of_its_name_also_in_a_copy()
    {
        // The part without a name follows the renderer's own object, the one named "door" a child
        // of that name, which is there once the model is set.
        var gate = new Model("gate", [post.Parts[0], new("door", post.Parts[0], new(1, 0, 0), post.Parts[0].Mesh)]);
        var first = Put(gate, Vector3.Zero);
        var second = first.SceneObject.Copy();
        second.Transform.FindChild("door")!.LocalPosition = new(3, 0, 0);

        // The copy brings its door along, and its renderer must take that one over instead of
        // making a second.
        Assert.Single(second.Transform.Children);
        // Two posts at 0, the first door at its offset of 1 and the second where it was moved to,
        // 3. Sorted, as the order of batches doesn't matter here.
        Assert.Equal([0, 0, 1, 3], Gather().SelectMany(batch => batch.Copies.ToArray()).Select(copy => copy.X.W).Order());

        // Turning off the child hides just its part. A model without a door takes the child away
        // again, as the last line checks.
        first.Transform.FindChild("door")!.SceneObject.SetActive(false);
        second.Get<ModelRenderer>()!.Model = post;
        Assert.Equal([0, 0], Gather().SelectMany(batch => batch.Copies.ToArray()).Select(copy => copy.X.W));
        Assert.Empty(second.Transform.Children);
    }

    [Fact]
    public void A_mirrored_copy_shows_its_outside()
    {
        var (house, twin) = (Put(post, Vector3.Zero), Put(post, Vector3.UnitX));
        // One negative axis turns triangles inside out, so the corners must be drawn as 2, 1, 0.
        // Two negative axes are a mere half turn and keep the order.
        house.Transform.LocalScale = new(-1, 1, 1);
        twin.Transform.LocalScale = new(-1, 1, -1);
        Assert.Equal(post.Parts[0].Mesh.Triangles, Gather().Single(batch => batch.Copies[0].X.W == 1).Mesh.Triangles);
        Assert.Equal([2, 1, 0], Gather().Single(batch => batch.Copies[0].X.W == 0).Mesh.Triangles);
    }

    [Fact]
    public void What_stands_in_a_window_is_not_seen_in_the_world()
    {
        var farmer = Put(post, Vector3.Zero).Transform;
        var window = SceneObject.NewRect("window");
        window.Add<Diorama>();
        farmer.SetParent(window.Transform);
        Assert.Empty(Gather());
        (farmer.SceneObject.IsOn, farmer.SceneObject.IsOn) = (false, true);
        // Being turned off and on again must not bring the farmer back into the world while it
        // still belongs to the window.
        Assert.Empty(Gather());
        farmer.SetParent(null);
        Assert.Single(Gather());
    }

    [Theory]
    [InlineData(8f)]
    [InlineData(14.3f)]
    public void Shadows_keep_their_edges_while_the_camera_pans(float halfHeight)
    {
        camera.HalfHeight = halfHeight;
        var point = new Vector3(1.3f, 0.4f, -2.2f);
        var before = Texel(point);
        // The steps are no round numbers, so the map has to move by whole texels on its own. A
        // fraction left over in any step would make shadow edges crawl.
        for (var step = 0; step < 50; step++)
        {
            camera.Transform.Position += new Vector3(0.137f, 0, -0.071f);
            var moved = Texel(point) - before;
            Assert.Equal(MathF.Round(moved.X), moved.X, 0.02f);
            Assert.Equal(MathF.Round(moved.Y), moved.Y, 0.02f);
        }
    }

    [Theory]
    [InlineData(8f)]
    [InlineData(60f)]
    public void All_that_the_camera_sees_lies_on_the_shadow_map(float halfHeight)
    {
        camera.HalfHeight = halfHeight;
        var fit = SunView.Fit(camera, Daylight.Now.Direction);
        // The four corners of a screen of 1280 by 720 and a point within, each at three heights,
        // as things above the ground must fit onto the map too.
        foreach (var pixel in new[] { new Vector2(0, 0), new(1280, 0), new(0, 720), new(1280, 720), new(300, 500) })
            foreach (var height in new[] { 0f, 2, 5 })
            {
                var place = Vector3.Transform(camera.ScreenRay(pixel).HitGround(height)!.Value, fit);
                Assert.InRange(place.X, 0, 1);
                Assert.InRange(place.Y, 0, 1);
                Assert.InRange(place.Z, 0, 1);
            }
    }

    /// <summary>
    /// Where a point falls on the shadow map, counted in texels: 0 to 1 across the map becomes 0 to
    /// 1024.
    /// </summary>
    Vector2 Texel(Vector3 point)
    {
        var place = Vector3.Transform(point, SunView.Fit(camera, Daylight.Now.Direction));
        return new Vector2(place.X, place.Y) * 1024;
    }

    List<Batch> Gather()
    {
        // The result is a list of its own, so a later Gather doesn't add to it or take from it.
        picture.Gather(camera);
        return [.. picture.Solids.Where(batch => batch.Count > 0)];
    }

    static ModelRenderer Put(Model model, Vector3 place)
    {
        var renderer = new SceneObject(model.Name) { Transform = { LocalPosition = place } }.Add<ModelRenderer>();
        renderer.Model = model;
        return renderer;
    }

    /// <summary>
    /// A single upright triangle across the diagonal of the size. For (0.2, 1, 0.2) its corners are
    /// (-0.1, 0, -0.1), (0.1, 0, 0.1) and (0.1, 1, 0.1), so the bounds are just the size, with the
    /// foot at y = 0.
    /// </summary>
    static Model Model(string name, Vector3 size)
    {
        var half = size with { Y = 0 } / 2;
        var mesh = new MeshData(
            [-half, half, half with { Y = size.Y }], [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY], [Color.White, Color.White, Color.White], [0, 1, 2]);
        return new(name, [new("", null, Vector3.Zero, mesh)]);
    }
}
