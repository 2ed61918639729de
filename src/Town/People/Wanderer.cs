namespace Tervik.Town.People;

/// <summary>Has a character wander on the town's ways, or about where it began. It makes room for what is put where it stands.</summary>
public sealed class Wanderer : Component
{
    [Designer] UnitPathMono? ways;

    /// <summary>How far it strolls where there are no ways.</summary>
    [Designer] float range = 1.5f;

    /// <summary>How far it looks for a new home.</summary>
    const float Reach = 5;

    Vector3 home;

    protected override void OnStart()
    {
        home = Transform.Position;
        Get<Unit>()!.OnStop += _ => LeaveBuilt();
        Wander();
    }

    protected override void OnEnable() => Map.OnObjectAdd += MakeRoom;

    protected override void OnDisable() => Map.OnObjectAdd -= MakeRoom;

    void Wander()
    {
        var unit = Get<Unit>()!;
        if (ways != null)
            unit.MoveAround(ways.Path, null);
        else
            unit.MoveAround(home, new(2 * range), false);
    }

    void MakeRoom(IMapObject thing)
    {
        if (Map.Instance[Transform.Position]?.GetObject() == thing)
            LeaveBuilt();
    }

    /// <summary>Where it is at home, something may stand by now.</summary>
    void LeaveBuilt()
    {
        if (WalkGround.Current is not { } ground || ground.IsWalkable(Transform.Position))
            return;
        if (ground.TryFindNearest(home, Reach, out var free))
            home = free;
        Wander();
    }
}
