namespace Tervik.Bench;

/// <summary>What the things on the map cost, with one in five at work: in a frame, in a save and while a town loads.</summary>
static class Entities
{
    const int Count = 1000;

    public static void Measure(Table table)
    {
        Table.Title($"A town of {Count:N0} entities, {Count / 5} of them at work");
        using var run = new HeadlessRun();
        var frame = Open(Count);
        table.Row("a frame without drawing", frame * 1e3, 2, "ms");
        table.Row("garbage", Table.Garbage(Step, 1_000), 0, "B");
        var player = Player.Current;
        table.Row("saving", Table.Seconds(() => player.Save(forced: true), between: Preferences.FlushAndWait) * 1e3, 3, "ms");
        table.Row("loading until everything is in sight", Table.Seconds(() => Load(player)) * 1e3, 1000, "ms");
        run.StartAnew();
        table.Row("a frame with ten times as many", Open(Count * 10) / frame, 1.5, "x");
    }

    /// <summary>Fills a town with whatever there is to build and returns how long a frame takes.</summary>
    static double Open(int count)
    {
        Assets.Open(ContentFiles.Shipped);
        SafetyZones.Init();
        ComponentMapObject.InitSizes();
        new SceneObject("Clock").Add<Clocks>();
        new SceneObject("Map").Add<Map>();
        Assets.Get<Template>("player").Copy();
        Steps(10);
        var kinds = EntityDatabase.Instance.ToList();
        for (var i = 0; i < count; i++)
        {
            var entity = EntityBase.Create(kinds[i % kinds.Count], new(i % 100 * 2, 0, i / 100 * 2))!;
            if (i % 5 == 0)
                entity.GetData<ComponentJobQueueData>()!.AddJob(1_000_000);
        }
        Steps(200);
        return Table.Seconds(Step, 200);
    }

    static void Load(Player player)
    {
        var isLoaded = false;
        PlayerEntities.OnLoaded += Notice;
        player.Load();
        while (!isLoaded)
            Step();
        PlayerEntities.OnLoaded -= Notice;
        if (PlayerEntities.Current.GetEntities().Count(entity => entity.ViewObject != null) < Count)
            throw new InvalidOperationException("Something is missing in the town.");

        void Notice(PlayerEntities town) => isLoaded = true;
    }

    static void Steps(int count)
    {
        for (var i = 0; i < count; i++)
            Step();
    }

    static void Step() => Loop.Step(1 / 60f);
}
