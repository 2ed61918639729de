namespace Tervik.Town.Tests.Playing;

// What must always hold, whatever he has done.
partial class Toddler
{
    /// <summary>How often he tries to close what is open, and to be led on by whoever talks to him.</summary>
    const int Attempts = 25;

    /// <summary>
    /// What comes and goes by itself: nobody owns the first two, boosters let the tools grow back, a quest whose reward has been taken ends
    /// a little later, and a new day empties the circus.
    /// </summary>
    static readonly string[] passing = ["wild-rabbit", "scythe-man", "multitool", "fertilizer", "quests", "boxes of the circus"];

    static readonly string[] waysOut = ["Close", "Take", "Next", "Cancel"];

    static IEnumerable<string> OpenWindows => WindowBase.Opened.Where(window => window is not UITutorialInterface).Select(window => window.SceneObject.Name);

    static bool IsAtHome => Player.Active.IsCurrent() && !PlayerEntities.IsArriving;

    static bool IsBusy => PlayerEntities.IsArriving || OpenWindows.Any() || Map.DraggedObject != null || GameCamera.currentRestrictions != GameCamera.Restrictions.None;

    /// <summary>Closes everything, and waits until the game has shown whatever it wanted to show.</summary>
    void LetGo()
    {
        Tell("lets go of everything");
        Release();
        Play(2);
        for (var i = 0; i < Attempts && IsBusy; i++)
        {
            if (OpenWindows.Any() || Map.DraggedObject != null)
                Press(Key.Escape);
            Play(1.5);
            foreach (var way in waysOut)
                if (UIProbe.Find(way) is { } button && UIProbe.CanBeHit(button))
                {
                    Click(UIProbe.PixelOf(button));
                    Play(0.7);
                }
        }
    }

    string? Errors() => Logged.FirstOrDefault(entry => entry.Level == LogLevel.Error) is { } error ? $"{error.Text}\n{error.Trace}" : null;

    /// <summary>What is wrong though he holds nothing and has closed everything.</summary>
    static string? Fault() => Stuck() ?? (IsAtHome ? Missing() : null);

    static string? Stuck() =>
        OpenWindows.FirstOrDefault() is { } window ? $"{window} can't be closed. In sight: {string.Join(", ", UIProbe.Texts())}."
        : Map.DraggedObject is { } held ? $"{held} is still held."
        : PlayerEntities.IsArriving ? "A town never arrives."
        : GameCamera.currentRestrictions is not GameCamera.Restrictions.None and var left ? $"{left} are still restricted."
        : Scenes.FindAll<DragItemPrefab>().FirstOrDefault(icon => icon.IsDragging) is { } icon ? $"{icon} is still dragged."
        : PlayerEntities.Current.GetEntities<EntityBase>().Find(thing => thing.BubbleNode is { } node && Bubbles.Get(node, "start") != null) is { } marked ? $"{marked} still waits for something to be bought."
        : null;

    static string? Missing() =>
        ItemDatabase.Instance.FirstOrDefault(item => PlayerItems.Current.ItemCount(item.ID) < 0) is { } owed ? $"There is less than no {owed.Name}."
        : PlayerEntities.Current.GetEntities<EntityProducer>().Find(thing => !thing.ViewObject.IsAlive()) is { } unseen ? $"{unseen} can't be seen."
        : PlayerEntities.Current.GetEntities<EntityProducer>().Find(thing => thing.Map is { IsClickable: false } && AreaManager.FindArea(thing.ViewObjectWorldPosition) is null or { Unlocked: true }) is { } numb ? $"{numb} can't be tapped."
        : null;

    /// <summary>Closes the game in the middle of whatever is going on and comes back at once, to a town in which nothing has changed.</summary>
    bool Leave()
    {
        Tell("leaves");
        var isHome = IsAtHome;
        // It would open by itself and bring its reward.
        foreach (var land in isHome ? AreaManager.Instance.AreasInProgress.Where(land => !land.IsClearing) : [])
            land.TryUnlock();
        var before = ChangedSave.Owned();
        Restart();
        Load();
        if (isHome && Changes(before, ChangedSave.Owned()) is { Length: > 0 } changes)
            throw new InvalidOperationException($"Changed while the game was closed: {changes}");
        Enter();
        return true;
    }

    static string Changes(Dictionary<string, double> before, Dictionary<string, double> now) =>
        string.Join(", ", from thing in before.Keys.Union(now.Keys)
                          where !passing.Contains(thing) && before.GetValueOrDefault(thing) != now.GetValueOrDefault(thing)
                          select $"{before.GetValueOrDefault(thing)} {thing} became {now.GetValueOrDefault(thing)}");

    /// <summary>Begins without letting time pass in the town.</summary>
    void Load()
    {
        Chance.Source = new Random(whim.Next());
        Assets.Open(ContentFiles.Shipped);
        Beginning.Start();
        for (var i = 0; i < 100 && (Player.Current?.LoadingPhase != Player.LoadPhase.Success || PlayerEntities.Loading); i++)
            Frames(1);
    }

    void Enter()
    {
        for (var i = 0; i < 200 && Scenes.Find<Preloader>() != null; i++)
            Play(0.1);
        Play(1);
    }
}
