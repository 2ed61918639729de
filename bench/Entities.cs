namespace Tervik.Bench;

/// <summary>What the things on the map cost, with one in five at work: in a frame, in a save and while a town loads.</summary>
static class Entities
{
    const int InSight = 1000;

    static readonly Picture picture = new();

    public static void Measure(Table table)
    {
        Table.Title($"A town of {InSight:N0} entities, one in five at work");
        var frame = Measure(InSight, () =>
        {
            table.Row("garbage of a frame", Table.Garbage(Step, 1_000), 0, "B");
            var player = Player.Current;
            table.Row("saving", Table.Seconds(() => player.Save(forced: true), between: Preferences.FlushAndWait) * 1e3, 3, "ms");
            var saved = CountSaved();
            table.Row("loading until everything is there", Table.Seconds(() => Load(player)) * 1e3, 1000, "ms");
            if (CountSaved() < saved)
                throw new InvalidOperationException("Something is missing in the town.");
        });
        table.Row("a frame without drawing", frame * 1e3, 2, "ms");
        table.Row("a frame with ten times as many, the others out of sight", Measure(InSight * 10, () => { }) / frame, 1.5, "x");
    }

    /// <summary>Returns how long a frame takes in a new town.</summary>
    static double Measure(int count, Action more)
    {
        using var run = new HeadlessRun();
        Fill(count);
        for (var i = 0; i < 300 || PlayerEntities.Loading; i++)
            Step();
        var frame = Table.Seconds(Step, 50);
        more();
        return frame;
    }

    static void Step()
    {
        Loop.Step(1 / 60f);
        picture.Gather(Camera.Main!);
    }

    /// <summary>A town with something of everything that there is to build, the first thousand in sight.</summary>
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
        // Some bring others along, such as a coop its hens.
        for (var i = 0; PlayerEntities.Current.GetEntities().Count < count; i++)
        {
            var isInSight = PlayerEntities.Current.GetEntities().Count < InSight;
            // However large a town is, there is more only of what grows there and of what is sold without end.
            if (!isInSight)
                kinds.RemoveAll(kind => kind.SerializedBahaviour is not EntityGarbage && kind.GetData<ComponentShopData>() is not { ShopPacks: [.., { maxSelfCount: < 1 }] });
            var entity = EntityBase.Create(kinds[i % kinds.Count], new(i % 32 - 16, 0, 16 - i / 32 - (isInSight ? 0 : 80)))!;
            if (i % 5 == 0)
                entity.GetData<ComponentJobQueueData>()!.AddJob(1_000_000);
        }
    }

    static void Load(Player player)
    {
        player.Load();
        do
            Loop.Step(1 / 60f);
        while (!player.Loaded || PlayerEntities.Loading);
    }

    /// <summary>How much of what is seen in the town is in the saved game.</summary>
    static int CountSaved() => PlayerEntities.Current.GetEntities().Count(entity => !entity.IsTemporary && entity.ViewObject != null && entity.Serialize() != null);
}
