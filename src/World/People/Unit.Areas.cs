namespace Tervik.SDK.World.Units;

// Walks over the town's land.
public partial class Unit
{
    /// <summary>Strolls about on free ground of an area without end; without one, all over the open land.</summary>
    public virtual bool MoveAround(Area? area) => Move(() => FindArea(area) is { } chosen ? AreaManager.GetVisiblePoint(chosen) : null);

    public virtual bool MoveAroundGlobal(Area? area) => MoveAround(area);

    static Area? FindArea(Area? wished)
    {
        if (wished != null || AreaManager.Instance is not { } manager)
            return wished;
        IReadOnlyList<Area> all = manager.AreasUnlocked.Count > 0 ? manager.AreasUnlocked : manager.AllAreas;
        return all.Count > 0 ? Chance.Pick(all) : null;
    }
}
