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

        Vector3 Next() => new(step++ % 30 - 14.8f, 0, step % 17 - 8.3f);
    }
}
