/*
 * Checks that a layout group puts its children on given marks.
 */
namespace Tervik.SDK.Tests.Widgets;

public class FixedLayoutGroupTests : CanvasRun
{
    [Fact]
    public void Children_stand_on_their_marks_and_the_rest_on_the_last_one()
    {
        var group = Put<FixedLayoutGroup>("group", new(0, 0, 100, 100));
        group.Positions.AddRange(Put<Image>("first", new(300, 50, 10, 10)).Rect, Put<Image>("second", new(500, 70, 10, 10)).Rect);
        var rows = Enumerable.Range(0, 3).Select(i => Put<Image>($"{i}", new(0, 0, 20, 20), group.Transform).Rect).ToList();
        Frames(1);
        // Three rows share two marks: the first stands at 300, the second at 500, and the third,
        // having none left, also at 500.
        Assert.Equal([300, 500, 500], rows.Select(row => MathF.Round(Canvas.ToScreen(row, Vector2.Zero).X)));
    }
}
