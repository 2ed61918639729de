namespace Tervik.Engine.Walking;

/// <summary>Walks to where it is sent, around what is closed on the ground and around other walkers.</summary>
public sealed class WalkAgent : Component
{
    static readonly List<WalkAgent> all = [];

    readonly List<Vector3> way = [];
    int passed;

    static WalkAgent() => Statics.OnReset(all.Clear);

    /// <summary>Units a second.</summary>
    [Designer] public float Speed { get; set; } = 1;
    [Designer] public float Radius { get; set; } = 0.25f;

    /// <summary>How near to its goal it may stop.</summary>
    [Designer] public float StoppingDistance { get; set; } = 0.05f;

    [Designer] public bool AvoidsOthers { get; set; } = true;

    /// <summary>Whether it moves and turns its object; otherwise somebody else does and follows <see cref="NextPosition"/>.</summary>
    [Designer] public bool MovesObject { get; set; } = true;

    public event Action<WalkAgent>? Arrived;

    /// <summary>Where it has come to.</summary>
    public Vector3 NextPosition { get; private set; }
    public Vector3 Velocity { get; private set; }
    public bool HasPath => passed < way.Count;

    /// <summary>The corners still ahead.</summary>
    public ReadOnlySpan<Vector3> Path => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(way)[passed..];

    public bool IsOnGround => WalkGround.Current?.IsWalkable(NextPosition) ?? true;

    /// <summary>The length of the way still ahead.</summary>
    public float RemainingDistance
    {
        get
        {
            var (length, from) = (0f, NextPosition);
            foreach (var corner in Path)
            {
                length += Vector3.Distance(from, corner);
                from = corner;
            }
            return length;
        }
    }

    /// <summary>Sets out. False when no way leads there or part of the way; then it stands still.</summary>
    public bool SetDestination(Vector3 destination)
    {
        Stop();
        if (WalkGround.Current is { } ground)
            return ground.FindWay(NextPosition, destination, way);
        way.Add(destination);
        return true;
    }

    /// <summary>Puts it on the ground at a place, or as near to it as twice its size. False when all is closed there.</summary>
    public bool Warp(Vector3 position)
    {
        Stop();
        if (WalkGround.Current is { } ground && !ground.TryFindNearest(position, 1 + 4 * Radius, out position))
            return false;
        NextPosition = position;
        if (MovesObject)
            Transform.Position = position;
        return true;
    }

    public void Stop()
    {
        way.Clear();
        (passed, Velocity) = (0, Vector3.Zero);
    }

    protected internal override void OnEnable()
    {
        all.Add(this);
        NextPosition = Transform.Position;
    }

    protected internal override void OnDisable()
    {
        all.Remove(this);
        Stop();
    }

    protected internal override void OnFrame()
    {
        if (!HasPath || Time.Delta <= 0)
            return;
        var from = NextPosition;
        Walk(Speed * Time.Delta);
        Velocity = (NextPosition - from) / Time.Delta;
        if (MovesObject)
            Follow();
        if (HasPath && (passed < way.Count - 1 || Vector3.Distance(NextPosition, way[^1]) > StoppingDistance))
            return;
        Stop();
        Arrived?.Invoke(this);
    }

    void Walk(float distance)
    {
        while (HasPath)
        {
            var ahead = way[passed] - NextPosition;
            var length = ahead.Length();
            if (length > distance)
            {
                Step(ahead / length, distance);
                return;
            }
            NextPosition = way[passed++];
            distance -= length;
        }
    }

    void Step(Vector3 direction, float distance)
    {
        // The last steps are straight, or it would circle around whoever stands at the goal.
        var isNearGoal = Vector3.Distance(NextPosition, way[^1]) < 4 * Radius;
        var aside = AvoidsOthers && !isNearGoal ? PushFromOthers(direction) : Vector3.Zero;
        var next = NextPosition + distance * Vector3.Normalize(direction + aside);
        if (aside != Vector3.Zero && WalkGround.Current is { } ground && !ground.IsWalkable(next))
            next = NextPosition + distance * direction;
        NextPosition = next;
    }

    /// <summary>Away from those ahead, and a little to the right, so that two who meet pass each other.</summary>
    Vector3 PushFromOthers(Vector3 direction)
    {
        var push = Vector3.Zero;
        foreach (var other in all)
        {
            if (other == this || !other.AvoidsOthers)
                continue;
            var away = NextPosition - other.NextPosition;
            var reach = 2 * (Radius + other.Radius);
            var square = away.LengthSquared();
            if (square >= reach * reach || Vector3.Dot(away, direction) >= 0)
                continue;
            var nearness = 1 - MathF.Sqrt(square) / reach;
            push += nearness * (away / reach + new Vector3(direction.Z, 0, -direction.X));
        }
        return push;
    }

    void Follow()
    {
        Transform.Position = NextPosition;
        if (Velocity.X == 0 && Velocity.Z == 0)
            return;
        var ahead = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(Velocity.X, Velocity.Z), 0, 0);
        Transform.Rotation = Quaternion.Slerp(Transform.Rotation, ahead, 1 - MathF.Exp(-12 * Time.Delta));
    }
}
