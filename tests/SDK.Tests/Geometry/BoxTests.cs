/*
 * Checks the helpers for rectangles, bounds and colliders with numbers that can be worked out by
 * hand.
 */
namespace Tervik.SDK.Tests.Geometry;

public class BoxTests : FreshRun
{
    [Theory]
    [InlineData(ExRect.ScaleMode.Original, 100, 50, 100, 50)]
    [InlineData(ExRect.ScaleMode.FitInParent, 100, 50, 400, 200)]
    [InlineData(ExRect.ScaleMode.FitInParentPixelPerfect, 90, 45, 360, 180)]
    [InlineData(ExRect.ScaleMode.FitInParentPixelPerfect, 600, 600, 300, 300)]
    public void A_picture_fits_into_the_middle_of_its_frame(ExRect.ScaleMode mode, float width, float height, float shownWidth, float shownHeight)
    {
        // The frame starts at (10, 20), so its middle is (210, 220). Pixel-perfect fitting allows
        // only whole steps: 400 / 90 = 4.4 becomes 4 and gives 360, while 600 is halved to 300 and
        // not scaled by two thirds.
        var shown = new Rect(10, 20, 400, 400).FitInRect(new(width, height), mode);
        Assert.Equal(new(shownWidth, shownHeight), shown.Size);
        Assert.Equal(new(210, 220), shown.Center);
    }

    [Fact]
    public void Boxes_that_touch_share_a_flat_box_and_boxes_apart_share_none()
    {
        // Bounds take a centre and a size, so the field reaches from -2 to 2. The first neighbour
        // begins at x = 2 and shares a box of no width, the second begins at 3.
        var field = new Bounds(new(0, 0, 0), new(4, 1, 4));
        Assert.Equal(new Bounds(new(2, 0, 0), new(0, 1, 2)), field.GetIntersect(new Bounds(new(3, 0, 0), new(2, 1, 2))));
        Assert.Null(field.GetIntersect(new Bounds(new(4, 0, 0), new(2, 1, 2))));
    }

    [Fact]
    public void Only_the_ground_counts_for_being_inside()
    {
        var field = new Bounds(new(0, 0, 0), new(4, 1, 4));
        // Height is ignored, and edges that coincide still count as inside.
        Assert.True(new Bounds(new(0, 9, 0), new(4, 30, 4)).IsInside(field));
        Assert.False(new Bounds(new(1, 0, 0), new(4, 1, 4)).IsInside(field));
        Assert.True(new Vector3(2, 7, -2).IsInside(field));
    }

    [Fact]
    public void Random_points_lie_in_the_turned_collider()
    {
        var box = new SceneObject("Pen").Add<BoxCollider>();
        (box.Center, box.Size) = (new(0, 1, 0), new(10, 2, 1));
        (box.Transform.Position, box.Transform.LocalAngles) = (new(5, 0, 5), new(0, 90, 0));
        for (var i = 0; i < 50; i++)
        {
            var point = box.GetRandomPoint(yAsZero: true, local: false);
            // Turned by 90 degrees, the side of length 10 lies along z: x runs from 4.5 to 5.5 and
            // z from 0 to 10, plus some tolerance. The height is that of the collider's centre, 1.
            Assert.InRange(point.X, 4.49f, 5.51f);
            Assert.InRange(point.Z, -0.01f, 10.01f);
            Assert.Equal(1, point.Y, 0.001f);
        }
        Assert.Equal(Vector3.Zero, ExCollider.GetRandomPoint(null, false, false));
    }
}
