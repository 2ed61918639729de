namespace Tervik.SDK.Entities;

partial class PlayerEntities
{
    /// <summary>How many views a frame may make, and how many while the player waits for another town.</summary>
    const int ViewsPerFrame = 5, ViewsPerFrameOfArrival = 40;

    static readonly List<PlayerEntities> towns = [];
    static Routine? startRoutine, showRoutine;

    readonly List<EntityBase> entitiesToStart = new(100);
    readonly List<EntityBase> entitiesToShow = new(100);

    static PlayerEntities() => Statics.OnReset(() =>
    {
        towns.Clear();
        (startRoutine, showRoutine, OnLoaded, IsArriving) = (null, null, null, false);
    });

    /// <summary>Every view that was due has been made.</summary>
    public static event Action<PlayerEntities>? OnLoaded;

    /// <summary>Whether views are being made.</summary>
    public static bool Loading => showRoutine is { IsRunning: true };

    /// <summary>Whether the player is on his way to another town, which then appears faster.</summary>
    public static bool IsArriving { get; set; }

    /// <summary>Has an entity started, and its view made, in the next frames.</summary>
    public void RegisterStart(EntityBase entity)
    {
        entitiesToShow.Add(entity);
        entitiesToStart.Add(entity);
        RunQueues();
    }

    /// <summary>One town at a time makes its views and starts its entities. When it has finished or rests, the next one's turn comes.</summary>
    static void RunQueues()
    {
        if (!Loading && towns.Find(town => town.entitiesToShow.Count > 0) is { } shown)
            showRoutine = shown.Run(shown.ShowEntities());
        if (startRoutine is not { IsRunning: true } && towns.Find(town => town.entitiesToStart.Count > 0) is { } started)
            startRoutine = started.Run(started.StartEntities());
    }

    IEnumerator ShowEntities()
    {
        yield return null;
        var (made, most) = (0, IsArriving ? ViewsPerFrameOfArrival : ViewsPerFrame);
        for (var i = 0; i < entitiesToShow.Count; i++)
        {
            if (entitiesToShow[i].OrNull() is not { } entity)
                continue;
            Try(entity, static entity => entity.ViewObjectCreate());
            if (++made % most == 0)
                yield return null;
        }
        entitiesToShow.Clear();
        showRoutine = null;
        OnLoaded?.Invoke(this);
        RunQueues();
    }

    IEnumerator StartEntities()
    {
        yield return Wait.FrameEnd;
        yield return null;
        for (var i = 0; i < entitiesToStart.Count; i++)
            if (entitiesToStart[i].OrNull() is { } entity)
                Try(entity, static entity => entity.Start());
        entitiesToStart.Clear();
        startRoutine = null;
        RunQueues();
    }

    static void Try(EntityBase entity, Action<EntityBase> step)
    {
        if (Guard.Try(entity, step) is { } error)
            Log.Error($"{entity.EntityData.Name}: {error}");
    }

    void StopQueues()
    {
        entitiesToShow.Clear();
        entitiesToStart.Clear();
        showRoutine?.Stop();
        startRoutine?.Stop();
        RunQueues();
    }
}
