namespace Tervik.Town.People;

/// <summary>Has a character wander on the town's ways, or about where it began. It makes room for what is put where it stands.</summary>
public sealed class Wanderer : Component, IChecked
{
    [Designer] UnitPathMono? ways;

    /// <summary>How far it strolls where there are no ways.</summary>
    [Designer] float range = 1.5f;

    /// <summary>How far it looks for a new home.</summary>
    const float Reach = 5;

    Vector3 home;
    bool isInTheWay;

    protected override void OnStart()
    {
        home = Transform.Position;
        Get<Unit>()!.OnStop += _ => LeaveBuilt();
        Wander();
    }

    protected override void OnEnable() => Map.OnObjectAdd += MakeRoom;

    protected override void OnDisable() => Map.OnObjectAdd -= MakeRoom;

    /// <summary>It may be added to the town from another file, which the mistake has to name.</summary>
    IEnumerable<string> IChecked.FindMistakes() => Get<Unit>() == null ? ["Wanderer needs a Unit beside it"] : [];

    void Wander()
    {
        var unit = Get<Unit>()!;
        if (ways != null)
            unit.MoveAround(ways.Path, null);
        else
            unit.Move(() => FindPlace());
    }

    void MakeRoom(IMapObject thing)
    {
        if (Map.Instance[Transform.Position]?.GetObject() != thing)
            return;
        isInTheWay = true;
        Wander();
    }

    /// <summary>The ground beside a building is so near to whoever stands in it that he may think he is there already. Another way leads out, if any ground is left.</summary>
    void LeaveBuilt()
    {
        isInTheWay = isInTheWay && WalkGround.Current is { } ground && !ground.IsWalkable(Transform.Position) && ground.TryFindNearest(home, Reach, out _);
        if (isInTheWay)
            Wander();
    }

    /// <summary>Something may stand by now where it is at home, or where it is going.</summary>
    Vector3 FindPlace()
    {
        var stroll = new Vector2(2 * range).RandomXZ(-0.5f, 0.5f);
        if (WalkGround.Current is not { } ground)
            return home + stroll;
        if (ground.TryFindNearest(home, Reach, out var free))
            home = free;
        return ground.TryFindNearest(home + stroll, Reach, out free) ? free : home;
    }
}
