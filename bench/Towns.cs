namespace Tervik.Bench;

/// <summary>What the game itself does in a frame, from the player's input to the lists that the graphics card takes.</summary>
static class Towns
{
    static readonly string[] entities = ["field", "cottage", "spruce", "flower-patch", "oak"];

    public static void Measure(Table table)
    {
        Table.Title("The whole game without its window");
        using var run = new HeadlessRun();
        Assets.Open(ContentFiles.Shipped);
        Beginning.Start();
        var picture = new Picture();
        Measure("the first meadow");
        for (var i = 0; i < 1_000; i++)
            EntityBase.Create(EntityDatabase.Instance[entities[i % entities.Length]], new(i % 32 - 15.5f, 0, i / 32 - 15.5f));
        Measure("a town of 1,000 entities");

        void Measure(string what)
        {
            // Until every animal has done once what it can do.
            for (var i = 0; i < 10_000; i++)
                Step();
            table.Row(what, Table.Seconds(Step, 50) * 1e3, 2, "ms");
            table.Row("garbage", Table.Garbage(Step, 1_000), 0, "B");
        }

        void Step()
        {
            Loop.Step(1 / 60f);
            DrawList.Refresh();
            picture.Gather(Camera.Main!);
        }
    }
}
