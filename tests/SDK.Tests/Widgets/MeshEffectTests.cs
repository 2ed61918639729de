/*
 * Applies mesh effects to a single quad and checks the vertices that come out. Effect builds a
 * component from JSON and calls ModifyMesh directly, so no frame has to run. The test framework
 * makes a new instance for each case, which gives every case an unchanged quad.
 */
namespace Tervik.SDK.Tests.Widgets;

public class MeshEffectTests : CanvasRun
{
    readonly UIMesh mesh = new();

    /// <summary>
    /// Corners run (-50, -20), (50, -20), (50, 20), (-50, 20). The texture part starts at (0.5,
    /// 0.5) and is no full square, so mixing up mesh and texture coordinates shows.
    /// </summary>
    public MeshEffectTests() => mesh.AddQuad(new(-50, -20, 100, 40), new(0.5f, 0.5f, 0.25f, 0.125f), Color.White);

    [Theory]
    [InlineData(100, 8)]
    [InlineData(1280, 2)]
    public void A_shade_is_continued_over_the_screen_around_its_picture(float width, int parts)
    {
        // At width 100 there is room on all sides and eight parts surround the picture. At 1280 it
        // spans the screen, so just the two above and below remain.
        TestContent.Open(("shade", """
            {"type": "Template", "rect": {}, "components": [{"type": "Image", "color": "#112233"}, {"type": "Fill", "ownerImage": ".", "borders": 0}]}
            """));
        var shade = Assets.Get<Template>("shade").Copy<Fill>(Canvas.Transform);
        shade.SceneObject.Rect!.Size = new(width, 100);
        shade.ModifyMesh(mesh);
        // The first four vertices are the picture's own; what follows was added by the effect.
        var added = Enumerable.Range(4, mesh.VertexCount - 4).Select(i => mesh[i]).ToList();
        Assert.Equal(4 * parts, added.Count);
        Assert.All(added, point => Assert.Equal((mesh[0].UV, Color.Parse("#112233")), (point.UV, point.Color)));
        Assert.Equal((new(-640, -360, 0), new(640, 360, 0)), (added.MinBy(Diagonal).Position, added.MaxBy(Diagonal).Position));
        Assert.All(added, point => Assert.True(MathF.Abs(point.Position.X) >= width / 2 || MathF.Abs(point.Position.Y) >= 50));

        static float Diagonal(UIVertex point) => point.Position.X + point.Position.Y;
    }

    [Fact]
    public void A_picture_can_be_laid_out_along_an_arc()
    {
        Effect("""{"type": "Radial", "normalizedPos": [[0, 0], [0, 1], [0.5, 0.5], [0.5, 1.5], [1, 0], [1, 1]], "normalizedUV": [[0, 0], [0, 1], [0.5, 0], [0.5, 1], [1, 0], [1, 1]]}""");
        Assert.Equal((6, 12), (mesh.VertexCount, mesh.IndexCount));
        // Point 3 is [0.5, 1.5] of the quad: x = -50 + 0.5 × 100 = 0, y = -20 + 1.5 × 40 = 40. Its
        // texture point is 0.5 + 0.5 × 0.25 and 0.5 + 1 × 0.125, both 0.625.
        Assert.Equal((new(0, 40, 0), new(0.625f, 0.625f)), (mesh[3].Position, mesh[3].UV));
    }

    [Fact]
    public void A_text_can_be_bent_into_a_wave()
    {
        Effect("""{"type": "Radios"}""");
        Assert.Equal(-20 - 5.84f, mesh[1].Position.Y, 0.01f);
        Assert.Equal(-20 + 15 * MathF.Sin(3.6f), mesh[0].Position.Y, 0.01f);
    }

    [Fact]
    public void A_text_that_ends_at_its_pivot_stays_straight()
    {
        // This quad ends at x = 0, leaving no width right of the pivot.
        mesh.Clear();
        mesh.AddQuad(new(-50, -20, 50, 40), default, Color.White);
        Effect("""{"type": "Radios"}""");
        Assert.Equal([-20, 20], Enumerable.Range(0, 4).Select(i => mesh[i].Position.Y).Distinct().Order());
    }

    [Fact]
    public void A_picture_can_be_turned_in_its_frame()
    {
        Effect("""{"type": "RotateUV", "angle": 180}""");
        var (center, half) = (new Vector2(0.625f, 0.5625f), new Vector2(0.125f, 0.0625f));
        // The turned corner lies on the ellipse inside the texture part, about (0.737, 0.590), and
        // not on the opposite corner (0.75, 0.625).
        var way = Vector2.Normalize(half);
        Assert.Equal(center.X + half.X * way.X, mesh[0].UV.X, 0.0001f);
        Assert.Equal(center.Y + half.Y * way.Y, mesh[0].UV.Y, 0.0001f);
        Assert.Equal(new(-50, -20, 0), mesh[0].Position);
    }

    [Fact]
    public void A_picture_can_lean()
    {
        Effect("""{"type": "Heeling", "heelX": [0.2, 0.2]}""");
        // The lower corners move inwards by 0.2 × 20 = 4 and the upper ones outwards by 4.
        Assert.Equal([-46, 46, 54, -54], Enumerable.Range(0, 4).Select(i => mesh[i].Position.X));
    }

    void Effect(string component)
    {
        TestContent.Open(("effect", $$"""{"type": "Template", "rect": {}, "components": [{{component}}]}"""));
        Assets.Get<Template>("effect").Copy<MeshEffect>(Canvas.Transform).ModifyMesh(mesh);
    }
}
