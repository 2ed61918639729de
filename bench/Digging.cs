namespace Tervik.Bench;

/// <summary>What a blow costs that leads deeper into the mine.</summary>
static class Digging
{
    public static void Measure(Table table)
    {
        Table.Title("The mine");
        using var run = new HeadlessRun();
        Assets.Open(ContentFiles.Shipped);
        Beginning.Start();
        HeadlessRun.Frames(300, 1 / 60f);
        Player.Current.level = 11;
        var mine = PlayerEntities.Current.GetEntity<EntityMine>()!;
        mine.IsRepaired = true;
        EntityWindowBase.Open<UIMine>(mine);
        HeadlessRun.Frames(60, 1 / 60f);
        table.Row("make a new shaft", 1e3 * Table.Seconds(mine.Regenerate), 5, "ms");
        table.Row("hit all that can be seen", 1e3 * Table.Seconds(() => mine.Hit(9, [.. mine.Tiles.Take(mine.Settings.FloorLevel).SelectMany(row => row)]), between: Renew), 2, "ms");

        void Renew()
        {
            // The player looks on until all has been shown and picked up.
            GUIManager.CloseAllWindows(forced: true);
            mine.Ores.Clear();
            mine.Regenerate();
            HeadlessRun.Frames(1, 1 / 60f);
            EntityWindowBase.Open<UIMine>(mine);
        }
    }
}
