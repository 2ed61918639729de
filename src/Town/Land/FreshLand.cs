namespace Tervik.Town.Land;

/// <summary>Stands on the land that the player has just opened, where trees hide it least, and wakes what lies in it for a lesson that waits there.</summary>
public sealed class FreshLand : Component
{
    [Designer] Tutorial lesson = null!;

    protected override void OnEnable() => Area.OnZoneUnlock += Appear;

    protected override void OnDisable() => Area.OnZoneUnlock -= Appear;

    void Appear(Area area)
    {
        if (!lesson.IsAlive() || !lesson.IsPlaying())
            return;
        var things = PlayerEntities.Current.GetEntities<EntityBase>().Select(thing => thing.ViewObjectWorldPosition)
            .Where(place => Vector3.Distance(place, area.Center) < 15).ToList();
        Transform.Position = area.Nodes.Where(HasGarden).Select(node => node.WorldPosition).DefaultIfEmpty(area.Center)
            .MaxBy(place => things.Select(thing => Room(thing - place)).DefaultIfEmpty().Min());
        foreach (var child in Transform.Children)
            child.SceneObject.IsOn = true;
    }

    /// <summary>Whether there is room for flowers before it, three cells by three, that don't grow out of the road or over the coast.</summary>
    static bool HasGarden(Node node) =>
        Map.Instance.GetNodesInArea(new Bounds(node.WorldPosition + new Vector3(1, 0, 1), new(3))).Count(near => near.Tags == Node.Tag.Normal) == 9;

    /// <summary>How little something there disturbs the view. Trees hide more of what is behind them than of what is before or beside them.</summary>
    static float Room(Vector3 way)
    {
        var (nearer, aside) = (way.X + way.Z, way.X - way.Z);
        return new Vector2(nearer > 0 ? nearer / 2.5f : nearer, aside).Length();
    }
}
