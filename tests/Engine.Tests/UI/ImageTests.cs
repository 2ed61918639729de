/*
 * Checks the shapes that images and bars take on screen: partly filled, sliced, kept in proportion
 * or trimmed of empty margins. Most tests place one graphic and compare the area that its vertices
 * span, found by Cover, with the rectangle expected in pixels.
 */
namespace Tervik.Engine.Tests.UI;

public class ImageTests : CanvasRun
{
    /// <summary>
    /// A quarter of 120 by 60 is 30 wide or 15 high. The radial fill runs clockwise from the top,
    /// so its first quarter is the upper right one, or the upper left one when reversed.
    /// </summary>
    [Theory]
    [InlineData(FillMode.Horizontal, false, 0, 0, 30, 60)]
    [InlineData(FillMode.Horizontal, true, 90, 0, 30, 60)]
    [InlineData(FillMode.Vertical, false, 0, 0, 120, 15)]
    [InlineData(FillMode.Radial, false, 60, 30, 60, 30)]
    [InlineData(FillMode.Radial, true, 0, 30, 60, 30)]
    public void A_quarter_of_a_picture_shows_where_it_should(FillMode mode, bool isReversed, float x, float y, float width, float height)
    {
        var image = Put<Image>("image", new(0, 0, 120, 60));
        (image.Mode, image.FillMode, image.IsFillReversed, image.Fill) = (ImageMode.Filled, mode, isReversed, 0.25f);
        Assert.Equal(new(x, y, width, height), Cover());
        image.Fill = 0;
        // Cover can't be used here, since it fails on an empty list.
        DrawList.Refresh();
        Assert.Equal(0, DrawList.Vertices.Length);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void An_empty_bar_does_not_shine_beyond_its_edge(float width)
    {
        // The radius of 12 is larger than the whole bar, so the corners must shrink with the
        // width. One pixel is allowed on either side.
        var bar = Put<Shape>("bar", new(100, 0, width, 30));
        (bar.Gloss, bar.Radius) = (0.3f, 12);
        DrawList.Refresh();
        Assert.All(DrawList.Vertices.ToArray(), vertex => Assert.InRange(vertex.Position.X, 99, 101 + width));
    }

    [Fact]
    public void Slices_keep_the_margins_of_the_picture()
    {
        var image = Put<Image>("image", new(0, 0, 200, 100));
        image.Sprite = new() { Texture = new(64, 64), Region = new(0, 0, 32, 32), Border = new(8, 4, 8, 4), PixelsPerUnit = 2 };
        image.Mode = ImageMode.Sliced;
        DrawList.Refresh();
        // The vertices form a grid of 4 by 4, row by row, so number 5 is the inner lower left
        // corner and 15 the outer upper right. Two pixels per unit turn the border of 8 and 4 into
        // 4 and 2 units, while the UV stays a share of the 64 pixels.
        var inner = DrawList.Vertices[5];
        Assert.Equal((new(4, 2), new(8 / 64f, 4 / 64f)), (inner.Position, inner.UV));
        Assert.Equal(new(200, 100), DrawList.Vertices[15].Position);
    }

    [Fact]
    public void A_picture_keeps_its_proportions_and_leaves_out_its_empty_margin()
    {
        var texture = new Texture(40, 20);
        // Makes two pixels opaque, (10, 5) and (29, 14), by setting their fourth byte. They bound
        // a part of 20 by 10 pixels.
        texture.Pixels[(5 * 40 + 10) * 4 + 3] = texture.Pixels[(14 * 40 + 29) * 4 + 3] = 255;
        texture.MarkChanged();
        var image = Put<Image>("image", new(0, 0, 200, 200));
        (image.Sprite, image.KeepsAspect) = (Sprite.Whole(texture), true);
        Assert.Equal(new(0, 50, 200, 100), Cover());
        image.IsTight = true;
        // At 5 units per pixel the opaque part starts at 10 · 5 = 50 and 50 + 5 · 5 = 75 and
        // measures 100 by 50.
        Assert.Equal(new(50, 75, 100, 50), Cover());
        // One that ends within a pixel stays within its rectangle.
        Array.Fill(texture.Pixels, byte.MaxValue);
        texture.MarkChanged();
        // The region runs from 0.5 to 4.5 and touches five pixels each way, so trimming by whole
        // pixels would make it larger than its own 4 by 4.
        image.Sprite = new() { Texture = texture, Region = new(0.5f, 0.5f, 4, 4) };
        Assert.Equal(new(0, 0, 200, 200), Cover());
    }

    [Fact]
    public void A_picture_of_the_same_size_follows_to_the_other_side_of_its_place()
    {
        var image = Put<Image>("image", new(100, 100, 40, 20));
        Assert.Equal(new(100, 100, 40, 20), Cover());
        // Only the pivot changes, not the size, so the mesh must be renewed or moved although its
        // measures are the same: 100 - 40 = 60 and 100 - 20 = 80.
        image.Rect.Pivot = Vector2.One;
        Assert.Equal(new(60, 80, 40, 20), Cover());
    }

    static Rect Cover()
    {
        DrawList.Refresh();
        var places = DrawList.Vertices.ToArray().Select(vertex => Vector2.Round(vertex.Position)).ToArray();
        // Spans all vertices in the list, so the tested image must be the only thing drawn.
        // Aggregate throws when there are none.
        return Rect.FromMinMax(places.Aggregate(Vector2.Min), places.Aggregate(Vector2.Max));
    }
}
