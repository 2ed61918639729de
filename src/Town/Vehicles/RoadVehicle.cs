namespace Tervik.Town.Vehicles;

/// <summary>
/// Drives on the town's roads: it turns with them and waits for people and trains that cross. Where a road ends it grows and shrinks, as if it came from afar.
/// </summary>
public abstract class RoadVehicle : Vehicle
{
    const float TurnSpeed = 8;

    /// <summary>How much of its speed it loses or gains in a second.</summary>
    const float Braking = 4;

    /// <summary>The road to keep free: to either side of its middle, and ahead of it.</summary>
    const float HalfWidth = 0.65f, Sight = 2.2f;

    /// <summary>How far before and behind a train the road has to be free.</summary>
    const float CrossingReach = 9;

    /// <summary>Whoever stands on the road for longer than these seconds has time to let it pass.</summary>
    const float Patience = 3;

    float pace = 1, waited;

    /// <summary>Where the road ends.</summary>
    Vector3 afar;

    [Designer] protected SceneObject body { get; private set; } = null!;

    protected override float Pace => pace;

    /// <summary>It stands as it would after a trip.</summary>
    public override void SummonInstant()
    {
        base.SummonInstant();
        if (PathInCache is { } path)
            Transform.Rotation = Ahead(path.GetAtPos(1) - path.GetAtPos(0.95f));
        (body.IsOn, body.Transform.LocalScale) = (true, Vector3.One);
    }

    /// <summary>Until it comes it is somewhere else.</summary>
    protected override void OnWake()
    {
        base.OnWake();
        body.IsOn = false;
    }

    protected override void OnFrame()
    {
        if (!IsMoving)
            return;
        waited = IsRoadFree() ? 0 : waited + Time.Delta;
        pace = Math.Clamp(pace + (waited is > 0 and < Patience ? -Braking : Braking) * Time.Delta, 0, 1);
    }

    protected override void OnPathBegin(PathData data)
    {
        afar = data.GetAtPos(IsGoingOut ? 1 : 0);
        if (!IsGoingOut)
            (Transform.Position, Transform.Rotation) = (afar, Ahead(data.Path[2] - data.Path[1]));
        Resize();
        body.IsOn = true;
    }

    protected override void OnMove(Transform trans, Vector3 positionPrevious, Vector3 positionCurrent, Quaternion nodeRotation)
    {
        Resize();
        var way = trans.Position - positionPrevious;
        if (way.LengthSquared() > 1e-6f)
            trans.Rotation = Quaternion.Slerp(trans.Rotation, Ahead(way), 1 - MathF.Exp(-TurnSpeed * Time.Delta));
    }

    void Resize() => body.Transform.LocalScale = new(Math.Clamp(Vector3.Distance(Transform.Position, afar), 0.01f, 1));

    /// <summary>Whether nobody is on the road ahead or about to step on it.</summary>
    bool IsRoadFree()
    {
        foreach (var walker in TownUnit.Units)
            if (IsAhead(walker.Transform.Position) || IsAhead(walker.Transform.Position + walker.MoveVector))
                return false;
        foreach (var other in Vehicles.Values)
            if (other is not RoadVehicle && other.IsMoving && IsCrossing(other.Transform))
                return false;
        return true;
    }

    /// <summary>Whether something long and fast, such as a train, passes on the road ahead.</summary>
    bool IsCrossing(Transform other)
    {
        for (var way = -CrossingReach; way <= CrossingReach; way += 2 * HalfWidth)
            if (IsAhead(other.Position + way * other.Forward))
                return true;
        return false;
    }

    bool IsAhead(Vector3 place) => Transform.ToLocal(place) is { Z: > 0 and < Sight, X: > -HalfWidth and < HalfWidth };
}
