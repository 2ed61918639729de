/*
 * Paints models into textures and looks at single pixels of the result. Adding a model to an atlas
 * gives its sprite at once with a region of its own, but the pixels may be read only after
 * Painting has ended and a frame has run. Colors turns a place within a sprite into the letters of
 * its colour parts.
 */
namespace Tervik.Engine.Tests;

public class IconTests : FreshRun
{
    [Fact]
    public async Task An_icon_shows_its_model_and_nothing_else()
    {
        var models = new ModelLibrary(
        [
            ("post.json", """{ "parts": [{ "box": [1, 9, 1], "color": "#FF0000" }] }"""u8.ToArray()),
            ("plate.json", """{ "parts": [{ "box": [4, 0.1, 4], "color": "#00FF00" }, { "box": [3, 0.1, 3], "at": [0, -2, 0], "color": "#FF0000" }] }"""u8.ToArray()),
        ], []);
        var atlas = new IconAtlas();
        var (post, plate) = (atlas.Add(models["post"]), atlas.Add(models["plate"]));
        Assert.NotEqual(post.Region, plate.Region);
        await atlas.Painting;
        Frames(1);

        // The post is nine times as high as wide, so it fills the height of the icon but only a
        // narrow strip in the middle.
        Assert.Equal("R", Colors(post, 0.5f, 0.5f));
        Assert.Equal("R", Colors(post, 0.5f, 0.95f));
        Assert.Equal("", Colors(post, 0.2f, 0.5f) + Colors(post, 0, 0) + Colors(plate, 0.5f, 0.99f));
        // The red plate lies 2 below the green one, so it shows further down in the icon; y grows
        // upwards.
        Assert.Equal("G", Colors(plate, 0.5f, 0.7f));
        Assert.Equal("R", Colors(plate, 0.5f, 0.2f));
    }

    [Fact]
    public async Task Pieces_of_a_wall_go_on_a_little_beyond_their_edges()
    {
        var models = new ModelLibrary(
        [
            ("red.json", """{ "parts": [{ "box": [4, 4, 4], "color": "#FF0000" }] }"""u8.ToArray()),
            ("blue.json", """{ "parts": [{ "box": [4, 4, 4], "color": "#0000FF" }] }"""u8.ToArray()),
        ], []);
        var atlas = new IconAtlas();
        var (red, blue) = (atlas.AddFront(models["red"], "red"), atlas.AddFront(models["blue"], "blue"));
        Assert.NotEqual(red.Region, blue.Region);
        await atlas.Painting;
        Frames(1);
        // Places beyond 0 and 1 lie outside the sprite's region. The colour must go on there, so
        // that sampling right at an edge brings in neither a gap nor the neighbour.
        Assert.Equal("RRR", Colors(red, 0.99f, 0.5f) + Colors(red, 1.02f, 0.5f) + Colors(red, 0.5f, 1.02f));
        Assert.Equal("BBB", Colors(blue, 0.01f, 0.5f) + Colors(blue, -0.02f, 0.5f) + Colors(blue, 0.5f, -0.02f));
    }

    [Fact]
    public void A_model_makes_a_pattern_as_it_lies_on_its_cell()
    {
        // The box covers x from 0 to 0.5 on a cell from -0.5 to 0.5, hence the right half of the
        // picture. Its length of 2 runs over the cell and is cut off.
        Assets.Open(new([("models/stripe.json", """{ "parts": [{ "box": [0.5, 0.1, 2], "at": [0.25, 0, 0.5], "color": "#FF0000" }] }"""u8.ToArray())]));
        var tile = Sprite.Whole(Assets.Get<Texture>("stripe"));
        Assert.Equal("", Colors(tile, 0.4f, 0.9f));
        Assert.Equal("RR", Colors(tile, 0.6f, 0.1f) + Colors(tile, 0.9f, 0.99f));
    }

    /// <summary>The parts of colour that a place of the icon has.</summary>
    static string Colors(Sprite icon, float x, float y)
    {
        var place = icon.Region.Min + icon.Region.Size * new Vector2(x, y);
        var at = ((int)place.Y * icon.Texture.Width + (int)place.X) * 4;
        // Only fully opaque pixels count, four bytes each; anything else gives an empty text.
        return string.Concat("RGB".Where((_, part) => icon.Texture.Pixels[at + part] > 0 && icon.Texture.Pixels[at + 3] == 255));
    }
}
