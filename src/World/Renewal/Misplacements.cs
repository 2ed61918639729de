namespace Tervik.World.Renewal;

/// <summary>Finds another place for what a damaged saved game put off the map or into something else.</summary>
public static class Misplacements
{
    /// <summary>How many rings of cells are searched for a free place.</summary>
    const int SearchRadius = 50;

    /// <summary>Runs once before the first scene. The own town is looked through when all of it stands on the map; a guest puts nothing in order.</summary>
    public static void Watch()
    {
        Player? loaded = null;
        Player.OnBeforeLoad += (player, _) => loaded = player;
        PlayerEntities.OnLoaded += town =>
        {
            if (town.Player == loaded && loaded.IsCurrent() && Map.Instance.IsAlive())
                Mend(town);
            loaded = null;
        };
    }

    /// <summary>The newest things make way.</summary>
    static void Mend(PlayerEntities town)
    {
        foreach (var entity in town.GetEntities().AsEnumerable().Reverse().ToList())
            if (entity.Parent == null && entity.GetData<ComponentMapObjectData>()?.mapObject.OrNull() is { IsDynamic: false } thing)
                if (!Map.IsWithinMapBorders(thing) && !IsAsDesigned(entity) || !entity.IsDefault && IsInAnother(thing))
                    Move(entity, thing);
    }

    /// <summary>Designers may build beyond the map, as by the sea, which lies lower.</summary>
    static bool IsAsDesigned(EntityBase entity) =>
        entity.Defaults is { } designed && Vector3.Distance(designed.Position.SetY(0), entity.ViewObjectPosition.SetY(0)) < 0.01f;

    /// <summary>Some things may stand on others.</summary>
    static bool IsInAnother(MapObject thing)
    {
        var needsFreeCells = thing.GetNodeCheckers().OfType<NodeCheckerFree>().Any();
        return needsFreeCells && Map.Instance.GetNodesInArea(Map.GetBoundingBox(thing)).Any(cell => !cell.IsFree(thing));
    }

    static void Move(EntityBase entity, MapObject thing)
    {
        var before = entity.ViewObjectWorldPosition;
        if (Map.FindFreeSpace(thing, before, out var place, SearchRadius))
        {
            entity.ViewObjectWorldPosition = place;
            thing.ApplyToMap();
            Log.Warning($"{entity} stood at {before}, where it can't be, and is at {place} now.");
            return;
        }
        entity.Controller.AddEntityInStorage(entity, forced: true);
        Log.Warning($"{entity} stood at {before}, where it can't be, and is in storage now.");
    }
}
