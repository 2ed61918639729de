namespace Tervik.SDK.Tutorial;

/// <summary>How often the player has seen each tutorial. While one plays that isn't weak, the game isn't saved.</summary>
public sealed class Tutorials : PlayerStored<Tutorials>
{
    public const string NameShort = "tut";
    public const string NameFull = "Tutorials";

    static bool executeEvents = true;

    readonly Dictionary<string, int> playCount = [];

    static Tutorials() => Statics.OnReset(() =>
    {
        ActiveTutorials.Clear();
        executeEvents = true;
        (OnBegin, OnEnd, OnUpdate) = (null, null, null);
    });

    /// <summary>Those that are playing, in the order in which they began.</summary>
    public static List<Tutorial> ActiveTutorials { get; } = [];

    /// <summary>Told with the number of plays.</summary>
    public static event Action<Tutorial, int>? OnBegin;

    /// <inheritdoc cref="OnBegin"/>
    public static event Action<Tutorial, int>? OnEnd;

    /// <summary>Once a frame, for the stages that need it.</summary>
    public static event Action? OnUpdate;

    public static bool IsPlaying(Tutorial tutorial) => ActiveTutorials.Contains(tutorial);

    public static int PlayCount(Tutorial? tutorial) => tutorial == null ? 0 : Current.playCount.Request(tutorial.SavegameKey, 0);

    public static void PlayeCountSet(Tutorial tutorial, int count) => Current.playCount[tutorial.SavegameKey] = count;

    public static void Begin(Tutorial tutorial)
    {
        ActiveTutorials.Add(tutorial);
        PlayeCountSet(tutorial, PlayCount(tutorial) + 1);
        OnBegin.Execute(tutorial, PlayCount(tutorial));
    }

    public static void Stop(Tutorial tutorial)
    {
        ActiveTutorials.Remove(tutorial);
        if (executeEvents)
            OnEnd.Execute(tutorial, PlayCount(tutorial));
    }

    public static string? PlayerOnCanSave(ref bool canSave)
    {
        var blocking = ActiveTutorials.Where(tutorial => !tutorial.IsWeak).Reverse().Select(tutorial => tutorial.SceneObject.Name).ToList();
        if (blocking.Count == 0)
            return null;
        canSave = false;
        return $"TutorialsBlocked: {string.Join(", ", blocking)}";
    }

    public override JsonObject Serialize()
    {
        var section = new JsonObject();
        foreach (var (key, count) in playCount)
            if (key != "" && count >= 1)
                section[key] = count;
        return section;
    }

    public override void Deserialize(JsonObject? data)
    {
        playCount.Clear();
        foreach (var (key, count) in data ?? [])
            playCount[key] = ExSystemObject.Cast(count, 0);
    }

    protected override void OnWake()
    {
        // Every player has such a component, but one answer is enough.
        Player.CanSave -= PlayerOnCanSave;
        Player.CanSave += PlayerOnCanSave;
        Player.OnBeforeLoad -= CancelingPlaying;
        Player.OnBeforeLoad += CancelingPlaying;
    }

    protected override void OnFrame()
    {
        if (Player.IsCurrent())
            OnUpdate.Execute();
    }

    /// <summary>No tutorial goes on in another town or another saved game.</summary>
    static void CancelingPlaying(Player player, bool isFirstLoad)
    {
        if (isFirstLoad && player.IsCurrent())
            return;
        executeEvents = false;
        for (var i = ActiveTutorials.Count - 1; i >= 0; i = Math.Min(i, ActiveTutorials.Count) - 1)
            ActiveTutorials[i].Stop();
        executeEvents = true;
    }
}
