/*
 * Builds 125 rows of four graphics each, a panel, an icon, a small shape and a label, which makes
 * the 500 elements. They first share one canvas, where nothing, one text or one row changes. Then
 * each row gets a canvas of its own in the world while the camera moves. The steps share one frame
 * counter, which picks the next value in each.
 */
using System.Numerics;

namespace Tervik.Bench;

/// <summary>What the interface costs in a frame, up to the lists that the graphics card takes.</summary>
static class Interface
{
    static readonly Sprite icon = Sprite.Whole(new(64, 64));
    /// <summary>
    /// The texts 1000 to 1899 are made beforehand, so that a changing number adds no garbage of its
    /// own to the measured step.
    /// </summary>
    static readonly string[] numbers = [.. Enumerable.Range(1000, 900).Select(number => number.ToString())];

    public static void Measure(Table table)
    {
        Table.Title("An interface of 500 visible elements");
        Statics.Reset();
        var canvas = SceneObject.NewRect("Canvas").Add<Canvas>();
        // Nine rows stand side by side, 140 apart, and the lines are 50 apart: row 60 is at (840,
        // 300).
        var rows = Enumerable.Range(0, 125).Select(i => AddRow(canvas.Transform, new(i % 9 * 140, i / 9 * 50), i)).ToArray();
        var frame = 0;
        var label = rows[60].SceneObject.GetInChildren<Text>()!;
        Measure(table, "nothing changes", 0.1, Step);
        Measure(table, "one number changes", 0.1, () =>
        {
            label.Value = numbers[frame++ % numbers.Length];
            Step();
        });
        Measure(table, "one row moves", 0.3, () =>
        {
            // The angle runs from 0 to 39 degrees and starts over, and the row's icon, shape and
            // label turn with it.
            rows[60].Transform.LocalAngles = new(0, 0, frame++ % 40);
            Step();
        });

        Statics.Reset();
        var eye = new SceneObject().Add<Camera>().Transform;
        for (var i = 0; i < 125; i++)
        {
            // Each bubble is one unit farther away than the one before, from 10 to 134, so no two
            // share a depth.
            var bubble = SceneObject.NewRect("Bubble").Add<Canvas>();
            (bubble.IsInWorld, bubble.Transform.LocalScale, bubble.Transform.Position) = (true, new(0.02f), new(i % 10 - 5, i / 10 - 5, 10 + i));
            AddRow(bubble.Transform, Vector2.Zero, i);
        }
        Measure(table, "all on bubbles in the world, while the camera pans", 0.5, () =>
        {
            // The camera goes from 0 to 0.95 and jumps back, so it has moved in each frame.
            eye.LocalPosition = new(frame++ % 20 * 0.05f, 0, 0);
            Step();
        });
        Statics.Reset();
    }

    static void Measure(Table table, string what, double limit, Action step)
    {
        table.Row(what, Table.Seconds(step, 200) * 1e3, limit, "ms");
        table.Row("garbage", Table.Garbage(step), 0, "B");
    }

    static void Step()
    {
        Loop.Step(1 / 60f);
        DrawList.Refresh();
    }

    static Shape AddRow(Transform parent, Vector2 place, int number)
    {
        var row = Add<Shape>(parent, place, new(136, 46));
        (row.Edge, row.Border, row.ShadowDrop, row.ShadowBlur) = (4, 2, 3, 4);
        Add<Image>(row.Transform, new(4, 4), new(36, 36)).Sprite = icon;
        Add<Shape>(row.Transform, new(30, 4), new(20, 14));
        var label = Add<Text>(row.Transform, new(50, 4), new(80, 38));
        label.Value = numbers[number];
        label.SceneObject.Add<Outline>();
        return row;
    }

    static T Add<T>(Transform parent, Vector2 place, Vector2 size) where T : Graphic, new()
    {
        var rect = SceneObject.NewRect("", parent).Rect!;
        // With anchors and pivot at zero, the place is the distance between the same corner of
        // parent and child.
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = Vector2.Zero;
        (rect.AnchoredPosition, rect.Size) = (place, size);
        return rect.SceneObject.Add<T>();
    }
}
