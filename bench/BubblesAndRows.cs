/*
 * Measures two scenes with the same Step: 200 bubbles over houses together with an open list, then
 * a list alone that scrolls. Scrolling is told as the ratio of 10,000 rows to 21, so it shows
 * whether the cost grows with the length of the list, whatever the speed of the machine. The
 * scenes live in global state, so Statics.Reset has to clear one before the next is built.
 */
using System.Numerics;

namespace Tervik.Bench;

/// <summary>What bubbles over the town and a long list cost in a frame.</summary>
static class BubblesAndRows
{
    /// <summary>
    /// The view, the row template and the scrolling all use this height, so that 20 rows fill a
    /// view of 1200 exactly.
    /// </summary>
    const int RowHeight = 60;

    public static void Measure(Table table)
    {
        Table.Title("Bubbles over the town and an open list");
        Statics.Reset();
        Assets.Open(ContentFiles.Shipped);
        AddBubbles(200);
        AddList(10_000, rowsInSight: 20);
        // Two seconds of frames pass first, so that the work of the start isn't measured.
        for (var i = 0; i < 120; i++)
            Step();
        table.Row("200 bubbles and 20 rows, nothing changes", Table.Seconds(Step, 200) * 1e3, 0.5, "ms");
        table.Row("garbage", Table.Garbage(Step), 0, "B");
        Statics.Reset();

        // 21 rows are 1260 high in a view of 1200, which leaves just the 60 that Scroll moves
        // them.
        var few = Scroll(21);
        var many = Scroll(10_000);
        table.Row("scrolling 10,000 rows, times 21 rows", many / few, 1.2, "x");
        Statics.Reset();
    }

    static void AddBubbles(int count)
    {
        Assets.Get<Template>("bubbles").Copy();
        var eye = new SceneObject("Camera").Add<Camera>();
        (eye.HalfHeight, eye.Transform.LocalAngles, eye.Transform.Position) = (16, new(30, 225, 0), new(40));
        for (var i = 0; i < count; i++)
        {
            // 15 houses stand in a line, two units apart: number 16 is at (2, 0, 2).
            var house = new SceneObject("house") { Transform = { Position = new(i % 15 * 2, 0, i / 15 * 2) } };
            Bubbles.GetBubbleNode(house.Transform)!.GroupAdd("job", 0, false).Icon(Assets.Get<Sprite>("bread"));
        }
    }

    /// <summary>The seconds of a frame in which the list moves by a third of a row, to and fro.</summary>
    static double Scroll(int rows)
    {
        Statics.Reset();
        var scroller = AddList(rows, rowsInSight: 20);
        var frame = 0;
        return Table.Seconds(() =>
        {
            // The offsets are 0, 20, 40 and 60, then 0 again, so the list moves in each measured
            // frame.
            scroller.Content!.AnchoredPosition = new(0, frame++ % 4 * RowHeight / 3f);
            Step();
        }, 200);
    }

    static ScrollView AddList(int rows, int rowsInSight)
    {
        var canvas = SceneObject.NewRect("Canvas").Add<Canvas>();
        canvas.ReferenceSize = new(1280, 720);
        var view = SceneObject.NewRect("List", canvas.Transform);
        // The view stays off until its panel has a scroller, a template and a direction.
        view.IsOn = false;
        view.Rect!.Size = new(400, rowsInSight * RowHeight);
        view.Transform.LocalScale = new(0.5f);
        view.Add<Mask>();
        var scroller = view.Add<ScrollView>();
        scroller.Content = SceneObject.NewRect("Content", view.Transform).Rect!;
        scroller.Content.AnchorMin = scroller.Content.AnchorMax = scroller.Content.Pivot = new(0, 1);
        var panel = view.Add<PooledScrollGridPanel>();
        (panel.Scroller, panel.ElementPrefab, panel.Direction) = (scroller, RowTemplate(), PooledScrollPanel.ContentDirection.Down);
        panel.OnItemShow += row => row.SceneObject.GetInChildren<Text>()!.Value = "Wheat";
        view.IsOn = true;
        panel.Set(Enumerable.Range(0, rows).ToArray(), true);
        return scroller;
    }

    static SceneObject RowTemplate()
    {
        var row = SceneObject.NewTemplate("Row", isRect: true);
        (row.Rect!.AnchorMin, row.Rect.AnchorMax, row.Rect.Pivot, row.Rect.Size) = (new(0, 1), new(0, 1), new(0, 1), new(400, RowHeight));
        row.Add<PooledScrollPanelItem>();
        row.Add<Shape>();
        SceneObject.NewTemplate("Label", isRect: true, row.Transform).Add<Text>();
        return row;
    }

    static void Step()
    {
        Loop.Step(1 / 60f);
        DrawList.Refresh();
    }
}
