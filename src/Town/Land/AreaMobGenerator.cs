/*
 * Keeps at most one worker on each area that is being cleared, with a dictionary from area to
 * worker as the shared record. While the player is loaded, timer events add and remove workers one
 * at a time. Once a load has finished, OnLoaded empties the record and sends workers to the areas
 * that are still being cleared.
 */
namespace Tervik.Town.Land;

/// <summary>Sends a worker to all land that is being cleared.</summary>
public sealed class AreaMobGenerator : Component
{
    readonly Dictionary<Area, EntityBase> cleaners = [];

    [Designer] EntityData cleanerData = null!;

    protected override void OnWake()
    {
        Area.OnTimerBegin += OnTimerBegin;
        Area.OnTimerEnd += OnTimerEnd;
        Player.OnAfterLoaded += OnLoaded;
    }

    protected override void OnDestroy()
    {
        Area.OnTimerBegin -= OnTimerBegin;
        Area.OnTimerEnd -= OnTimerEnd;
        Player.OnAfterLoaded -= OnLoaded;
    }

    /// <summary>While a town is being loaded, its numbers still belong to those who were saved.</summary>
    void OnTimerBegin(Area area)
    {
        if (Player.Active.Loaded)
            Send(area);
    }

    void OnLoaded(Player player, bool isFirst)
    {
        // Entries left from before the load would make Send skip their areas.
        cleaners.Clear();
        foreach (var area in AreaManager.Instance.Areas)
            if (area.IsClearing)
                Send(area);
    }

    void OnTimerEnd(Area area)
    {
        // Remove comes first, so the entry goes even if the worker is no longer alive.
        if (!cleaners.Remove(area, out var cleaner) || !cleaner.IsAlive())
            return;
        Effects.Play(cleaner.ViewObjectPosition, "Puff");
        cleaner.Destroy(isClearing: false, removeViewObject: true);
    }

    void Send(Area area)
    {
        // A worker needs a node with no object on it; an area without one gets none.
        if (cleaners.ContainsKey(area) || area.Nodes.FindAll(node => node.GetObject() == null) is not { Count: > 0 } free)
            return;
        if (EntityBase.Create(cleanerData, Chance.Pick(free).WorldPosition) is not { } cleaner)
            return;
        Effects.Play(cleaner.ViewObjectPosition, "Puff");
        cleaners[area] = cleaner;
    }
}
