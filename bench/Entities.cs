namespace Tervik.Bench;

/// <summary>What the things on the map cost, with one in five at work: in a frame, in a save and while a town loads.</summary>
static class Entities
{
    const int InSight = 1000;

    public static void Measure(Table table)
    {
        Table.Title($"A town of {InSight:N0} entities, one in five at work");
        using var run = new HeadlessRun();
        var picture = new Picture();
        Open(InSight);
        var frame = Table.Seconds(Step, 50);
        table.Row("a frame without drawing", frame * 1e3, 2, "ms");
        table.Row("garbage", Table.Garbage(Step, 1_000), 0, "B");
        var player = Player.Current;
        table.Row("saving", Table.Seconds(() => player.Save(forced: true), between: Preferences.FlushAndWait) * 1e3, 3, "ms");
        table.Row("loading until everything is there", Table.Seconds(() => Load(player)) * 1e3, 1000, "ms");
        run.StartAnew();
        Open(InSight * 10);
        table.Row("a frame with ten times as many, the others out of sight", Table.Seconds(Step, 50) / frame, 1.5, "x");

        void Step()
        {
            Loop.Step(1 / 60f);
            picture.Gather(Camera.Main!);
        }

        void Open(int count)
        {
            Fill(count);
            for (var i = 0; i < 300 || PlayerEntities.Loading; i++)
                Step();
        }
    }

    /// <summary>A town with something of everything that there is to build, in rows that lead out of sight.</summary>
    static void Fill(int count)
    {
        Assets.Open(ContentFiles.Shipped);
        SafetyZones.Init();
        ComponentMapObject.InitSizes();
        new SceneObject("Clock").Add<Clocks>();
        new SceneObject("Map").Add<Map>();
        Assets.Get<Template>("bubbles").Copy().GetOrAdd<Bubbles>();
        var eye = new SceneObject("Eye").Add<Camera>();
        (eye.HalfHeight, eye.Transform.Position, eye.Transform.LocalAngles) = (16, new(30, 24.5f, 30), new(30, 225, 0));
        Assets.Get<Template>("player").Copy();
        HeadlessRun.Frames(10);
        var kinds = EntityDatabase.Instance.ToList();
        for (var i = 0; i < count; i++)
        {
            var entity = EntityBase.Create(kinds[i % kinds.Count], new(i % 32 - 16, 0, 16 - i / 32))!;
            if (i % 5 == 0)
                entity.GetData<ComponentJobQueueData>()!.AddJob(1_000_000);
        }
    }

    static void Load(Player player)
    {
        var count = PlayerEntities.Current.GetEntities().Count;
        player.Load();
        do
            Loop.Step(1 / 60f);
        while (!player.Loaded || PlayerEntities.Loading);
        if (PlayerEntities.Current.GetEntities().Count(entity => entity.ViewObject != null) < count)
            throw new InvalidOperationException("Something is missing in the town.");
    }
}
