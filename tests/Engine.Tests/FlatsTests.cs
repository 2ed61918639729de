/*
 * Gathers sprites and ground patterns into a Picture as a camera sees them and checks their order,
 * their batches and their corners. Put makes a sprite at a given depth, a Shade marks it with a
 * number in its colour, and Drawn gathers the picture and reads those numbers back in drawing
 * order. The fields are made anew for each test, as xUnit creates an instance for every one.
 */
namespace Tervik.Engine.Tests;

public class FlatsTests : FreshRun
{
    readonly Camera camera = new SceneObject("Camera").Add<Camera>();
    readonly Picture picture = new();
    readonly Sprite flag = Sprite.Whole(new(4, 4)), star = Sprite.Whole(new(4, 4));

    /// <summary>
    /// The camera stands at -10 and the sprites at 0 and beyond, so a larger depth is farther away.
    /// </summary>
    public FlatsTests() => camera.Transform.Position = new(0, 0, -10);

    [Fact]
    public void Sprites_are_drawn_by_layer_then_order_then_from_far_to_near()
    {
        Put(flag, 1).Color = Shade(3);
        Put(flag, 5).Color = Shade(2);
        var above = Put(flag, 9);
        (above.SortingOrder, above.Color) = (1, Shade(4));
        var below = Put(flag, 0);
        (below.SortingLayer, below.Color) = (-1, Shade(1));

        // Layer -1 comes first although it is nearest, order 1 last although it is farthest.
        // Between them depth decides: 5 before 1.
        Assert.Equal([1, 2, 3, 4], Drawn());
        Assert.Single(picture.Flats.Batches);
    }

    [Fact]
    public void Nothing_comes_between_the_parts_of_a_group()
    {
        var near = Bubble(2, 5);
        var far = Bubble(6, 1);
        Put(flag, 4).Color = Shade(4);
        // The far group is drawn whole, then the flag at depth 4, then the near group.
        Assert.Equal([1, 2, 4, 5, 6], Drawn());

        far.Transform.SetParent(near.Transform);
        far.SortingOrder = 2;
        // Inside the near group, the far one now counts as a single part with order 2, after the
        // back with 0 and the face with 1.
        Assert.Equal([4, 5, 6, 1, 2], Drawn());
        far.Transform.SetParent(null);
        (near.IsEnabled, far.IsEnabled) = (false, false);
        // Without groups all parts are sorted together: the backs and the flag with order 0 from
        // far to near, then both faces with order 1.
        Assert.Equal([1, 4, 5, 2, 6], Drawn());

        SortingGroup Bubble(float depth, int shade)
        {
            var group = new SceneObject { Transform = { LocalPosition = new(0, 0, depth) } }.Add<SortingGroup>();
            var (back, face) = (Put(flag, depth), Put(star, depth));
            (back.Color, face.Color, face.SortingOrder) = (Shade(shade), Shade(shade + 1), 1);
            back.Transform.SetParent(group.Transform);
            face.Transform.SetParent(group.Transform);
            return group;
        }
    }

    [Fact]
    public void Only_neighbours_with_the_same_look_are_drawn_at_once()
    {
        Put(flag, 9).Color = Shade(1);
        Put(star, 8).Color = Shade(2);
        Put(star, 7).Color = Shade(3);
        Put(flag, 6).Color = Shade(4);

        Assert.Equal([1, 2, 3, 4], Drawn());
        // The two stars are neighbours and share a batch. The flags can't, because joining them
        // would draw one on the wrong side of the stars.
        Assert.Equal([flag.Texture, star.Texture, flag.Texture], picture.Flats.Batches.Select(batch => batch.Texture));
    }

    [Fact]
    public void More_pictures_than_one_call_can_draw_are_spread_over_several()
    {
        for (var i = 0; i < 20_000; i++)
            Put(flag, 1);
        Drawn();
        // Each picture takes six indices, and 20,000 - 16,384 leaves 3616 for the second batch.
        Assert.Equal([16_384 * 6, 3616 * 6], picture.Flats.Batches.Select(batch => batch.IndexCount));
    }

    [Fact]
    public void Patterns_on_the_ground_lie_above_each_other_in_their_order()
    {
        var mesh = new FlatMesh { Positions = [new(-1, 0, -1), new(1, 0, -1), new(0, 0, 1)], Layers = [[0, 1, 2]] };
        var (upper, lower, far) = (Lay(2), Lay(1), Lay(0));
        far.Transform.Position = new(500, 0, 0);
        picture.Gather(camera);
        // The pattern at x = 500 is out of the camera's sight and so is not gathered.
        Assert.Equal([lower, upper], picture.Patterns);

        // The shared mesh now reaches from 500 to -1 for the far pattern, which brings it into
        // view. MarkChanged has to follow, since the array is changed in place.
        mesh.Positions[0].X = -501;
        mesh.MarkChanged();
        picture.Gather(camera);
        Assert.Equal([far, lower, upper], picture.Patterns);

        MeshRenderer Lay(int order)
        {
            var renderer = new SceneObject().Add<MeshRenderer>();
            (renderer.Mesh, renderer.SortingOrder) = (mesh, order);
            return renderer;
        }
    }

    [Fact]
    public void A_sprite_can_face_the_player_or_stand_in_its_own_plane()
    {
        var sprite = Put(flag, 0);
        sprite.Transform.LocalAngles = new(90, 0, 0);
        // Turned by 90 degrees the sprite lies flat and its left edge has no height; facing the
        // camera, it shows its full 4 again.
        Assert.Equal(0, Height(), 0.001f);
        sprite.FacesCamera = true;
        Assert.Equal(4, Height(), 0.001f);

        float Height()
        {
            picture.Gather(camera);
            return picture.Flats.Vertices[1].Position.Y - picture.Flats.Vertices[0].Position.Y;
        }
    }

    [Theory]
    [InlineData(5, 1)]
    [InlineData(1, 0.5f)]
    public void A_bar_keeps_its_ends_whole(float length, float end)
    {
        var bar = Put(new() { Texture = new(4, 1), Region = new(0, 0, 4, 1), Border = new(1, 0, 1, 0) }, 0);
        bar.Size = new(length, 1);
        picture.Gather(camera);
        var places = picture.Flats.Vertices.ToArray().Select(vertex => vertex.Position.X).Distinct().Order();
        // With length 5 the cuts are at -2.5, -1.5, 1.5 and 2.5. With length 1 there is no room
        // for two ends of 1, so each shrinks to 0.5 and both inner cuts meet at 0, which Distinct
        // makes one.
        Assert.Equal(new[] { -length / 2, end - length / 2, length / 2 - end, length / 2 }.Distinct(), places);
    }

    SpriteRenderer Put(Sprite sprite, float depth)
    {
        var renderer = new SceneObject { Transform = { LocalPosition = new(0, 0, depth) } }.Add<SpriteRenderer>();
        renderer.Sprite = sprite;
        return renderer;
    }

    /// <summary>The shades in the order of drawing.</summary>
    List<int> Drawn()
    {
        picture.Gather(camera);
        var flats = picture.Flats;
        var shades = new List<int>();
        // Indices count from their batch's first vertex. A shade is listed only when it differs
        // from the one before, so a sprite's six indices give one number; shades start at 1, as a
        // leading 0 would be lost.
        foreach (var batch in flats.Batches)
            foreach (var index in flats.Indices.Slice(batch.FirstIndex, batch.IndexCount))
                if ((int)(flats.Vertices[batch.FirstVertex + index].Color & 255) is var shade && shades.LastOrDefault() != shade)
                    shades.Add(shade);
        return shades;
    }

    /// <summary>
    /// Divides by 255 so that the number comes back whole from the lowest byte of the vertex
    /// colour, which holds red.
    /// </summary>
    static Color Shade(int number) => new(number / 255f, 0, 0);
}
