/*
 * Puts a text at a fractional position on a canvas and checks that every corner DrawList produces
 * lies on whole pixels.
 */
namespace Tervik.Engine.Tests;

public class DrawListTests : FreshRun
{
    readonly Canvas canvas;

    public DrawListTests() => canvas = SceneObject.NewRect("canvas").Add<Canvas>();

    [Fact]
    public void Letters_lie_exactly_on_the_windows_pixels()
    {
        var text = SceneObject.NewRect("text", canvas.Transform).Add<Text>();
        (text.Value, text.Rect.Size, text.Rect.AnchoredPosition) = ("Hello", new(101, 33), new(0.3f, 7.7f));
        DrawList.Refresh();
        DrawList.Refresh();

        // "Hello" has five letters with four corners each. Without this count an empty list would
        // pass the loop below.
        Assert.Equal(5 * 4, DrawList.Vertices.Length);
        foreach (var vertex in DrawList.Vertices)
            Assert.Equal(new(MathF.Round(vertex.Position.X), MathF.Round(vertex.Position.Y)), vertex.Position);
    }
}
