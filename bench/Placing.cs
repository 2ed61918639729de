/*
 * Times the steps of dragging a cottage over a meadow with 800 flower patches. Measure first calls
 * the map's methods directly, with places from Next. MeasureFrames then drags the same house
 * through pointer input and whole frames, so it needs the town and the house that Measure has set
 * up.
 */
using System.Numerics;

namespace Tervik.Bench;

/// <summary>What it costs to drag a house over a full town, from cell to cell.</summary>
static class Placing
{
    public static void Measure(Table table)
    {
        Table.Title("A house that is dragged about");
        using var run = new HeadlessRun();
        Assets.Open(ContentFiles.Shipped);
        Beginning.Start();
        HeadlessRun.Frames(300, 1 / 60f);
        // Fills 40 columns and 20 rows: patch 41 lies at x = 1 - 19.5 = -18.5 and z = 1 - 9.5 =
        // -8.5.
        for (var i = 0; i < 800; i++)
            EntityBase.Create(EntityDatabase.Instance["flower-patch"], new(i % 40 - 19.5f, 0, i / 40 - 9.5f));
        HeadlessRun.Frames(200, 1 / 60f);
        var house = PlayerEntities.Current.GetEntity("cottage")!.GetViewComponent<MapObject>()!;
        Map.Instance.StartDrag(house);
        var step = 0;
        table.Row("snap to the grid and check the place", 1e3 * Table.Seconds(() => Map.CheckFreeSpace(house, Map.SnapToNavGrid(Next(), house.GetSize(false), false)), 100), 0.1, "ms");
        table.Row("come to other cells, with all who listen", 1e3 * Table.Seconds(() =>
        {
            house.Transform.Position = Map.SnapToNavGrid(Next(), house.GetSize(false), false);
            Map.Instance.DragProcess();
        }, 100), 0.1, "ms");
        table.Row("look for the nearest free place", 1e3 * Table.Seconds(() => Map.FindFreeSpace(house, Next(), out _, 4), 100), 0.1, "ms");

        MeasureFrames(table, house);

        // The first call gives x = -14.8 and z = -7.3, as step has grown by then. Since 30 and 17
        // share no factor, places repeat only after 510 calls.
        Vector3 Next() => new(step++ % 30 - 14.8f, 0, step % 17 - 8.3f);
    }

    /// <summary>As the player does it, with all that is seen of it.</summary>
    static void MeasureFrames(Table table, MapObject house)
    {
        var picture = new Picture();
        var (start, step) = (GameCamera.PointCamera(), 0);
        Input.FeedMove(PixelOf(start));
        Input.FeedPress();
        Step();
        Map.Instance.StartDrag(house);
        // Other programs disturb some of the rounds.
        var (resting, passing) = (double.MaxValue, double.MaxValue);
        // Resting holds the pointer still, so the difference leaves only what the movement adds to
        // a frame.
        for (var i = 0; i < 3; i++)
            (resting, passing) = (Math.Min(resting, Table.Seconds(Step, 50)), Math.Min(passing, Table.Seconds(Pass, 50)));
        table.Row("pass a cell, with all that is seen of it", 1e3 * (passing - resting), 0.5, "ms");
        table.Row("garbage", Table.Garbage(Pass, 1_000), 0, "B");

        // To and fro, over grass and flowers.
        void Pass()
        {
            // Counts 0 to 15 and turns at 8: way 9 gives 7 and way 15 gives 1, so that each pass
            // moves by one unit.
            var way = step++ % 16;
            Input.FeedMove(PixelOf(start + Vector3.UnitX * (way < 8 ? way : 16 - way)));
            Step();
        }

        void Step()
        {
            Loop.Step(1 / 60f);
            DrawList.Refresh();
            picture.Gather(Camera.Main!);
        }
    }

    /// <summary>
    /// The var pattern matches everything and only names the result, so default is never returned.
    /// </summary>
    static Vector2 PixelOf(Vector3 place) => Camera.Main!.WorldToScreen(place) is var pixel ? new(pixel.X, pixel.Y) : default;
}
