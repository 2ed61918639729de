/*
 * Lets a WalkAgent find the way while Unit does the walking: MoveStep draws the object after the
 * agent, which doesn't move it itself. MoveStart decides for each leg whether the agent leads; if
 * not, the base class walks straight. InitEarly makes the agent and must come before any walk.
 * Enabled units may stand in a static list, which GetOthers hands to the base class to look for
 * free places.
 */
namespace Tervik.SDK.World.Units;

/// <summary>A character of the town. It finds its way around buildings and keeps clear of the others.</summary>
public class TownUnit : Unit
{
    WalkAgent navAgent = null!;
    bool navMeshAgentIsUsed, originalObstacleAvoidance;

    static TownUnit() => Statics.OnReset(Units.Clear);

    /// <summary>All of whom the others keep clear.</summary>
    public static List<Unit> Units { get; } = [];

    [Designer] public bool MoveAroundWithNavigator { get; set; } = true;

    /// <summary>Whether the others keep clear of it.</summary>
    [Designer] public bool IncludeInAvoidanceList { get; set; } = true;

    public bool LocalAvoidaneDisabled
    {
        get => !navAgent.AvoidsOthers;
        // Avoidance comes back only if the agent had it when InitEarly first got it.
        set => navAgent.AvoidsOthers = !value && originalObstacleAvoidance;
    }

    /// <summary>Whether it is still being led somewhere.</summary>
    public bool NavMeshAgentIsActive =>
        navAgent is { IsOnGround: true, HasPath: true } && (navAgent.RemainingDistance > navAgent.StoppingDistance || navAgent.Velocity.LengthSquared() >= 0.01f);

    public override void InitEarly()
    {
        if (navAgent == null)
        {
            navAgent = GetOrAdd<WalkAgent>();
            originalObstacleAvoidance = navAgent.AvoidsOthers;
        }
        navAgent.MovesObject = false;
        navAgent.Radius = Size / 2;
        if (navAgent.Warp(Transform.Position))
            Transform.Position = navAgent.NextPosition;
    }

    public override List<Unit> GetOthers() => Units;

    public override void Stop()
    {
        navAgent?.Stop();
        base.Stop();
    }

    protected override void MoveStart(Vector3 destination)
    {
        // Warp comes first, since the object may have moved without the agent. If either call
        // fails, this leg goes straight.
        navMeshAgentIsUsed = MoveAroundWithNavigator && navAgent.Warp(Transform.Position) && navAgent.SetDestination(destination);
        base.MoveStart(destination);
    }

    protected override bool MoveStep(Vector3 destination, float speed)
    {
        if (!navMeshAgentIsUsed)
            return base.MoveStep(destination, speed);
        base.MoveStep(navAgent.NextPosition.SetY(0), navAgent.Velocity.Length());
        // Also ends where the agent's path ends short of the goal; otherwise within about 0.14
        // units, the root of 0.02.
        return !NavMeshAgentIsActive || Vector3.DistanceSquared(Transform.Position, destination) < 0.02f;
    }

    protected override void MoveStop()
    {
        if (navMeshAgentIsUsed)
            navAgent.Stop();
        // Cleared before the base call, whose OnStop listeners may already start another walk.
        navMeshAgentIsUsed = false;
        base.MoveStop();
    }

    protected override void OnEnable()
    {
        if (IncludeInAvoidanceList)
            Units.Add(this);
    }

    /// <summary>The agent waits with it.</summary>
    protected override void OnFrame() => navAgent.Speed = IsPaused ? 0 : Speed;

    protected override void OnDisable()
    {
        base.OnDisable();
        Units.Remove(this);
    }
}
