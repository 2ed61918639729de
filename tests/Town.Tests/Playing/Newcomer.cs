namespace Tervik.Town.Tests.Playing;

/// <summary>
/// Plays a new town as a sensible person would. He knows only what he sees, has nothing but the pointer, and now and then
/// closes the game, or sees it killed, and comes back.
/// </summary>
public partial class Newcomer : HeadlessRun
{
    /// <summary>Seconds that a click takes with everything around it.</summary>
    const double Moment = 0.5;

    /// <summary>Seconds without anything to do after which there is no way on.</summary>
    const double Patience = 600;

    /// <summary>Seconds on one level after which whatever he does leads nowhere.</summary>
    const double LongestLevel = 7200;

    /// <summary>Seconds after which he looks around.</summary>
    const int Boredom = 20;

    readonly Random mood;
    readonly double restless;
    int waited;

    /// <param name="restless">How likely he closes the game after something he did.</param>
    public Newcomer(int seed, double restless = 0.02)
    {
        (mood, this.restless) = (new(seed), restless);
        Chance.Source = new Random(seed);
        Enter();
    }

    public Diary Diary { get; } = new();

    /// <summary>As the star says.</summary>
    static int Level => Player.Current.level;

    protected Diary.Page Page => Diary.Open(Level);

    /// <summary>Goes on until he has reached a level.</summary>
    public void PlayTo(int level) => PlayUntil(() => Level >= level);

    /// <summary>Goes on until something has come true.</summary>
    public void PlayUntil(Func<bool> isReached)
    {
        while (!isReached())
        {
            if (waited > Patience || Page.Seconds > LongestLevel)
                throw new InvalidOperationException($"Level {Level} is a dead end. In sight: {string.Join(", ", TextsInSight())}.\n{Diary}");
            var (page, coins) = (Page, Coins);
            if (Decide() is { } deed)
            {
                page.Income += Math.Max(0, Coins - coins);
                Page.Deeds.Add(deed);
                (Page.Coins, Page.Lands) = (Coins, AreaManager.Instance.AreasUnlocked.Count - AreaManager.Instance.UnlockedByDefaultCount);
                waited = 0;
                if (mood.NextDouble() < restless)
                    Leave();
                continue;
            }
            Idle();
        }
    }

    /// <summary>The most pressing thing there is to do. Returns what it was, or null if there is nothing.</summary>
    string? Act() => Answer() ?? Relieve() ?? Collect() ?? Explore() ?? Harvest() ?? Sow() ?? Open() ?? Feed() ?? Produce() ?? Buy() ?? Spread() ?? Mend() ?? Serve() ?? Deliver() ?? Ship() ?? Find() ?? Clear() ?? Rake() ?? Dig() ?? FillBox() ?? Trade();

    protected virtual void Enter()
    {
        Assets.Open(ContentFiles.Shipped);
        Beginning.Start();
        for (var i = 0; i < 200 && Scenes.Find<Preloader>() != null; i++)
            Play(0.1);
        Play(1);
        LookAround();
    }

    /// <summary>Waits a little, and then looks whether there is something to do elsewhere.</summary>
    protected void Idle()
    {
        Pass(1);
        waited++;
        Page.LongestWait = Math.Max(Page.LongestWait, waited);
        if (waited % Boredom == 0)
            LookAround();
    }

    /// <summary>What he does next; null if there is nothing.</summary>
    protected virtual string? Decide() => Act();

    /// <summary>Steps back and pulls the map until the whole town is in sight.</summary>
    void LookAround()
    {
        for (var i = 0; i < 12; i++)
            Wheel(Screen.Size / 2, -1);
        var homes = PlayerEntities.Current.GetEntities<EntityProducer>().ConvertAll(thing => Sight.PixelOf(thing.ViewObjectWorldPosition));
        var way = Screen.Size / 2 - homes.Aggregate(Vector2.Zero, (sum, pixel) => sum + pixel) / homes.Count;
        if (way.Length() < 60 || !Sight.IsFree(Screen.Size / 2))
            return;
        Page.Clicks++;
        Drag(Screen.Size / 2, Screen.Size / 2 + way);
        Pass(1);
    }

    /// <summary>Closes the game and comes back to the same town.</summary>
    protected void Leave()
    {
        Page.Restarts++;
        var before = Belongings();
        Restart();
        Enter();
        // There may be more now: what ends while the game is closed brings its reward.
        var now = Belongings();
        var lost = before.Where(thing => now.GetValueOrDefault(thing.Key) < thing.Value).ToList();
        if (lost.Count > 0)
            throw new InvalidOperationException($"Lost while the game was closed: {string.Join(", ", lost)}. Now there is: {string.Join(", ", now)}");
    }

    static Dictionary<string, double> Belongings() =>
        ItemDatabase.Instance.Where(item => item.ID != Item.ExperienceID).Select(item => (item.Name, Count: PlayerItems.Current.ItemCount(item.ID)))
            .Concat(PlayerEntities.Current.GetEntities<EntityBase>().Where(thing => thing is { IsTemporary: false } and not EntityOnClosedLand).GroupBy(thing => thing.EntityData.Name).Select(kind => (kind.Key, (double)kind.Count())))
            .ToDictionary();

    protected virtual void Pass(double seconds)
    {
        Page.Seconds += seconds;
        Play(seconds);
    }

    protected void Tap(Vector2 pixel)
    {
        Page.Clicks++;
        Click(pixel);
        Pass(Moment);
    }

    void Hold(Vector2 pixel, double seconds)
    {
        Page.Clicks++;
        Press(pixel);
        Pass(seconds);
        Release();
    }

    /// <summary>Clicks something of the interface if that is in sight and nothing lies over it.</summary>
    protected bool TryTap(string nameOrText, SceneObject? under = null)
    {
        if (UIProbe.Find(nameOrText, under) is not { } found || !UIProbe.CanBeHit(found))
            return false;
        Tap(UIProbe.PixelOf(found));
        return true;
    }

    /// <summary>Drags from a pixel over others in one go.</summary>
    protected void Sweep(Vector2 from, params IEnumerable<Vector2> over)
    {
        Page.Clicks++;
        Press(from);
        var last = from;
        foreach (var pixel in over)
        {
            for (var i = 1; i <= 3; i++)
                Move(Vector2.Lerp(last, pixel, i / 3f));
            Pass(0.1);
            last = pixel;
        }
        Release();
        Pass(Moment);
    }
}
