namespace Tervik.Town.Tests;

/// <summary>The game from its start, played by hand.</summary>
public abstract class TownRun : FreshRun
{
    readonly ContentFiles content;

    /// <param name="additions">Content that only this test needs.</param>
    protected TownRun(params (string Path, byte[] Json)[] additions)
    {
        content = additions.Length == 0 ? ContentFiles.Shipped : new([.. Scribbler.Shipped, .. additions]);
        Begin();
    }

    /// <summary>Waits until the loading screen is gone and the player can begin.</summary>
    /// <param name="withLessons">Whether he is somebody who still has to learn everything.</param>
    protected void Enter(bool withLessons = false)
    {
        WindowBase.CanOpenGlobal -= LeaveGifts;
        WindowBase.CanOpenGlobal += LeaveGifts;
        for (var i = 0; i < 200 && Scenes.Find<Preloader>() != null; i++)
            Play(0.1);
        if (!withLessons)
            LeaveLessons();
        Play(1);
        Assert.NotNull(UIProbe.Find("Coins"));
    }

    /// <summary>Closes the game and comes back to the same town, perhaps some seconds later.</summary>
    protected void ComeBack(double after = 0, bool withLessons = false)
    {
        Restart();
        Clock.Advance(after);
        Begin();
        Enter(withLessons);
    }

    protected void Begin()
    {
        Assets.Open(content);
        Beginning.Start();
    }

    /// <summary>A lesson that goes on for long and holds back the saves.</summary>
    public static void Teach()
    {
        var lesson = new SceneObject("lesson").Add<Tutorial>();
        lesson.Stages.Add(lesson.SceneObject.Add<TutorialActionPause>());
        lesson.Begin();
        Assert.Contains("lesson", Player.GetSaveBlockerList());
    }

    /// <summary>The gift of the day offers itself when the player comes, which most tests don't expect.</summary>
    protected static bool LeaveGifts(WindowBase window) => window is not UIDailyBonus;

    /// <summary>Most tests play somebody who knows everything.</summary>
    static void LeaveLessons()
    {
        if (Scenes.Active.Roots.FirstOrDefault(thing => thing.Name == "Lessons") is not { } lessons)
            return;
        foreach (var lesson in lessons.GetAllInChildren<Tutorial>())
            lesson.Stop();
        lessons.DestroyNow();
    }

    protected void Open(string window)
    {
        Click(window);
        Play(0.6);
    }

    /// <summary>The first thing on the map that a definition has made.</summary>
    protected static MapObject Thing(string definition) => PlayerEntities.Current.GetEntity(definition)!.GetViewComponent<MapObject>()!;

    protected static double Count(string item) => PlayerItems.Current.ItemCount(item);

    protected static Vector2 PixelOf(Vector3 place) => Camera.Main!.WorldToScreen(place) is var pixel ? new(pixel.X, pixel.Y) : default;

    /// <summary>Drags something out of the shop to a place.</summary>
    protected void Buy(string definition, Vector3 place)
    {
        var entity = EntityDatabase.Instance[definition]!;
        GameCamera.Instance.Show(place, 0, true);
        ShopWindow.Show(entity);
        Play(1.5);
        var shop = ShopWindow.instance!;
        Press(UIProbe.PixelOf(shop.GetItemObject(shop.GetItemPath(entity)!)!.SceneObject));
        for (var x = 300; x <= 700; x += 50)
            Move(new(x, 400));
        Move(PixelOf(place));
        Play(0.5);
        Release();
        Play(1);
    }
}
