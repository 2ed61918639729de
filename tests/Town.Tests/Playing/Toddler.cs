namespace Tervik.Town.Tests.Playing;

/// <summary>
/// Plays in a grown town as somebody who can't read yet: he taps, drags, builds and waits at random, and thinks nothing of closing the game
/// in the middle. Now and then the game has to show that all is well. A seed always plays the same game, so that whatever he finds can be
/// looked at again.
/// </summary>
public sealed partial class Toddler : HeadlessRun
{
    /// <summary>Deeds after which he lets go of everything.</summary>
    const int Stamina = 40;

    /// <summary>How many deeds before a fault are told with it.</summary>
    const int Memory = 15;

    static readonly Vector2[] sizes = [new(800, 600), new(1280, 720), new(600, 900)];

    readonly int seed;
    readonly Random whim;
    readonly List<string> story = [];

    /// <summary>What he does, and how often. Whatever finds nothing to be done with returns false.</summary>
    readonly (int Weight, Func<bool> Do)[] deeds;

    public Toddler(int seed)
    {
        (this.seed, whim) = (seed, new(seed));
        deeds =
        [
            (45, DragIcon), (20, PressButton), (20, TapThing), (4, CarryThing), (5, Build), (2, TapAnywhere), (2, PullMap), (1, TurnWheel),
            (1, () => Tell("strikes Escape") && Strike(Key.Escape)), (1, Resize), (1, () => Wait(100)), (1, Sleep), (1, Leave),
        ];
        ChangedSave.PutOn(this, ChangedSave.Grown);
        Load();
        Enter();
        foreach (var item in ItemDatabase.Instance.Where(item => item.ID != Item.ExperienceID))
            PlayerItems.Current.AddItem(item.ID, item.ID == Item.CoinID || item.ID == Item.GemID ? 100_000 : whim.Next(2) * whim.Next(40), null, ProcessMethod.NoCheck, DisplayType.Hidden);
    }

    /// <summary>All that he has done so far.</summary>
    public IReadOnlyList<string> Story => story;

    /// <summary>Returns the first fault he comes across, with all it takes to see it again, or null.</summary>
    public string? PlayAround(int count)
    {
        try
        {
            for (var i = 1; i <= count; i++)
            {
                Act();
                if (i % Stamina == 0)
                    LetGo();
                if ((Errors() ?? (i % Stamina == 0 ? Fault() : null)) is { } fault)
                    return Explain(fault);
            }
            return null;
        }
        catch (Exception error)
        {
            return Explain($"{error}");
        }
    }

    string Explain(string fault) => $"Seed {seed}, deed {story.Count}: {fault}\nBefore that he {string.Join(", ", story.TakeLast(Memory))}.";

    void Act()
    {
        Func<bool> deed;
        do
        {
            var roll = whim.Next(deeds.Sum(deed => deed.Weight));
            deed = deeds.First(deed => (roll -= deed.Weight) < 0).Do;
        }
        while (!deed());
    }

    bool Tell(string deed)
    {
        story.Add(deed);
        return true;
    }

    bool DragIcon()
    {
        if (Any(Scenes.FindAll<DragItemPrefab>().Where(icon => icon.IsActive && UIProbe.CanBeHit(icon.SceneObject))) is not { } icon)
            return false;
        Tell($"drags {icon.Entry?.Name ?? "the basket"} out of {icon.GetInParents<WindowBase>()?.SceneObject.Name}");
        Press(UIProbe.PixelOf(icon.SceneObject));
        foreach (var thing in (UIFeedBase.CurrentFeedWindow?.targets ?? []).Take(whim.Next(6)).Where(thing => thing.IsAlive() && thing.ViewObject.IsAlive()).ToList())
        {
            Move(PixelOf(thing));
            Play(0.05);
        }
        return Drop();
    }

    /// <summary>Takes no notice of how many of a kind there are.</summary>
    bool PressButton()
    {
        var buttons = Scenes.FindAll<Button>().Where(button => button.IsActive && button.Transform is RectTransform && UIProbe.CanBeHit(button.SceneObject));
        if (Any(Any(buttons.GroupBy(button => button.SceneObject.Name))) is not { } button)
            return false;
        Tell($"presses {button.Transform.Parent?.Name}/{button.SceneObject.Name} \"{string.Join(' ', UIProbe.Texts(button.SceneObject))}\"");
        return Tap(UIProbe.PixelOf(button.SceneObject));
    }

    bool TapThing()
    {
        if (AnyThing() is not { } thing)
            return false;
        Tell($"taps {thing}");
        return Tap(PixelOf(thing));
    }

    bool CarryThing()
    {
        if (AnyThing() is not { } thing)
            return false;
        Tell($"carries {thing}");
        Press(PixelOf(thing));
        Play(1.5);
        return Drop();
    }

    bool Build()
    {
        if (!IsAtHome || WindowBase.Opened.Count > 0 || Any(EntityDatabase.Instance.Where(thing => thing.Buyable().Type == CanBuyResult.Success)) is not { } thing)
            return false;
        Tell($"builds {thing.Name}");
        ShopWindow.Show(thing);
        Play(1.5);
        if (ShopWindow.instance is not { IsOpened: true } shop || shop.GetItemPath(thing) is not { } path || shop.GetItemObject(path) is not { } card)
            return true;
        var pixel = UIProbe.PixelOf(card.SceneObject);
        Press(pixel);
        for (var i = 1; i <= 8; i++)
            Move(Vector2.Lerp(pixel, Screen.Size * new Vector2(0.9f, 0.5f), i / 8f));
        return Drop();
    }

    bool TapAnywhere() => Tell("taps anywhere") && Tap(Anywhere());

    bool PullMap()
    {
        Tell("pulls the map");
        Press(Anywhere());
        return Drop();
    }

    bool TurnWheel()
    {
        Tell("turns the wheel");
        Wheel(Anywhere(), whim.Next(-3, 4));
        return true;
    }

    bool Strike(Key key)
    {
        Press(key);
        Play(0.3);
        return true;
    }

    bool Resize()
    {
        var size = sizes[whim.Next(sizes.Length)];
        Tell($"makes the window {size.X} wide");
        Screen.SetSize(size);
        Play(0.5);
        return true;
    }

    bool Wait(int most)
    {
        var seconds = whim.Next(most);
        Tell($"waits {seconds} s");
        Play(seconds);
        return true;
    }

    /// <summary>Closes the lid for a while.</summary>
    bool Sleep()
    {
        Tell("sleeps");
        Clock.Advance(whim.Next(7200));
        Play(1);
        return true;
    }

    /// <summary>Moves what he holds about, perhaps does something else at the same time, and lets go.</summary>
    bool Drop()
    {
        for (var i = 0; i < 3; i++)
        {
            Move(Anywhere());
            Play(0.1);
        }
        _ = whim.Next(12) switch
        {
            0 => Tell("strikes Escape meanwhile") && Strike(Key.Escape),
            1 => Resize(),
            2 => Wait(40),
            _ => true,
        };
        Move(Anywhere());
        Release();
        Play(0.5);
        return true;
    }

    /// <summary>Taps once or, in his haste, twice.</summary>
    bool Tap(Vector2 pixel)
    {
        Click(pixel);
        if (whim.Next(6) == 0)
            Click(pixel);
        Play(whim.NextDouble());
        return true;
    }

    Vector2 Anywhere() => new(whim.Next((int)Screen.Size.X), whim.Next((int)Screen.Size.Y));

    T? Any<T>(IEnumerable<T>? some) where T : class => some?.ToList() is [_, ..] all ? all[whim.Next(all.Count)] : null;

    /// <summary>Something in the town, at which he looks unless a window is open.</summary>
    EntityBase? AnyThing()
    {
        var things = PlayerEntities.Current.GetEntities<EntityBase>(thing => thing.ViewObject.IsAlive() && thing.GetViewComponent<MapObject>() != null);
        var thing = Any(Any(things.GroupBy(thing => thing.EntityData.Name)));
        if (thing != null && WindowBase.Opened.Count == 0)
        {
            GameCamera.Instance.ShowInstant(thing.ViewObjectWorldPosition, false);
            Frames(2, 0.02f);
        }
        return thing;
    }

    static Vector2 PixelOf(EntityBase thing) => Sight.Find(thing) ?? Sight.PixelOf(thing.ViewObjectWorldPosition);
}
