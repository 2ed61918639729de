/*
 * Checks where a sprite is drawn, which part of its texture it shows, and how the visible part of
 * a texture is found.
 */
namespace Tervik.SDK.Tests.Geometry;

public class PictureTests : FreshRun
{
    /// <summary>
    /// Covers the right half of the texture's width and half of its height. The pivot lies a
    /// quarter of the width from the left, at the bottom.
    /// </summary>
    static readonly Sprite flag = new() { Texture = new(128, 64), Region = new(64, 0, 64, 32), Pivot = new(0.25f, 0) };

    /// <summary>
    /// Scale, drawn rectangle and texture part, for a pivot at (100, 100). At scale 2 the pivot is
    /// 128 / 4 = 32 from the left, so x is 68. Mirrored it is 48 from the left, so x is 52, and the
    /// texture part starts at its far edge with a negative width.
    /// </summary>
    public static TheoryData<Vector2, Rect, Rect> Placings => new()
    {
        { new(2, 1), new(68, 68, 128, 32), new(0.5f, 0, 0.5f, 0.5f) },
        { new(-1, 1), new(52, 68, 64, 32), new(1, 0, -0.5f, 0.5f) },
        { new(1, -2), new(84, 100, 64, 64), new(0.5f, 0.5f, 0.5f, -0.5f) },
    };

    [Theory]
    [MemberData(nameof(Placings), DisableDiscoveryEnumeration = true)]
    public void A_sprite_stands_on_its_pivot_and_is_mirrored_in_its_texture(Vector2 scale, Rect shown, Rect part)
    {
        flag.GetSpriteRect(new Vector2(100), scale, out var rect, out var uvs);
        Assert.Equal((shown, part), (rect, uvs));
    }

    [Fact]
    public void A_sprite_that_is_fitted_into_a_frame_tells_how_much_it_grew()
    {
        var frame = new Rect(0, 0, 192, 192);
        var scale = flag.GetSpriteRect(frame, out var rect, out var uvs, ExRect.ScaleMode.FitInParent);
        // 192 / 64 = 3, and the height of 96 leaves 48 above and below.
        Assert.Equal((3, new(0, 48, 192, 96), flag.UV), (scale, rect, uvs));
        scale = ExSprites.GetSpriteRect(null, frame, out rect, out uvs, ExRect.ScaleMode.FitInParent);
        Assert.Equal((1, default, default), (scale, rect, uvs));
    }

    [Fact]
    public void What_can_be_seen_of_a_texture_is_found_and_a_copy_keeps_it()
    {
        var texture = new Texture(10, 10);
        // A negative size means that nothing is visible: the edges stay at 9 and 0, and 0 - 9 + 1
        // = -8.
        Assert.Equal(new(9, 9, -8, -8), texture.FindTrimRect(null, false));
        // The alpha byte of the pixel at x = 3, y = 5; the smallest value above zero already
        // counts as visible.
        texture.Pixels[(5 * 10 + 3) * 4 + 3] = 1;
        var copy = texture.GetReadableCopy()!;
        texture.Pixels[(9 * 10 + 9) * 4 + 3] = 255;
        Assert.Equal(new(3, 5, 1, 1), copy.FindTrimRect(null, false));
        // With true, rows are counted from the other end: 9 - 5 = 4.
        Assert.Equal(new(3, 4, 1, 1), copy.FindTrimRect(null, true));
        Assert.Equal(new(3, 5, 7, 5), texture.FindTrimRect(new(-5, -5, 50, 50), false));
        Assert.Equal(new(9, 9, 1, 1), texture.FindTrimRect(new(4, 0, 50, 50), false));
    }
}
